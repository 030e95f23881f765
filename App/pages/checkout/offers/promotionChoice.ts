import { useCallback, useState } from 'react';
import { useSelector } from 'react-redux';
import { useIfMounted } from '@/components/kit/useIfMounted';
import { useSingleFlight } from '@/components/kit/useSingleFlight';
import type { VoucherInfo } from '@/services/coupons/records';
import { appliedPromotion } from '@/store/cart/selectors';
import { alertRefused, changePromotionCodes } from '@/store/checkout/offers/changePromotionCodes';
import { useRemoveValidatedCouponsMutation } from '@/store/checkout/offers/validatedCoupons';

/** The code that applies a coupon. */
const codeOf = (coupon?: VoucherInfo) => (coupon?.type === 'COUPON' ? coupon.voucherCode : coupon?.code);
export const isSameCoupon = (one?: VoucherInfo, other?: VoucherInfo) =>
  one !== undefined && other !== undefined && codeOf(one) === codeOf(other);

/** The promotion selected in the sheet. The cart changes only when the shopper confirms it. */
export function usePromotionChoice(onClose: () => void) {
  const appliedVoucher = useSelector(appliedPromotion)?.find(({ voucherCode }) => voucherCode);
  const [choice, setChoice] = useState({ inForce: appliedVoucher, coupon: appliedVoucher });
  // Resets the selection when the cart or its promotion has changed.
  if (codeOf(choice.inForce) !== codeOf(appliedVoucher)) setChoice({ inForce: appliedVoucher, coupon: appliedVoucher });
  const select = useCallback(
    (coupon?: VoucherInfo) => setChoice({ inForce: appliedVoucher, coupon }),
    [appliedVoucher, setChoice],
  );

  /** Codes that were entered earlier, and have been removed from the list since. */
  const [removedCoupons, setRemovedCoupons] = useState<readonly VoucherInfo[]>([]);
  const [error, setError] = useState('');
  const [removeValidated] = useRemoveValidatedCouponsMutation();
  const [confirmCount, setConfirms] = useState(0);
  const { isMounted } = useIfMounted();

  const confirm = useSingleFlight(async () => {
    setError('');
    setConfirms((count) => count + 1);
    if (removedCoupons.length) void removeValidated(removedCoupons.flatMap((coupon) => codeOf(coupon) ?? []));
    const code = codeOf(choice.coupon);
    const change = code
      ? { add: [{ type: 'COUPON', voucherCode: code }] }
      : appliedVoucher && { remove: [appliedVoucher] };
    const rejections = change && code !== codeOf(appliedVoucher) ? await changePromotionCodes(change) : undefined;
    // The shopper may have closed this sheet meanwhile, and opened another one.
    if (isMounted()) {
      if (rejections) setError(rejections.message);
      else onClose();
    } else if (rejections) alertRefused(rejections);
  });

  return {
    selected: choice.coupon,
    select,
    removed: removedCoupons,
    /** Removes an entered code from the list. */
    remove: (coupon: VoucherInfo) => {
      if (isSameCoupon(coupon, choice.coupon)) select();
      setRemovedCoupons([...removedCoupons, coupon]);
    },
    restore: (coupon: VoucherInfo) => setRemovedCoupons((all) => all.filter((other) => !isSameCoupon(other, coupon))),
    error,
    /** How often the shopper has confirmed the choice. The code field is cleared each time. */
    confirmCount,
    confirm,
  };
}
export type PromotionChoice = ReturnType<typeof usePromotionChoice>;
