import { expect, it, vi } from 'vitest';
import { getDeliveryDistrict } from '@/utils/cart/delivery';
import { stores } from '../../../sandbox/delivery/stores';
import { openSandbox } from '../../../tests/sandbox';
import { startSession } from '../../../tests/session';
import BaseActions from '../base/slice';
import CartActions from '../cart/slice';
import { getStoreDetail, getStoreList, workers } from './sagas';

vi.mock('@/platform/permissions/DevicePermissions', () => ({ isLocationReadGranted: async () => true }));
const shop = openSandbox();

it('replaces the stores or appends a page, and keeps them if the request fails', async () => {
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

it('looks up a store, and keeps the last one if there is no such store or no answer', async () => {
  const session = startSession(shop);
  const onSuccess = vi.fn();
  const storedDetail = () => session.store.getState().store.storeDetail;
  const [store] = stores;
  await session.run(getStoreDetail, { id: store!.zuduStoreNumber, onSuccess });
  expect(storedDetail()).toMatchObject({ zuduStoreNumber: store!.zuduStoreNumber, displayName: expect.any(String) });
  const before = storedDetail();
  await session.run(getStoreDetail, { id: 'nowhere', onSuccess });
  shop.failure = 'status=500';
  await session.run(getStoreDetail, { id: store!.zuduStoreNumber, onSuccess });
  expect([storedDetail(), onSuccess.mock.calls]).toEqual([before, [[before]]]);
});

it('loads the names of delivery districts, and keeps them if a request fails', async () => {
  const session = startSession(shop);
  const place = () => getDeliveryDistrict({ deliveryMode: { type: 'HOME' }, selectedDistrict: 'EAST' });
  await session.run(workers.getRegionFieldOption);
  expect([place(), session.store.getState().store.areaOption.fieldOptions?.length]).toEqual(['Eastern', 3]);
  shop.failure = 'status=500&path=/DISTRICT';
  await session.run(workers.getRegionFieldOption);
  expect(place()).toBe('Eastern');
});

it('joins the pages of pick-up stores, and detects the last page', async () => {
  const session = startSession(shop);
  const state = () => session.store.getState().store;
  const load = (currentPage: number, query: object = {}) =>
    session.run(workers.getPickUpStoreList, { payload: { currentPage, pageSize: 20, isCceOrCc: true, ...query } });
  await load(0);
  await load(1);
  const numbers = state().pickUpStoreList.stores?.map(({ zuduStoreNumber }) => zuduStoreNumber);
  expect([numbers?.length, new Set(numbers).size]).toEqual([40, 40]);
  await load(0, { district: 'Sai Kung', keyword: 'heron' });
  expect(state().pickUpStoreList.stores?.every(({ address }) => address?.district === 'Sai Kung')).toBe(true);
  const page = (currentPage: number, reset = false) =>
    session.run(getStoreList, { params: { currentPage, pageSize: 300 }, reset, onSuccess: undefined });
  await page(0, true);
  expect(state().pageInfo).toMatchObject({ pageToCall: 1, hasMore: true });
  await page(1);
  expect([state().storeList.length, state().pageInfo?.hasMore]).toEqual([500, false]);
  shop.failure = 'status=500';
  await load(1);
  expect([state().pickUpStoreListLoading, state().storeList.length]).toEqual([false, 500]);
});

it('adds an empty option to the regions and districts of the stores that have a product', async () => {
  const session = startSession(shop);
  session.store.dispatch(BaseActions.getLatitudeAndLongitudeSuccess({ latitude: 22.28, longitude: 114.22 }));
  session.store.dispatch(CartActions.setCurrentCart({ guid: 'a-cart' }));
  await session.run(workers.getAvailableStoreList, { param: { productCode: '301000' } });
  const { availableStoreList, regionDistrictMapList } = session.store.getState().store;
  expect(availableStoreList.length).toBeGreaterThan(0);
  expect(regionDistrictMapList.map(({ districts }) => districts[0])).toEqual(Array(4).fill('District'));
  expect(regionDistrictMapList[0]).toEqual({ regionCode: '', regionName: 'Area', districts: ['District'] });
});
