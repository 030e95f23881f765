/*
 * Draws a coupon or voucher as a ticket with two separate touch targets: a checkbox that reports
 * the code through `onToggle`, and the body, which pushes the `CouponDetail` page with the whole
 * voucher. The component keeps no selection of its own, so the checkbox changes only when the
 * parent passes a new `isChosen`.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { couponName } from '@/components/coupons/CouponCard';
import { TicketContent } from '@/components/coupons/TicketContent';
import { useTicketSize, VoucherBackground } from '@/components/coupons/VoucherBackground';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { VoucherInfo } from '@/services/coupons/records';
import { TestIds, testID } from '@/utils/testIds';

/**
 * `memo` compares these props by reference. A parent that creates a new `onToggle` at each render
 * makes all its tickets render again.
 */
interface Props {
  voucher: VoucherInfo;
  isChosen: boolean;
  /** Called with the coupon's code. Without it, the coupon can't be selected. */
  onToggle?: (code: string) => void;
}

/** A coupon that opens its details, with a checkbox to select it. */
export const Ecoupon = memo(function Ecoupon({ voucher, isChosen, onToggle }: Props) {
  const navigation = useAppNavigation();
  const label = couponName(voucher);
  // Applied as a minimum, so that a ticket with longer content can still grow.
  const { height } = useTicketSize(140);
  return (
    <View style={[styles.ticket, { minHeight: height }]}>
      <VoucherBackground accent={voucher.type === 'COUPON' ? 'ORANGE' : 'BLUE'} style={StyleSheet.absoluteFill} />
      {onToggle && (
        <Touchable
          {...testID(TestIds.btnCheckoutEcouponslistTouchableOpacity1)}
          role="checkbox"
          aria-checked={isChosen}
          accessibilityLabel={label}
          onPress={() => onToggle(voucher.voucherCode ?? '')}
          style={styles.choice}
        >
          <Image source={isChosen ? Images.radio_button_on : Images.radio_button_off} style={styles.radio} />
        </Touchable>
      )}
      <Touchable
        {...testID(TestIds.btnCheckoutEcouponslistTouchableOpacity2)}
        accessibilityLabel={I18n.t('offers.about', { name: label })}
        onPress={() => navigation.push('CouponDetail', { data: voucher })}
        style={[styles.about, !onToggle && styles.alone]}
      >
        <TicketContent voucher={voucher} />
      </Touchable>
    </View>
  );
});

/**
 * `alone` comes after `about` in the style array, so without a checkbox its left padding of 24
 * replaces the 12 and matches the right side.
 */
const styles = StyleSheet.create({
  ticket: { flexDirection: 'row' },
  choice: { alignItems: 'center', justifyContent: 'center', width: 48, marginLeft: 8 },
  radio: { width: 24, height: 24 },
  about: { flex: 1, justifyContent: 'space-between', gap: 4, paddingVertical: 14, paddingLeft: 12, paddingRight: 24 },
  alone: { paddingLeft: 24 },
});
