import { call, put, select } from 'typed-redux-saga';
import { Loading } from '@/components/loading/Loading';
import { showCenteredToast } from '@/components/toast/Toast';
import { FeatureFlags } from '@/config/FeatureFlags';
import { CouponApi } from '@/services/coupons/CouponApi';
import { currentUserKey } from '@/services/http/headers';
import type { ApiError } from '@/services/http/options';
import { createLatestGuard } from '@/utils/createLatestGuard';
import { ignoringErrors } from '../base/ignoringErrors';
import { userId } from '../base/slice';
import GoodsActions from '../product/slice';
import type { RootState } from '../reducers';
import type { Workers } from '../watch';
import VipActions from './slice';

type Action<Name extends keyof typeof VipActions> = Omit<ReturnType<(typeof VipActions)[Name]>, 'type'>;

const requests = createLatestGuard();

export function* getCouponVoucherList({ data, onSuccess, onFailure }: Action<'getCouponVoucherList'>) {
  const { validationUsage, excludeBUCode, isSkip3DotLoading } = data;
  const isFiltered = FeatureFlags.enableFilterBucodeInEvoucherList();
  const requester = currentUserKey();
  const isNewest = requests.start('coupons');
  if (!isSkip3DotLoading) Loading.show(true, true);
  let list: Awaited<ReturnType<typeof CouponApi.getCouponVoucherList>>;
  try {
    const user = yield* select(userId);
    list = yield* call(CouponApi.getCouponVoucherList, user, validationUsage, isFiltered ? excludeBUCode : undefined);
  } catch {
    onFailure?.();
    return;
  } finally {
    if (!isSkip3DotLoading) Loading.hidden();
  }
  // After a login or logout the answer belongs to another shopper. An older answer belongs to another page, so only its
  // caller gets it.
  if (requester !== currentUserKey()) return;
  if (!list.vouchers) {
    onFailure?.();
    return;
  }
  if (isNewest()) yield* put(VipActions.getCouponListSuccess({ list }));
  onSuccess?.();
}

/** Does nothing for guests, who are asked to log in first. */
export const modifyStockAlarm = ignoringErrors(function* ({ params }: Action<'modifyStockAlarm'>) {
  const isMember = () => select(({ base }: RootState) => base.isLogin);
  if (!(yield* isMember())) return;
  try {
    yield* call(CouponApi.modifyStockAlarm, params);
  } catch (error) {
    const { message } = error as ApiError;
    // The login has expired during the request, and nothing else shows the reason.
    if (message && !(yield* isMember())) showCenteredToast(message);
    return;
  }
  yield* put(VipActions.modifyStockAlarmSuccess());
  yield* put(GoodsActions.updateStockAlarmSuccess(params.itemCode || (params.code ?? ''), 1));
});

export const workers = { getCouponVoucherList, modifyStockAlarm } satisfies Workers<typeof VipActions>;
