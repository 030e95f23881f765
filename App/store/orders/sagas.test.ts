import { expect, it, vi } from 'vitest';
import { openSandbox } from '../../../tests/sandbox';
import { LEE, logIn, startSession, takeTokens } from '../../../tests/session';
import OrderActions from './slice';
import { getLatestOrderEligibleForAdditionalOrder, getOrderDetail } from './sagas';

const shop = openSandbox();
const detailOf = async (session: ReturnType<typeof startSession>, orderNo: string) => {
  const [onSuccess, onFailure] = [vi.fn(), vi.fn()];
  await session.run(getOrderDetail, OrderActions.getOrderDetail(orderNo, true, undefined, onSuccess, onFailure));
  expect(session.overlay.isOpen).toBe(false);
  return [onSuccess.mock.calls.length, onFailure.mock.calls.length];
};

it('a member hears of the order that still takes more, until there is none', async () => {
  const session = startSession(shop);
  const latest = () => session.store.getState().customModuleStore.latestOrderEligibleForAdditionalOrder?.data?.code;
  const look = () => session.run(getLatestOrderEligibleForAdditionalOrder);
  await look();
  expect(shop.requests).toEqual([]);

  await logIn(session.store);
  await look();
  expect(latest()).toBe('ZUVAR90012345');
  shop.failure = 'status=500&path=/eligibleOrder';
  await look();
  expect(latest()).toBeUndefined();
});

it('an order is shown to its owner only, and its number stays one part of the address', async () => {
  const session = startSession(shop);
  await takeTokens(session.store);
  expect(await detailOf(session, '90012345')).toEqual([1, 0]);
  expect(await detailOf(session, '../eligibleOrder')).toEqual([0, 1]);
  await takeTokens(session.store, LEE);
  expect(await detailOf(session, '90012345')).toEqual([0, 1]);
});
