import { OrderApi } from '@/services/orders/OrderApi';
import { createLatestGuard } from '@/utils/createLatestGuard';
import AppStore from '../AppStore';
import OrderActions from './slice';

const requests = createLatestGuard();
const storedOrder = () => AppStore.getState().order.orderDetail;

/**
 * Updates the order in the store without a loading overlay, because the shop may have changed it. Without an answer, it
 * stays as it is.
 */
export function refreshOrder() {
  const previousOrder = storedOrder();
  const orderNo = previousOrder.displayCode;
  if (!orderNo) return;
  const isNewest = requests.start('order');
  OrderApi.getOrderDetail({ orderNo, param: { fields: 'ASIA_DEFAULT', curr: 'HKD' } }).then(
    ({ data }) => {
      // The order may have been loaded again since, or replaced by another one.
      if (data?.type && isNewest() && storedOrder() === previousOrder)
        AppStore.dispatch(OrderActions.getOrderDetailSuccess(data));
    },
    () => undefined,
  );
}
