import { isNotFound } from '@/services/http/notFound';
import type { ApiError } from '@/services/http/options';
import { OrderApi } from '@/services/orders/OrderApi';
import { createLatestGuard } from '@/utils/createLatestGuard';
import AppStore from '../AppStore';
import OrderActions from './slice';

const requests = createLatestGuard();
const storedOrder = () => AppStore.getState().order.orderDetail;

/**
 * Updates the order in the store without a loading overlay, because the shop may have changed it. Without an answer, it
 * stays as it is. `onGone` is called if the order no longer exists.
 */
export function refreshOrder(onGone?: () => void) {
  const previousOrder = storedOrder();
  const orderNo = previousOrder.displayCode;
  if (!orderNo) return;
  const isNewest = requests.start('order');
  // The order may have been loaded again since, or replaced by another one.
  const isWanted = () => isNewest() && storedOrder() === previousOrder;
  OrderApi.getOrderDetail({ orderNo, param: { fields: 'ASIA_DEFAULT', curr: 'HKD' } }).then(
    ({ data }) => {
      if (data?.type && isWanted()) AppStore.dispatch(OrderActions.getOrderDetailSuccess(data));
    },
    (error: ApiError) => {
      if (isNotFound(error) && isWanted()) onGone?.();
    },
  );
}
