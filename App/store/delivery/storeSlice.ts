import type { FieldOptions } from '@/services/base/records';
import type { PickupStore } from '@/services/cart/records';
import { defineActions, keeping, storing } from '../defineActions';

export interface StoreState {
  /** The areas that the shop delivers to, and the districts in them. */
  areaOption: FieldOptions;
  districtOption: FieldOptions;
  /** The stores that were loaded last. */
  storeList: readonly PickupStore[];
  /** The store that was looked up last, whoever asked for it. */
  storeDetail: PickupStore | null;
}
export const INITIAL_STATE: StoreState = { areaOption: {}, districtOption: {}, storeList: [], storeDetail: null };

const setters = {
  setRegionFieldOption: (areaOption: FieldOptions, districtOption: FieldOptions) => ({
    areaOption,
    districtOption,
  }),
  getStoreListSuccess: (storeList: readonly PickupStore[]) => ({ storeList }),
  setStoreDetail: (storeDetail: PickupStore | null) => ({ storeDetail }),
} satisfies Record<string, (...args: never[]) => Partial<StoreState>>;

const { creators, types, reducerOf } = defineActions({
  ...setters,
  resetAllState: () => ({}),
  getRegionFieldOption: () => ({}),
  /** Looks a store up by its number. */
  getStoreDetail: (id: string, onSuccess?: (store: PickupStore) => void) => ({ id, onSuccess }),
  /** With `reset` the answer replaces the list, otherwise it is its next page. */
  getStoreList: (
    params: Readonly<Record<string, unknown>>,
    reset?: boolean,
    onSuccess?: (stores: readonly PickupStore[], pagination?: object) => void,
  ) => ({ params, reset, onSuccess }),
});
export default creators;
export const StoreTypes = types;

export const reducer = reducerOf(INITIAL_STATE, {
  ...storing(setters),
  MEMBER_LEFT: keeping(INITIAL_STATE, 'areaOption', 'districtOption'),
  RESET_ALL_STATE: () => INITIAL_STATE,
});
