import { StyleSheet, Text, View } from 'react-native';
import { IconSet } from '@/components/icons/IconSet';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';

/** The "Go to cart" action of a toast. */
export const GoToCartToastActionButton = () => (
  <View style={styles.row}>
    <Text style={styles.text}>{I18n.t('numberStep.goToCart')}</Text>
    <IconSet.ArrowForWard thin type="min" color={palette.accent} style={styles.arrow} />
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
  text: { ...textStyles.body, color: palette.accent },
  arrow: { width: 20, height: 20 },
});
