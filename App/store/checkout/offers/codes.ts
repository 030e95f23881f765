import { call } from 'typed-redux-saga';
import type { VoucherCode } from '../../cart/offersSlice';
import type CartActions from '../../cart/slice';
import type { Workers } from '../../watch';
import { changePromotionCodesWithAlert } from './changePromotionCodes';

type Action<Name extends keyof typeof CartActions> = Omit<ReturnType<(typeof CartActions)[Name]>, 'type'>;

export function* addCouponVoucher({ data }: Action<'addCouponVoucher'>) {
  yield* call(changePromotionCodesWithAlert, { add: data.map((one) => one.data) });
}

const isList = (data: Action<'removeCouponVoucher'>['data']): data is readonly { data: VoucherCode }[] =>
  Array.isArray(data);

export function* removeCouponVoucher({ data, onSuccess, onFailure }: Action<'removeCouponVoucher'>) {
  const remove = isList(data) ? data.map((one) => one.data) : [data];
  if (yield* call(changePromotionCodesWithAlert, { remove })) onSuccess?.();
  // Also after a success: callers may clean up in it.
  onFailure?.();
}

const COUPON = 'COUPON';
export function* addPromotionCode({ params }: Action<'addPromotionCode'>) {
  yield* call(changePromotionCodesWithAlert, { add: [{ type: COUPON, voucherCode: params.couponId }] });
}
export function* addVoucherCode({ params }: Action<'addVoucherCode'>) {
  yield* call(changePromotionCodesWithAlert, { add: [{ voucherCode: params.voucherId }] });
}
export function* removeCouponCode({ params }: Action<'removeCouponCode'>) {
  yield* call(changePromotionCodesWithAlert, { remove: [{ type: COUPON, voucherCode: params.couponId }] });
}
export function* removeVoucherCode({ params }: Action<'removeVoucherCode'>) {
  yield* call(changePromotionCodesWithAlert, {
    remove: [{ voucherCode: params.voucherId, voucherSourceType: 'HYBRIS' }],
  });
}

export const workers = {
  addCouponVoucher,
  removeCouponVoucher,
  addPromotionCode,
  addVoucherCode,
  removeCouponCode,
  removeVoucherCode,
} satisfies Workers<typeof CartActions>;
