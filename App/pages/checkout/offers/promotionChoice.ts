import { useState } from 'react';
import { useSelector } from 'react-redux';
import { useSingleFlight } from '@/components/kit/useSingleFlight';
import type { VoucherInfo } from '@/services/coupons/records';
import { appliedPromotion } from '@/store/cart/selectors';
import { changePromotionCodes } from '@/store/checkout/offers/changePromotionCodes';
import { useRemoveValidatedCouponsMutation } from '@/store/checkout/offers/validatedCoupons';

/** The code that applies a coupon. */
const codeOf = (coupon?: VoucherInfo) => (coupon?.type === 'COUPON' ? coupon.voucherCode : coupon?.code);
export const isSameCoupon = (one?: VoucherInfo, other?: VoucherInfo) =>
  one !== undefined && other !== undefined && codeOf(one) === codeOf(other);

/** The promotion selected in the sheet. The cart changes only when the shopper confirms it. */
export function usePromotionChoice(onClose: () => void) {
  const inForce = useSelector(appliedPromotion)?.find(({ voucherCode }) => voucherCode);
  const [choice, setChoice] = useState({ inForce, coupon: inForce });
  // Resets the selection when the cart or its promotion has changed.
  if (codeOf(choice.inForce) !== codeOf(inForce)) setChoice({ inForce, coupon: inForce });
  const select = (coupon?: VoucherInfo) => setChoice({ inForce, coupon });

  /** Codes that were entered earlier, and have been removed from the list since. */
  const [removed, setRemoved] = useState<readonly VoucherInfo[]>([]);
  const [error, setError] = useState('');
  const [removeValidated] = useRemoveValidatedCouponsMutation();
  const [confirms, setConfirms] = useState(0);

  const confirm = useSingleFlight(async () => {
    setError('');
    setConfirms((count) => count + 1);
    if (removed.length) void removeValidated(removed.flatMap((coupon) => codeOf(coupon) ?? []));
    const code = codeOf(choice.coupon);
    const change = code ? { add: [{ type: 'COUPON', voucherCode: code }] } : inForce && { remove: [inForce] };
    const refused = change && code !== codeOf(inForce) ? await changePromotionCodes(change) : undefined;
    if (refused) setError(refused.message);
    else onClose();
  });

  return {
    selected: choice.coupon,
    select,
    removed,
    /** Removes an entered code from the list. */
    remove: (coupon: VoucherInfo) => {
      if (isSameCoupon(coupon, choice.coupon)) select();
      setRemoved([...removed, coupon]);
    },
    restore: (coupon: VoucherInfo) => setRemoved((all) => all.filter((one) => !isSameCoupon(one, coupon))),
    error,
    /** How often the shopper has confirmed the choice. The code field is cleared each time. */
    confirms,
    confirm,
  };
}
export type PromotionChoice = ReturnType<typeof usePromotionChoice>;
