import { StyleSheet, Text, View } from 'react-native';
import { font, palette, blackAlpha, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';

interface Props {
  maximumLimit: number;
  /** Set if another bar follows directly below. */
  isSticky?: boolean;
}

/** Shows how much an express order can contain. */
export const CartTips = ({ maximumLimit, isSticky = false }: Props) => (
  <View style={[styles.bar, !isSticky && styles.raised]}>
    <Text style={styles.text}>
      {I18n.t('express.cartReminder1')}
      <Text style={styles.limit}>{` ${I18n.t('express.cartReminder2', { n: maximumLimit })}`}</Text>
    </Text>
  </View>
);

const styles = StyleSheet.create({
  bar: { zIndex: 1, paddingVertical: 8, paddingHorizontal: 16, backgroundColor: palette.accentTint },
  raised: { boxShadow: `0 1px 4px ${blackAlpha(0.15)}` },
  text: { ...textStyles.body, textAlign: 'center' },
  limit: font('Roboto-Medium'),
});
