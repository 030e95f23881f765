import { beforeEach, expect, it, vi } from 'vitest';
import { UserApi } from '@/services/account/UserApi';
import { unloggedHttp } from '@/services/http/ApiClient';
import { openSandbox } from '../../../tests/sandbox';
import { startSession } from '../../../tests/session';
import CityActions from './citySlice';
import { workers as stores } from './sagas';
import DeliveryActions from './slice';
import { workers } from './surroundings';

const isAllowed = vi.hoisted(() => vi.fn());
const locate = vi.hoisted(() => vi.fn());
vi.mock('@/platform/permissions/DevicePermissions', () => ({ isLocationReadGranted: isAllowed }));
vi.mock('@/platform/location', () => ({ getCurrentPosition: locate }));
const shop = openSandbox();
const httpGet = vi.spyOn(unloggedHttp, 'get');
let session: ReturnType<typeof startSession>;
beforeEach(() => {
  session = startSession(shop);
  isAllowed.mockResolvedValue(true);
  locate.mockReset().mockResolvedValue({ coords: { latitude: 22.3, longitude: 114.2 } });
  httpGet.mockReset().mockResolvedValue({ plus_code: { compound_code: 'Kowloon' } });
});
const nearest = async (param?: object) => {
  await session.run(workers.getNearestAddress, DeliveryActions.getNearestAddress(param));
  return session.store.getState().delivery.nearestAddress;
};

it('finds the name of the shopper’s location, or of a given one', async () => {
  expect(await nearest()).toEqual({ name: 'Kowloon', latitude: 22.3, longitude: 114.2 });
  expect(await nearest({ latitude: 1, longitude: 2 })).toMatchObject({ latitude: 1 });
  expect(locate).toHaveBeenCalledOnce();
  // The exact position timed out.
  locate.mockRejectedValueOnce(new Error());
  expect(await nearest({ latitude: 0, longitude: 2 })).toMatchObject({ latitude: 22.3 });
});

it('has no location without permission or a name, and keeps the last one if the request fails', async () => {
  await nearest();
  httpGet.mockRejectedValueOnce({ message: '' });
  expect(await nearest()).toMatchObject({ name: 'Kowloon' });
  isAllowed.mockResolvedValueOnce(false);
  expect(await nearest()).toEqual({});
  httpGet.mockResolvedValueOnce({ plus_code: {} });
  expect(await nearest()).toEqual({});
});

it('appends pages of favourite stores, and adds each city only once', async () => {
  vi.spyOn(UserApi, 'getFavoriteStoreList').mockResolvedValue({ success: true, data: [{ name: 'LM1' }], pageNo: 2 });
  const load = () => session.run(workers.getOtherStore, DeliveryActions.getOtherStore({ pageNo: 1 }));
  await load();
  await load();
  const { otherStoreList, otherStorePageInfo } = session.store.getState().delivery;
  expect([otherStoreList.length, otherStorePageInfo]).toEqual([2, { pageNo: 2 }]);
  const city = { code: 'HKI', name: 'Hong Kong Island' };
  for (const district of ['East', 'West']) session.store.dispatch(CityActions.updateDistrict(city, district));
  expect(session.store.getState().city.districtList).toEqual([{ city, district: 'West' }]);
});

it('provides the regions as options, each list with one for all', async () => {
  await session.run(stores.getRegionFieldOption);
  await session.run(workers.getCityList);
  const { cityList, allCityList } = session.store.getState().city;
  expect([cityList.length, allCityList.map(({ regionCode }) => regionCode)]).toEqual([3, ['', 'HK', 'KLN', 'NT']]);
  expect(allCityList.every(({ districts }) => districts[0]?.code === '')).toBe(true);
});
