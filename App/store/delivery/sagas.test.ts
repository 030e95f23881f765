import { expect, it, vi } from 'vitest';
import { openSandbox } from '../../../tests/sandbox';
import { startSession } from '../../../tests/session';
import { getStoreList } from './sagas';

const shop = openSandbox();

it('replaces the stores or adds a page, and keeps them when there is no answer', async () => {
  const session = startSession(shop);
  const onSuccess = vi.fn();
  const load = (reset: boolean) => session.run(getStoreList, { params: { currentPage: 0 }, reset, onSuccess });
  const count = () => session.store.getState().store.storeList.length;
  await load(true);
  const page = count();
  expect(onSuccess).toHaveBeenCalledWith(session.store.getState().store.storeList, expect.anything());
  await load(false);
  await load(true);
  await load(false);
  expect([page > 1, count()]).toEqual([true, 2 * page]);
  shop.failure = 'status=500';
  await load(true);
  expect([count(), onSuccess.mock.calls.length, session.overlay.isOpen]).toEqual([2 * page, 4, false]);
});
