/*
 * Reads stores, their details and the lists of regions, brands and services from the commerce
 * platform. Only the pick-up lookup depends on a user and a cart; the other calls are public.
 */
import type { FieldOptions } from '@/services/base/records';
import { cartPath, get, getPublic } from '@/services/http/commerce';
import type { RegionDistrictMap, RegionDistricts, Store, StoreBrand, StoreFacility, StoreList } from './records';

type Query = Readonly<Record<string, unknown>>;

export const StoreApi = {
  // Nothing is added to `query`, not even the `curr` that some calls below send.
  getStoreList: (query: Query) => getPublic<StoreList>(['stores', 'fenStores'], query),
  /** Pick-up stores for this cart that have a product in stock. */
  getPickUpStoreList: (userId: string, cartId: string, query: Query) =>
    get<{ success?: boolean; data?: { stores?: readonly Store[]; regionDistrictMap?: readonly RegionDistricts[] } }>(
      cartPath(userId, cartId, 'checkFenStoresStock'),
      query,
    ),
  // Districts are keyed by region name here, without the region codes that the pick-up answer
  // carries.
  getRegionDistrictList: (query: Query) => getPublic<RegionDistrictMap>(['stores', 'townsAndDistricts'], query),
  getStoreBrandList: () => getPublic<{ brandInfos?: readonly StoreBrand[] }>(['stores', 'brands'], { curr: 'HKD' }),
  getServicesList: () =>
    getPublic<{ storeLocatorFeatures?: readonly StoreFacility[] }>(['stores', 'services'], { curr: 'HKD' }),
  getStoreListByKeyWord: (keyword: string) => getPublic<StoreList>(['stores'], { keyword }),
  getRegionFieldOption: (field: string) => getPublic<FieldOptions>(['fieldOption', field], { curr: 'HKD' }),
  // `query` is spread last, so it overrides the defaults: `{ curr: 'USD' }` replaces "HKD" and
  // leaves `fields` at "FULL".
  getStoreDetail: (storeNumber: string, query: Query = {}) =>
    getPublic<Store>(['stores', 'details', 'storeno', storeNumber], { fields: 'FULL', curr: 'HKD', ...query }),
};
