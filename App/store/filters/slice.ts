import type { Facet } from '@/services/product/records';
import {
  CHECK_COUNTS,
  filterData,
  type CheckCount,
  type FilterData,
  type FilterLists,
} from '@/utils/listing/filterData';
import { defineActions, mergeHandlers, unchanged } from '../defineActions';

/** The key under which the filters of the current list are cached. */
export const CURRENT_LIST_CACHE_KEY = 'cached';

type Cache = Readonly<Record<string, FilterData | undefined>>;

/**
 * The filters of the current list. The panels edit the top-level fields; `cache` keeps the same data under
 * `curCacheKey`.
 */
export interface ItemFilterState extends FilterData {
  cache: Cache;
  /** As the last search returned them, before any selection. */
  initialCache: Cache;
  curCacheKey: string;
  itemCategoriesCheckCount: number;
  initialAdvancedOptionsLength: number;
  /** The horizontal screen position of the price slider's lower end. */
  initMinPageX: number;
  /** Meant to make every panel clear its selection, but nothing reads it now. */
  resetAll: boolean;
  /** The search query of the value that was selected or deselected last. */
  tempQuery: string;
}
export const INITIAL_STATE: ItemFilterState = {
  ...filterData(),
  cache: {},
  initialCache: {},
  curCacheKey: '',
  itemCategoriesCheckCount: 0,
  initialAdvancedOptionsLength: 0,
  initMinPageX: -1,
  resetAll: false,
  tempQuery: '',
};

const setters = {
  setTotalRealCheckedCount: (totalRealCheckedCount: number) => ({ totalRealCheckedCount }),
  setTotalCheckedCount: (totalCheckedCount = 0) => ({ totalCheckedCount, cache: {} }),
  resetFilter: (resetAll: boolean) => ({ resetAll }),
  resetFilterCheckCount: () => ({ totalCheckedCount: 0 }),
} satisfies Record<string, (...args: never[]) => Partial<ItemFilterState>>;

type Field = keyof FilterLists | 'initMinPageX';

const { creators, types, reducerOf } = defineActions({
  ...setters,
  setCacheAndUseThis: (belong: string, data: Partial<FilterData>) => ({ belong, data }),
  clearCurrFilter: (belong: string) => ({ belong }),
  setFilterCacheByFacetsByAction: (filter?: readonly Facet[]) => ({ filter }),
  useFilter: (belong: string) => ({ belong }),
  useInitialFilter: (belong: string) => ({ belong }),
  updateFilter: (belong: Field, data: ItemFilterState[Field]) => ({ belong, data }),
  updateFilterCheckCount: (belong: string, data: number) => ({ belong, data }),
  resetBrands: () => ({}),
});
export default creators;
export const ItemFilterTypes = types;

/** Caches the filters that are shown, under their key. */
const cacheFilters = (state: ItemFilterState): ItemFilterState => ({
  ...state,
  cache: { ...state.cache, [state.curCacheKey]: filterData(state) },
});

const isCounted = (name: string): name is CheckCount => CHECK_COUNTS.some((count) => count === name);

export const reducer = reducerOf(INITIAL_STATE, {
  ...mergeHandlers(setters),
  // A guest sees the same list, so its filters still apply.
  MEMBER_LEFT: unchanged,

  SET_CACHE_AND_USE_THIS(state, { belong, data }) {
    const record = filterData(data);
    return {
      ...state,
      ...record,
      totalCheckedCount: state.totalCheckedCount,
      cache: { ...state.cache, [belong]: record },
      initialCache: { ...state.initialCache, [belong]: record },
      curCacheKey: belong,
      initialBrandsLength: record.itemBrands.length,
      initialCategoriesLength: record.itemCategories.length,
      initialOriginsLength: record.itemOrigins.length,
      initialTypeLength: record.itemTypes.length,
      initialAdvancedOptionsLength: record.itemAdvancedOption.length,
    };
  },
  CLEAR_CURR_FILTER: (state, { belong }) => ({
    ...state,
    ...filterData(),
    cache: { ...state.cache, [belong]: undefined },
    curCacheKey: '',
  }),
  USE_FILTER: (state, { belong }) => ({ ...state, ...filterData(state.cache[belong]), curCacheKey: belong }),
  USE_INITIAL_FILTER(state, { belong }) {
    const record = filterData(state.initialCache[belong]);
    return { ...state, ...record, cache: { ...state.cache, [belong]: record }, curCacheKey: belong };
  },

  UPDATE_FILTER(state, { belong, data }) {
    const previousFilters = state[belong];
    const changedValue =
      Array.isArray(data) && Array.isArray(previousFilters)
        ? data.findLast(({ checked }, index) => checked !== previousFilters[index]?.checked)
        : undefined;
    return cacheFilters({
      ...state,
      [belong]: data,
      tempQuery: changedValue ? (changedValue.query ?? '') : state.tempQuery,
    });
  },
  UPDATE_FILTER_CHECK_COUNT(state, { belong, data }) {
    const name = belong === 'advancedOptionCheckCount' ? 'itemAdvancedOptionCheckCount' : belong;
    if (!isCounted(name) && name !== 'itemCategoriesCheckCount') return state;
    const next = { ...state, [name]: data };
    const total = CHECK_COUNTS.reduce((sum, count) => sum + next[count], 0);
    return cacheFilters({ ...next, totalCheckedCount: state.cache[state.curCacheKey] ? total : 0 });
  },
  RESET_BRANDS(state) {
    const initial = state.initialCache[state.curCacheKey];
    return initial ? { ...state, itemBrands: initial.itemBrands } : state;
  },
});
