import { StyleSheet, View } from 'react-native';
import { Touchable } from '@/components/kit/Touchable';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { I18n } from '@/i18n';
import type { VoucherInfo } from '@/services/coupons/records';
import { TicketContent } from './TicketContent';
import { useTicketSize, VoucherBackground } from './VoucherBackground';

interface Props {
  data?: VoucherInfo;
  /** "myaccount" shows a smaller card without a link, for the account tab. */
  myAccount?: string;
}

/** The screen reader's label for a coupon or e-voucher. */
export const couponName = ({ type, name, valueFormatted }: VoucherInfo) =>
  [I18n.t(type === 'COUPON' ? 'vip.eCoupon' : 'vip.eVoucher'), type === 'COUPON' ? name : valueFormatted]
    .filter(Boolean)
    .join(', ');

/** One of the member's coupons or e-vouchers: a coloured ticket that opens its details. */
export default function CouponCard({ data = {}, myAccount }: Props) {
  const navigation = useAppNavigation();
  const { width, height } = useTicketSize(140);
  const isSmall = myAccount === 'myaccount';
  const content = (
    <>
      <VoucherBackground accent={data.type === 'COUPON' ? 'ORANGE' : 'BLUE'} style={StyleSheet.absoluteFill} />
      <TicketContent voucher={data} isSmall={isSmall} />
    </>
  );
  if (isSmall)
    return (
      <View style={[styles.ticket, styles.small, { width: 0.8 * width, minHeight: 0.8 * height }]}>{content}</View>
    );
  return (
    <Touchable
      accessibilityLabel={couponName(data)}
      onPress={() => navigation.singlePush('CouponDetail', { data })}
      style={[styles.ticket, { minHeight: height }]}
    >
      {content}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  ticket: { justifyContent: 'space-between', gap: 4, paddingVertical: 14, paddingHorizontal: 24 },
  // Stretches the card to the height of its neighbours.
  small: { flexGrow: 1 },
});
