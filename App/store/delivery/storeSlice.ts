import type { FieldOptions } from '@/services/base/records';
import type {
  Pagination,
  RegionDistrictMap,
  RegionDistricts,
  Store,
  StoreBrand,
  StoreFacility,
  StoreList,
} from '@/services/delivery/records';
import { defineActions, mergeHandlers } from '../defineActions';

type Query = Readonly<Record<string, unknown>>;
/** The query and pagination of the last page, and which page is next. */
export interface PageInfo extends Pagination {
  pageToCall: number;
  hasMore: boolean;
  [asked: string]: unknown;
}

export const INITIAL_STATE = {
  /** The last loaded page of the store locator's list, and all its pages. */
  totalStoreList: [] as readonly Store[],
  storeList: [] as readonly Store[],
  pageInfo: { pageSize: 10, pageNo: 0, totalCount: 0, hasMore: true, pageToCall: 0 } as PageInfo | undefined,

  /** Stores where the cart can be picked up: the last answer, with the stores of all pages. */
  pickUpStoreList: {} as StoreList,
  pickUpStoreListLoading: false,
  pickUpStoreAddress: [] as readonly Store[],
  totalPickUpStoreList: [] as readonly Store[],

  /** The stores that have a product, and their regions and districts. */
  availableStoreList: [] as readonly Store[],
  regionDistrictMapList: [] as readonly RegionDistricts[],

  regionDistrictList: {} as RegionDistrictMap,
  storeBrandList: [] as readonly StoreBrand[] | undefined,
  servicesList: [] as readonly StoreFacility[] | undefined,

  /** The areas that the shop delivers to, and the districts in them. */
  areaOption: {} as FieldOptions,
  districtOption: {} as FieldOptions,

  /** The store that was looked up last, by any screen. */
  storeDetail: null as Store | null,
};
export type StoreState = typeof INITIAL_STATE;

const setters = {
  setTotalStoreList: (totalStoreList: readonly Store[]) => ({ totalStoreList }),
  setPickUpStoreListLoading: (pickUpStoreListLoading: boolean) => ({ pickUpStoreListLoading }),
  setTotalPickUpStoreList: (totalPickUpStoreList: readonly Store[]) => ({ totalPickUpStoreList }),
  setPickUpStoreAddress: (pickUpStoreAddress: readonly Store[]) => ({ pickUpStoreAddress }),
  setRegionDistrictMapList: (
    availableStoreList: readonly Store[],
    regionDistrictMapList: readonly RegionDistricts[],
  ) => ({ availableStoreList, regionDistrictMapList }),
  clearStoreList: () => ({ availableStoreList: [], regionDistrictMapList: [] }),
  setRegionDistrictList: (regionDistrictList: RegionDistrictMap) => ({ regionDistrictList }),
  setStoreBrandList: ({ brandInfos }: { brandInfos?: readonly StoreBrand[] }) => ({ storeBrandList: brandInfos }),
  setServicesList: ({ storeLocatorFeatures }: { storeLocatorFeatures?: readonly StoreFacility[] }) => ({
    servicesList: storeLocatorFeatures,
  }),
  setRegionFieldOption: (areaOption: FieldOptions = {}, districtOption: FieldOptions = {}) => ({
    areaOption,
    districtOption,
  }),
  setStoreDetail: (storeDetail: Store | null) => ({ storeDetail }),
} satisfies Record<string, (...args: never[]) => Partial<StoreState>>;

const { creators, types, reducerOf } = defineActions({
  ...setters,
  resetAllState: () => ({}),

  /** With `reset`, the answer replaces the list; otherwise it is appended. */
  getStoreList: (
    params: Query,
    reset?: boolean,
    onSuccess?: (stores: readonly Store[], pageInfo: PageInfo) => void,
  ) => ({
    params,
    reset,
    onSuccess,
  }),
  updateStoreList: (list: readonly Store[], pageInfo?: PageInfo, reset?: boolean) => ({ list, pageInfo, reset }),
  getStoreListByKeyWord: (params: string) => ({ params }),
  getPickUpStoreList: (payload: Query) => ({ payload }),
  setPickUpStoreList: (data: StoreList) => ({ data }),
  getAvailableStoreList: (param: { productCode: string }) => ({ param }),
  getRegionDistrictList: (param?: Query) => ({ param }),
  getHKMacauDistrictList: () => ({}),
  getStoreBrandList: () => ({}),
  getRegionFieldOption: () => ({}),
  /** Looks a store up by its number. */
  getStoreDetail: (id: string, onSuccess?: (store: Store) => void) => ({ id, onSuccess }),
});
export default creators;
export const StoreTypes = types;

export const reducer = reducerOf(INITIAL_STATE, {
  ...mergeHandlers(setters),
  // Stores and regions are the same for all shoppers, but pick-up stores depend on the cart.
  MEMBER_LEFT: (state) => ({
    ...state,
    pickUpStoreList: {},
    pickUpStoreAddress: [],
    totalPickUpStoreList: [],
    storeDetail: null,
  }),
  RESET_ALL_STATE: () => INITIAL_STATE,
  UPDATE_STORE_LIST: (state, { list, pageInfo, reset }) => ({
    ...state,
    storeList: reset ? list : [...state.storeList, ...list],
    pageInfo,
  }),
  SET_PICK_UP_STORE_LIST: (state, { data }) => {
    const isFirst = Number(data.pagination?.currentPage) === 0;
    const before = (!isFirst && state.pickUpStoreList.stores) || [];
    return { ...state, pickUpStoreList: { ...data, stores: [...before, ...(data.stores ?? [])] } };
  },
});
