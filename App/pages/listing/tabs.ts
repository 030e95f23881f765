import type { SorterFilterParams } from '@/components/listing/SorterFilterGoodsList';
import type { GoodsListEntry } from '@/store/product/slice';
import { appliedSortOf } from '@/utils/listing/appliedSortOf';

interface Tab {
  categoryCode: string;
  defaultSortType: string;
  selectedSorting: SorterFilterParams;
  originalPathValue?: string;
}
/** The parameters of the request for a category's first page. */
export function buildTabRequestOptions({ categoryCode, defaultSortType, selectedSorting, originalPathValue }: Tab) {
  const sortType = selectedSorting.sortType || defaultSortType;
  return { categoryCode, currentPage: 0, sortType, sort: selectedSorting.sort || sortType, originalPathValue };
}

type Entry = Partial<GoodsListEntry>;
const noEntry: Entry = {};
export const normalizeCachedTabData = (entry?: Entry) => entry ?? noEntry;

/** Whether a category has no cached products in the current sort order. */
export function shouldRequestTab({ cachedData, currentSortType }: { cachedData: Entry; currentSortType: string }) {
  return appliedSortOf(cachedData.response) !== currentSortType;
}
