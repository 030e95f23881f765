import { call, put, select } from 'typed-redux-saga';
import { Loading } from '@/components/loading/Loading';
import { NavigationService } from '@/navigation/NavigationService';
import { OrderApi } from '@/services/orders/OrderApi';
import { userId, UserType } from '../base/slice';
import CustomModuleActions from '../home/slice';
import OrderActions from './slice';
import type { Workers } from '../watch';

type Action<Name extends keyof typeof OrderActions> = ReturnType<(typeof OrderActions)[Name]>;

export function* getOrderDetail({
  orderNo,
  notRedirectDetail,
  onSuccess,
  onFailure,
}: Omit<Action<'getOrderDetail'>, 'type'>) {
  Loading.show(true, true);
  try {
    const answer = yield* call(OrderApi.getOrderDetail, { orderNo, param: { fields: 'ASIA_DEFAULT', curr: 'HKD' } });
    // What has no type is no order, even where the platform calls it one.
    if (!answer.data?.type) throw answer;
    onSuccess?.(answer.data);
    if (!notRedirectDetail) NavigationService.navigate('OrderDetail', { orderNo });
  } catch (error) {
    onFailure?.(error);
  } finally {
    Loading.hidden();
  }
}

export function* getLatestOrderEligibleForAdditionalOrder() {
  if ((yield* select(userId)) !== UserType.current) return;
  try {
    const data = yield* call(OrderApi.getLatestOrderEligibleForAdditionalOrder);
    yield* put(CustomModuleActions.setLatestOrderEligibleForAdditionalOrder({ data }));
  } catch {
    yield* put(CustomModuleActions.setLatestOrderEligibleForAdditionalOrder({}));
  }
}

export const workers = { getOrderDetail, getLatestOrderEligibleForAdditionalOrder } satisfies Workers<
  typeof OrderActions
>;
