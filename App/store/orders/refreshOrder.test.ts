import { expect, it, vi } from 'vitest';
import { OrderApi } from '@/services/orders/OrderApi';
import { setAppStore } from '../AppStore';
import { createAppStore } from '../createAppStore';
import { reducers } from '../reducers';
import { refreshOrder } from './refreshOrder';
import OrderActions from './slice';

const { store } = createAppStore(reducers, function* () {}, []);
setAppStore(store);

const orderWith = (properStatus: string) => ({ type: 'Order', displayCode: '1', properStatus });

it('keeps the newest status when answers arrive in the wrong order', async () => {
  const answers: ((status: string) => void)[] = [];
  vi.spyOn(OrderApi, 'getOrderDetail').mockImplementation(
    () =>
      new Promise((resolve) =>
        answers.push((status) => resolve({ success: true, errorCode: 0, data: orderWith(status) })),
      ),
  );
  const statusAfter = async (request: number, status: string) => {
    answers[request]?.(status);
    await new Promise((resolve) => setTimeout(resolve));
    return store.getState().order.orderDetail.properStatus;
  };
  store.dispatch(OrderActions.getOrderDetailSuccess(orderWith('Processing')));
  refreshOrder();
  refreshOrder();
  expect(await statusAfter(1, 'Delivering')).toBe('Delivering');
  expect(await statusAfter(0, 'Processing')).toBe('Delivering');

  refreshOrder();
  // The page has loaded the order again in the meantime.
  store.dispatch(OrderActions.getOrderDetailSuccess(orderWith('Completed')));
  expect(await statusAfter(2, 'Delivering')).toBe('Completed');
});
