/*
 * Turns a placed order into a card of labelled rows, followed by remarks on vouchers, donations
 * and supplier deliveries. Flags derived from the order's entries and cart types decide which rows
 * appear, so an order without a physical delivery shows no time or place. The amount paid is the
 * one row that doesn't depend on a flag or a value. Discounts are read through a store selector
 * and compared by field, so the card renders again when one of them changes.
 */
import { StyleSheet, View } from 'react-native';
import { shallowEqual, useSelector } from 'react-redux';
import { Image } from '@/components/kit/image';
import { discountsOf } from '@/components/orders/discounts';
import { LabelledValue } from '@/components/orders/LabelledValue';
import { PickupPlace } from '@/components/orders/PickupPlace';
import { useDeliveryTime } from '@/components/orders/useDeliveryTime';
import { palette } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { UXCam } from '@/platform/sdk/uxcam';
import type { Order } from '@/services/orders/records';
import { getAddressDisplay } from '@/utils/cart/addresses';
import { isCC } from '@/utils/cart/modes';
import { stampCountText } from '@/utils/coupons/stamps';
import { formatPrice } from '@/utils/money';
import { TestIds, testID } from '@/utils/testIds';
import { EmphasisText } from './EmphasisText';

/**
 * The formatted address steps in when the display text is empty. Without a delivery address the
 * result is '', which hides the address row.
 */
const linesOf = ({ deliveryAddress }: Order) =>
  deliveryAddress ? getAddressDisplay(deliveryAddress, false, false, true) || deliveryAddress.formattedAddress : '';

/** Summary of the order: delivery time, place and amount paid. */
export function PlacedOrderSummary({ order }: { order: Order }) {
  const {
    entries = [],
    pickUpTimeSlot,
    pickupStore,
    amountToPay,
    paymentMode,
    rewardLoyaltyPoints,
    earnedEStamps,
  } = order;
  const vouchers = entries.filter(({ product }) => product?.zuduIsVirtualProduct);
  // The length check matters for an order without entries: 0 === 0 would otherwise make it a
  // vouchers-only order and hide its delivery rows. With 2 vouchers among 3 entries this is false,
  // so the delivery rows stay and the voucher remark is shown as well.
  const isOnlyVouchers = vouchers.length > 0 && vouchers.length === entries.length;
  const isDonated = order.donationProductCartType === 'DONATION_ONLY';
  const isDelivered = !isOnlyVouchers && !isDonated;
  // Hides just the arrival time and adds the remark about contacting the supplier; the address
  // stays. A 'MIXED' order keeps its time and gets a different remark.
  const isSuppliersOnly = order.sddCartType === 'SDD_ONLY';
  const address = linesOf(order);
  // Called for every order, even if the time isn't shown, because hooks must run in the same order
  // on each render.
  const time = useDeliveryTime(order);
  // A selector, because it is known only some time after the start whether the member is staff.
  const { staff, vip } = useSelector(() => discountsOf(order), shallowEqual);
  const stamps = earnedEStamps?.entries ?? [];
  // A collection order without a store falls through to the delivery address, if it has one. That
  // address is occluded in UXCam's session recordings. In the paid row, `filter(Boolean)` drops a
  // missing payment name, so no separator is left dangling.
  return (
    <View style={styles.card}>
      {isDelivered && !isSuppliersOnly && pickUpTimeSlot?.startDate !== undefined && (
        <LabelledValue name={I18n.t(isCC(order) ? 'payment.collectFrom' : 'payment.arrives')}>{time}</LabelledValue>
      )}
      {isDelivered &&
        (isCC(order) && pickupStore ? (
          <PickupPlace store={pickupStore} />
        ) : (
          !!address && (
            <View ref={(view) => UXCam.occludeSensitiveView(view)}>
              <LabelledValue name={I18n.t('payment.deliverTo')}>{address}</LabelledValue>
            </View>
          )
        ))}
      <LabelledValue name={I18n.t('payment.paid')}>
        {[formatPrice(amountToPay), paymentMode?.name].filter(Boolean).join(' · ')}
      </LabelledValue>
      {!!staff && <LabelledValue name={I18n.t('payment.staffDiscount')}>{staff}</LabelledValue>}
      {!!vip && <LabelledValue name={I18n.t('payment.vipDiscount')}>{vip}</LabelledValue>}
      {!!rewardLoyaltyPoints && (
        <LabelledValue name={I18n.t('payment.earnedPoints')}>{String(rewardLoyaltyPoints)}</LabelledValue>
      )}
      {stamps.map(({ name = '', balance = '' }) => (
        <LabelledValue key={name} name={name}>
          {stampCountText(Number(balance))}
        </LabelledValue>
      ))}
      {vouchers.length > 0 && (
        <View {...testID(TestIds.viewCouponRemark1)} style={styles.remark}>
          <Image source={Images.eVoucherIcon} style={styles.icon} />
          <EmphasisText>{I18n.t('payment.vouchersReady')}</EmphasisText>
        </View>
      )}
      {isDonated && <EmphasisText>{I18n.t('payment.donated')}</EmphasisText>}
      {isSuppliersOnly && <EmphasisText>{I18n.t('goodsDetail.contactSupplier')}</EmphasisText>}
      {order.sddCartType === 'MIXED' && <EmphasisText>{I18n.t('payment.suppliersFollow')}</EmphasisText>}
    </View>
  );
}

const styles = StyleSheet.create({
  card: { width: '100%', maxWidth: 480, gap: 14, padding: 16, borderRadius: 12, backgroundColor: palette.page },
  remark: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  icon: { width: 24, height: 24 },
});
