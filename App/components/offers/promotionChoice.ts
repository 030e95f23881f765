import { useState } from 'react';
import { useSelector } from 'react-redux';
import { useAlone } from '@/components/kit/useAlone';
import { Loading } from '@/components/loading/Loading';
import type { VoucherInfo } from '@/services/coupons/records';
import { CartApi } from '@/services/cart/CartApi';
import type { ApiError } from '@/services/http/options';
import AppStore from '@/store/AppStore';
import { refreshCart } from '@/store/cart/loading/refreshCart';
import { appliedPromotion, cartOnScreen } from '@/store/cart/selectors';
import CartActions from '@/store/cart/slice';
import { useRemoveValidatedCouponsMutation } from '@/store/offers/validatedCoupons';

/** What a coupon is used by. */
export const codeOf = (coupon?: VoucherInfo) => (coupon?.type === 'COUPON' ? coupon.voucherCode : coupon?.code);
export const isSame = (one?: VoucherInfo, other?: VoucherInfo) =>
  one !== undefined && other !== undefined && codeOf(one) === codeOf(other);

/** The one promotion that the cart is to have, until the shopper says that they are done. */
export function usePromotionChoice(onClose: () => void) {
  const inForce = useSelector(appliedPromotion)?.find(({ voucherCode }) => voucherCode);
  const [choice, setChoice] = useState({ inForce, coupon: inForce as VoucherInfo | undefined });
  // Another cart, or another promotion in it, is where the choice begins anew.
  if (codeOf(choice.inForce) !== codeOf(inForce)) setChoice({ inForce, coupon: inForce });
  const select = (coupon?: VoucherInfo) => setChoice({ inForce, coupon });

  /** Codes that were typed before, and taken off the list since. */
  const [removed, setRemoved] = useState<readonly VoucherInfo[]>([]);
  const [error, setError] = useState<ApiError>();
  const [removeValidated] = useRemoveValidatedCouponsMutation();
  const [confirms, setConfirms] = useState(0);

  const confirm = useAlone(async () => {
    setError(undefined);
    setConfirms((count) => count + 1);
    if (removed.length) void removeValidated(removed.flatMap((coupon) => codeOf(coupon) ?? []));
    const code = codeOf(choice.coupon);
    if (code === codeOf(inForce)) return onClose();
    if (!code) {
      if (!inForce) return onClose();
      let isRemoved = false;
      const goOn = () => {
        isRemoved = true;
        onClose();
        void refreshCart({ isShow3DotLoading: true });
      };
      return new Promise<void>((done) =>
        AppStore.dispatch(
          CartActions.removeCouponVoucher(inForce, goOn, () => {
            if (!isRemoved) setError({ message: '' });
            done();
          }),
        ),
      );
    }
    Loading.show(true, true);
    try {
      const { user, id = '' } = cartOnScreen(AppStore.getState());
      const answer = await CartApi.addPromotionCode(user, id, code);
      if (answer.status === 'failure') throw { message: '' } satisfies ApiError;
      onClose();
      await refreshCart({ isShow3DotLoading: true });
    } catch (failure) {
      setError(failure as ApiError);
      // An answer that is lost says nothing of what the shop has done.
      await refreshCart({ isShow3DotLoading: true });
    } finally {
      Loading.hidden();
    }
    return undefined;
  });

  return {
    selected: choice.coupon,
    select,
    removed,
    /** Takes a typed code off the list. */
    remove: (coupon: VoucherInfo) => {
      if (isSame(coupon, choice.coupon)) select();
      setRemoved([...removed, coupon]);
    },
    restore: (coupon: VoucherInfo) => setRemoved((all) => all.filter((one) => !isSame(one, coupon))),
    error,
    /** How often the shopper has been done. What is still in the field then counts no longer. */
    confirms,
    confirm,
  };
}
export type PromotionChoice = ReturnType<typeof usePromotionChoice>;
