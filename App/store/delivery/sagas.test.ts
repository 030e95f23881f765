import { expect, it, vi } from 'vitest';
import { stores } from '../../../sandbox/cart/data.json';
import { openSandbox } from '../../../tests/sandbox';
import { startSession } from '../../../tests/session';
import { getDeliveryDistrict } from '@/utils/cart/delivery';
import { getStoreDetail, getStoreList, workers } from './sagas';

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

it('looks a store up, and keeps the last one when there is no such store or no answer', async () => {
  const session = startSession(shop);
  const onSuccess = vi.fn();
  const known = () => session.store.getState().store.storeDetail;
  const [store] = stores;
  await session.run(getStoreDetail, { id: store!.zuduStoreNumber, onSuccess });
  expect(known()).toMatchObject({ zuduStoreNumber: store!.zuduStoreNumber, displayName: expect.any(String) });
  const before = known();
  await session.run(getStoreDetail, { id: 'nowhere', onSuccess });
  shop.failure = 'status=500';
  await session.run(getStoreDetail, { id: store!.zuduStoreNumber, onSuccess });
  expect([known(), onSuccess.mock.calls]).toEqual([before, [[before]]]);
});

it('knows the names of the places that orders go to, and keeps them without an answer', async () => {
  const session = startSession(shop);
  const place = () => getDeliveryDistrict({ deliveryMode: { type: 'HOME' }, selectedDistrict: 'EAST' });
  await session.run(workers.getRegionFieldOption);
  expect([place(), session.store.getState().store.areaOption.fieldOptions?.length]).toEqual(['Eastern', 3]);
  shop.failure = 'status=500&path=/DISTRICT';
  await session.run(workers.getRegionFieldOption);
  expect(place()).toBe('Eastern');
});
