import { call, put, select } from 'typed-redux-saga';
import { Loading } from '@/components/loading/Loading';
import { CouponApi } from '@/services/coupons/CouponApi';
import { shopper } from '@/services/http/headers';
import { quietly } from '../base/quietly';
import { userId } from '../base/slice';
import GoodsActions from '../product/slice';
import type { RootState } from '../reducers';
import VipActions from './slice';
import type { Workers } from '../watch';

/** Loads what the member has. Whatever goes wrong leaves the shopper where they are. */
export function* getCouponVoucherList({
  data,
  onSuccess,
}: Omit<ReturnType<typeof VipActions.getCouponVoucherList>, 'type'>) {
  const asker = shopper();
  Loading.show(true, true);
  let list: Awaited<ReturnType<typeof CouponApi.getCouponVoucherList>>;
  try {
    list = yield* call(CouponApi.getCouponVoucherList, yield* select(userId), data);
  } catch {
    return;
  } finally {
    Loading.hidden();
  }
  // Whoever has logged in or out meanwhile has other ones.
  if (asker !== shopper()) return;
  yield* put(VipActions.getCouponListSuccess({ list }));
  if (list.vouchers) onSuccess?.();
}

/** Nothing is asked for a guest: whoever wants to be told logs in first. */
export const modifyStockAlarm = quietly(function* ({
  params,
}: Omit<ReturnType<typeof VipActions.modifyStockAlarm>, 'type'>) {
  if (!(yield* select(({ base }: RootState) => base.isLogin))) return;
  const { success } = yield* call(CouponApi.modifyStockAlarm, params);
  if (!success) return;
  yield* put(VipActions.modifyStockAlarmSuccess());
  yield* put(GoodsActions.updateStockAlarmSuccess(params.itemCode || (params.code ?? ''), 1));
});

export const workers = { getCouponVoucherList, modifyStockAlarm } satisfies Workers<typeof VipActions>;
