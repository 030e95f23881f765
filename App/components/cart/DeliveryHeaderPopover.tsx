import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { formatMoney } from '@/components/kit/Money';
import { ShadowCard } from '@/components/kit/ShadowCard';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import type { ServerMessage } from '@/services/base/records';

interface Props {
  visible?: boolean;
  /** Shown instead of the default text for the delivery method. */
  vpText?: string;
  isHD?: boolean;
  isCC?: boolean;
  isClickCollect?: boolean;
  threshold?: number | string;
  deliveryCost?: number | string;
  currency?: string;
  CNC_CART_TIP?: ServerMessage;
  CNC_CART_TIP_ISLAND?: ServerMessage;
  style?: StyleProp<ViewStyle>;
  triangle?: StyleProp<ViewStyle>;
}

/** Explains the fee, or the pick-up, of one part of the cart. */
export function deliveryHintOf({ isHD, isCC, isClickCollect, threshold, deliveryCost, currency, ...messages }: Props) {
  const formatAmount = (amount?: number | string) => formatMoney(amount, false, 2, false, currency);
  if (isHD) return I18n.t('cart$.deliveryFeeHDTip', { n: formatAmount(threshold), d: formatAmount(deliveryCost) });
  return (isCC && isClickCollect ? messages.CNC_CART_TIP : messages.CNC_CART_TIP_ISLAND)?.message;
}

/** A tip below the button that opened it. */
export const DeliveryHeaderPopover = ({ visible, vpText, style, triangle, ...delivery }: Props) =>
  visible ? (
    <ShadowCard elevation={1.5} cornerRadius={10} style={[styles.card, style]}>
      <View style={[styles.triangle, triangle]} />
      <Text style={styles.text}>{vpText || deliveryHintOf(delivery)}</Text>
    </ShadowCard>
  ) : (
    <View />
  );

const styles = StyleSheet.create({
  card: { padding: 10, borderWidth: 1, borderColor: palette.fill },
  triangle: {
    position: 'absolute',
    top: -10,
    right: 9,
    borderRightWidth: 6,
    borderBottomWidth: 10,
    borderLeftWidth: 6,
    borderRightColor: 'transparent',
    borderBottomColor: palette.card,
    borderLeftColor: 'transparent',
  },
  text: textStyles.caption,
});
