import { StyleSheet, Text, View } from 'react-native';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { TestIds, testID } from '@/utils/testIds';

/** A hint across the page, above a list. */
export const Tip = ({ label = I18n.t('delivery.deliveryTip') }: { label?: string }) => (
  <View style={styles.bar}>
    <Text {...testID(TestIds.txtDeliveryHints)} style={styles.text}>
      {label}
    </Text>
  </View>
);

const styles = StyleSheet.create({
  bar: { paddingVertical: 10, paddingHorizontal: 16, backgroundColor: palette.accentTint },
  text: { ...textStyles.caption, color: palette.text, textAlign: 'center' },
});
