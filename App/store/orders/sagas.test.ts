import { expect, it, vi } from 'vitest';
import { Toast } from '@/components/toast/Toast';
import { openSandbox } from '../../../tests/sandbox';
import { LEE, logIn, startSession, authenticateStore } from '../../../tests/session';
import { getLatestOrderEligibleForAdditionalOrder, getOrderDetail, getOrderHistoryList, workers } from './sagas';
import OrderActions, { INITIAL_STATE, reducer } from './slice';

const shop = openSandbox();
const detailOf = async (session: ReturnType<typeof startSession>, orderNo: string) => {
  const [onSuccess, onFailure] = [vi.fn(), vi.fn()];
  await session.run(getOrderDetail, OrderActions.getOrderDetail(orderNo, true, undefined, onSuccess, onFailure));
  expect(session.overlay.isOpen).toBe(false);
  return [onSuccess.mock.calls.length, onFailure.mock.calls.length];
};

it('finds the member’s latest order that can still be added to, and clears it after a failure', async () => {
  const session = startSession(shop);
  const latestOrder = () =>
    session.store.getState().customModuleStore.latestOrderEligibleForAdditionalOrder?.data?.code;
  const loadLatestOrder = () => session.run(getLatestOrderEligibleForAdditionalOrder);
  await loadLatestOrder();
  expect(shop.requests).toEqual([]);

  await logIn(session.store);
  await loadLatestOrder();
  expect(latestOrder()).toBe('ZUVAR90012345');
  shop.failure = 'status=500&path=/eligibleOrder';
  await loadLatestOrder();
  expect(latestOrder()).toBeUndefined();
});

it('shows an order only to its owner, and keeps its number a single part of the URL', async () => {
  const session = startSession(shop);
  const toast = vi.spyOn(Toast, 'show');
  await authenticateStore(session.store);
  expect(await detailOf(session, '90012345')).toEqual([1, 0]);
  expect(await detailOf(session, '../eligibleOrder')).toEqual([0, 1]);
  await authenticateStore(session.store, LEE);
  expect(await detailOf(session, '90012345')).toEqual([0, 1]);
  // Each page that requests an order shows errors in its own way.
  expect(toast).not.toHaveBeenCalled();
});

it('appends further pages to the first, and keeps express orders separate', async () => {
  const { store, run, overlay } = startSession(shop);
  await authenticateStore(store);
  const load = async (currentPage: number, deliveryModeType?: string) => {
    const done = vi.fn();
    const params = {
      currentPage,
      pageSize: 3,
      deliveryModeType,
      onSuccess: () => done('success'),
      onFinally: () => done(),
    };
    await run(getOrderHistoryList, OrderActions.getOrderHistoryList(params));
    const { orderHistoryList, expressOrderHistoryList } = store.getState().order;
    return [orderHistoryList?.length, expressOrderHistoryList?.length, done.mock.calls.length, overlay.isOpen];
  };
  expect(await load(0)).toEqual([3, undefined, 2, false]);
  expect(await load(1)).toEqual([4, undefined, 2, false]);
  shop.failure = 'status=500';
  expect(await load(0)).toEqual([4, undefined, 1, false]);
  shop.failure = '';
  expect(await load(0, 'HOME_EXPRESS')).toEqual([4, 0, 2, false]);
  expect(await load(0)).toEqual([3, 0, 2, false]);
  const params = shop.requests.map(({ url }) => [...new URL(url).searchParams.keys()].toSorted().join());
  expect(new Set(params.slice(1))).toEqual(
    new Set(['currentPage,lang,pageSize', 'currentPage,deliveryModeType,lang,pageSize']),
  );
});

it('reports a failure if the order for the thank-you page is not available yet', async () => {
  const { store, run } = startSession(shop);
  await authenticateStore(store);
  shop.failure = 'broken=nothing';
  const [onSuccess, onFailure] = [vi.fn(), vi.fn()];
  await run(workers.getOrderInfo, OrderActions.getOrderInfo({ orderCode: '90012345', lang: '' }, onSuccess, onFailure));
  expect([onSuccess.mock.calls.length, onFailure.mock.calls.length]).toEqual([0, 1]);
});

it('passes on the reason why a review was refused', async () => {
  const { store, run } = startSession(shop);
  await authenticateStore(store);
  shop.failure = 'code=E1';
  const onFailure = vi.fn();
  const review = OrderActions.postOrderReview({ orderId: 'ZUVAR1', params: { reviews: [] } }, undefined, onFailure);
  await run(workers.postOrderReview, review);
  expect(onFailure).toHaveBeenCalledExactlyOnceWith('Asked for E1');
});

it('resets everything except the affiliate that referred the shopper', () => {
  const state = { ...INITIAL_STATE, ssKey: 'partner', expressOrderHistoryList: [{}], recentOrder: { code: '1' } };
  expect(reducer(state, OrderActions.resetOrder())).toEqual({ ...INITIAL_STATE, ssKey: 'partner' });
});
