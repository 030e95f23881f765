import type { Store } from '@/services/delivery/records';
import { defineActions, mergeHandlers } from '../defineActions';

interface PlaceQuery {
  latitude?: number;
  longitude?: number;
}
interface NearestAddress extends PlaceQuery {
  name?: string;
}
interface StorePage {
  pageNo?: number;
  pageSize?: number;
  totalCount?: number;
}

export const INITIAL_STATE = {
  nearestAddress: {} as NearestAddress,
  nearestStore: {} as Store,
  /** The member's favourite stores, from all loaded pages. */
  otherStoreList: [] as readonly Store[],
  otherStorePageInfo: { pageNo: 1, pageSize: 10, totalCount: 0 } as StorePage,
};

const setters = {
  setNearestAddress: (nearestAddress: NearestAddress) => ({ nearestAddress }),
  setNearestStore: (nearestStore: Store) => ({ nearestStore }),
};

const { creators, types, reducerOf } = defineActions({
  ...setters,
  setOtherStore: (list: readonly Store[], pageInfo: StorePage) => ({ list, pageInfo }),
  /** Without a position, the device's own is used. */
  getNearestAddress: (param?: PlaceQuery) => ({ param }),
  getOtherStore: (param: StorePage) => ({ param }),
});
export default creators;
export const DeliveryTypes = types;

export const reducer = reducerOf(INITIAL_STATE, {
  ...mergeHandlers(setters),
  SET_OTHER_STORE: (state, { list, pageInfo }) => ({
    ...state,
    otherStoreList: [...state.otherStoreList, ...list],
    otherStorePageInfo: pageInfo,
  }),
});
