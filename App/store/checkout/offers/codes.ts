import { call } from 'typed-redux-saga';
import type { VoucherCode } from '../../cart/offersSlice';
import type CartActions from '../../cart/slice';
import type { Workers } from '../../watch';
import { changeCodesWithAlert } from './changeCodes';

type Action<Name extends keyof typeof CartActions> = Omit<ReturnType<(typeof CartActions)[Name]>, 'type'>;

export function* addCouponVoucher({ data }: Action<'addCouponVoucher'>) {
  yield* call(changeCodesWithAlert, { add: data.map((one) => one.data) });
}

const isList = (data: Action<'removeCouponVoucher'>['data']): data is readonly { data: VoucherCode }[] =>
  Array.isArray(data);

export function* removeCouponVoucher({ data, onSuccess, onFailure }: Action<'removeCouponVoucher'>) {
  const remove = isList(data) ? data.map((one) => one.data) : [data];
  if (yield* call(changeCodesWithAlert, { remove })) onSuccess?.();
  // Also after a success: callers may clean up in it.
  onFailure?.();
}

const COUPON = 'COUPON';
export function* addPromotionCode({ params }: Action<'addPromotionCode'>) {
  yield* call(changeCodesWithAlert, { add: [{ type: COUPON, voucherCode: params.couponId }] });
}
export function* addVoucherCode({ params }: Action<'addVoucherCode'>) {
  yield* call(changeCodesWithAlert, { add: [{ voucherCode: params.voucherId }] });
}
export function* removeCouponCode({ params }: Action<'removeCouponCode'>) {
  yield* call(changeCodesWithAlert, { remove: [{ type: COUPON, voucherCode: params.couponId }] });
}
export function* removeVoucherCode({ params }: Action<'removeVoucherCode'>) {
  yield* call(changeCodesWithAlert, { remove: [{ voucherCode: params.voucherId, voucherSourceType: 'HYBRIS' }] });
}

export const workers = {
  addCouponVoucher,
  removeCouponVoucher,
  addPromotionCode,
  addVoucherCode,
  removeCouponCode,
  removeVoucherCode,
} satisfies Workers<typeof CartActions>;
