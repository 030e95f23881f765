/*
 * Keeps the locator's brand list and its filter in one slice of state. Each setter returns just
 * the fields that change, and the same object supplies both action creators and handlers.
 */
import type { StoreBrand, StoreFacility } from '@/services/delivery/records';
import type { BrandRecord } from '@/services/product/searchRecords';
import { defineActions, mergeHandlers, unchanged } from '../defineActions';

/** The filters of the store locator. */
export interface BrandFilter {
  selectBrandMap?: Readonly<Record<string, StoreBrand>>;
  selectOptonMap?: Readonly<Record<string, StoreFacility>>;
  parking?: boolean;
  selectRegion?: readonly unknown[];
}

export const INITIAL_STATE = {
  brandList: [] as readonly BrandRecord[],
  brandFilter: { selectBrandMap: {}, parking: false, selectRegion: [] } as BrandFilter,
};

const setters = {
  getBrandListSuccess: (brandList: readonly BrandRecord[]) => ({ brandList }),
  getBrandListFailure: () => ({ brandList: [] }),
};

const { creators, types, reducerOf } = defineActions({
  ...setters,
  getBrandList: (params: { codes: string }) => ({ params }),
  setBrandFilter: (dataSource: BrandFilter = {}) => ({ dataSource }),
});
export default creators;
export const BrandTypes = types;

export const reducer = reducerOf(INITIAL_STATE, {
  ...mergeHandlers(setters),
  MEMBER_LEFT: unchanged,
  // Merges one level deep: `{ parking: true }` keeps the chosen brands and regions, but a passed
  // `selectBrandMap` replaces the whole map, so it must hold every brand that stays selected.
  SET_BRAND_FILTER: (state, { dataSource }) => ({ ...state, brandFilter: { ...state.brandFilter, ...dataSource } }),
});
