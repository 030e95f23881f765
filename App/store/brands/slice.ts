import type { BrandList, BrandListEntry } from '@/utils/brands/brandList';
import { defineActions, unchanged } from '../defineActions';

export interface ItemBrandState {
  /** The lists that were loaded since the app was started, each under its key. */
  cache: Readonly<Record<string, BrandList | undefined>>;
  /** The key of the list on screen. */
  currKey: string;
  alphaRelationList: BrandList['alphaList'];
  firstBatchBrandList: readonly BrandListEntry[];
  /** Each list begins without ticks. Those of a filter are in `itemFilter`. */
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

const using = (state: ItemBrandState, currKey: string, { alphaList, brandList }: BrandList): ItemBrandState => ({
  ...state,
  currKey,
  alphaRelationList: alphaList,
  firstBatchBrandList: brandList,
  checkedMap: {},
});

export const reducer = reducerOf(INITIAL_STATE, {
  // The shop's brands are the same for everybody.
  MEMBER_LEFT: unchanged,

  SET_CACHE_AND_USE: (state, { belong, data }) =>
    using({ ...state, cache: { ...state.cache, [belong]: data } }, belong, data),
  USE_CACHE(state, { belong }) {
    const list = state.cache[belong];
    return list ? using(state, belong, list) : state;
  },
  // It only says that a list has changed; the list itself comes by `setCacheAndUse`.
  UPDATE: unchanged,
  RELEASE_USED: ({ cache }) => ({ ...INITIAL_STATE, cache }),
});
