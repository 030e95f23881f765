import type { BrandList, BrandListEntry } from '@/utils/brands/brandList';
import { defineActions, unchanged } from '../defineActions';

export interface ItemBrandState {
  /** The brand lists loaded since the app was started, by their keys. */
  cache: Readonly<Record<string, BrandList | undefined>>;
  /** The key of the list that is shown. */
  currKey: string;
  alphaRelationList: BrandList['alphaList'];
  firstBatchBrandList: readonly BrandListEntry[];
  /** Starts empty for each list. The checked brands of a filter are in `itemFilter`. */
  checkedMap: Readonly<Record<string, boolean | undefined>>;
}
export const INITIAL_STATE: ItemBrandState = {
  cache: {},
  currKey: '',
  alphaRelationList: [],
  firstBatchBrandList: [],
  checkedMap: {},
};

const { creators, types, reducerOf } = defineActions({
  setCacheAndUse: (belong: string, data: BrandList) => ({ belong, data }),
  useCache: (belong: string) => ({ belong }),
  releaseUsed: () => ({}),
  update: (data: unknown) => ({ data }),
});
export default creators;
export const ItemBrandTypes = types;

const withBrandList = (
  state: ItemBrandState,
  currKey: string,
  { alphaList, brandList }: BrandList,
): ItemBrandState => ({
  ...state,
  currKey,
  alphaRelationList: alphaList,
  firstBatchBrandList: brandList,
  checkedMap: {},
});

export const reducer = reducerOf(INITIAL_STATE, {
  // The brands don't depend on the member.
  MEMBER_LEFT: unchanged,

  SET_CACHE_AND_USE: (state, { belong, data }) =>
    withBrandList({ ...state, cache: { ...state.cache, [belong]: data } }, belong, data),
  USE_CACHE(state, { belong }) {
    const list = state.cache[belong];
    return list ? withBrandList(state, belong, list) : state;
  },
  // Only signals that a list has changed; `setCacheAndUse` stores the list itself.
  UPDATE: unchanged,
  RELEASE_USED: ({ cache }) => ({ ...INITIAL_STATE, cache }),
});
