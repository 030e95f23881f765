import type { PickupStore } from '@/services/cart/records';
import { defineActions, storing } from '../defineActions';

export interface FieldOptions {
  fieldOptions?: readonly { id: string; label: string }[];
}
export interface StoreState {
  regionOption: FieldOptions;
  districtOption: FieldOptions;
  /** The stores that were loaded last. */
  storeList: readonly PickupStore[];
  /** The store that was looked up last, whoever asked for it. */
  storeDetail: PickupStore | null;
}
export const INITIAL_STATE: StoreState = { regionOption: {}, districtOption: {}, storeList: [], storeDetail: null };

const setters = {
  setRegionFieldOption: (regionOption: FieldOptions, districtOption: FieldOptions) => ({
    regionOption,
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

export const reducer = reducerOf(INITIAL_STATE, { ...storing(setters), RESET_ALL_STATE: () => INITIAL_STATE });
