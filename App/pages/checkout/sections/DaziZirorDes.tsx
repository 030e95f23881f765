import { StyleSheet, Text, View } from 'react-native';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { SectionIcon } from './SectionIcon';

/** Explains what happens to donated goods. */
export const DaziZirorDes = () => (
  <View style={styles.row}>
    <SectionIcon name="deliveryDirect" />
    <Text style={styles.text}>{I18n.t('cart$.daziZirorDescription')}</Text>
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingBottom: 12, backgroundColor: palette.card },
  text: { ...textStyles.body, flex: 1 },
});
