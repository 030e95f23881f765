import { useSelector } from 'react-redux';
import AppStore from '@/store/AppStore';
import ItemFilterActions from '@/store/filters/slice';
import type { RootState } from '@/store/reducers';
import { isPriceRangeNarrowed } from '@/utils/filters/itemFilterResult';
import type { ItemFilterOption } from '@/utils/listing/filterData';

/** The lists of the panel, each with the name used to report its number of ticks. */
const COUNTS = {
  itemCategories: 'itemCategoriesCheckCount',
  itemBrands: 'itemBrandsCheckCount',
  itemScores: 'itemScoresCheckCount',
  itemOffers: 'priceAndOffersCheckCount',
  itemOrigins: 'itemOriginsCheckCount',
  itemAdvancedOption: 'advancedOptionCheckCount',
  itemTypes: 'itemTypesCheckCount',
} as const;
export type FacetListKey = keyof typeof COUNTS;

const { updateFilter, updateFilterCheckCount } = ItemFilterActions;

/** Updates the number of ticks in a list. Call it after each change; a price range counts among the offers. */
export function updateSelectedCount(list: FacetListKey) {
  const { itemFilter } = AppStore.getState();
  const selectedCount = itemFilter[list].filter(({ checked }) => checked).length;
  const prices = list === 'itemOffers' && isPriceRangeNarrowed(itemFilter.priceRange) ? 1 : 0;
  AppStore.dispatch(updateFilterCheckCount(COUNTS[list], selectedCount + prices));
}

export function clearFacetList(list: FacetListKey) {
  const options = AppStore.getState().itemFilter[list];
  AppStore.dispatch(
    updateFilter(
      list,
      options.map((option) => ({ ...option, checked: false })),
    ),
  );
  updateSelectedCount(list);
}

/** Ticks or unticks an option. An option that the list does not have yet is appended. */
export function toggleFacetOption(list: FacetListKey, tapped: ItemFilterOption | undefined) {
  if (!tapped) return;
  const options = AppStore.getState().itemFilter[list];
  const toggled = { ...tapped, checked: !tapped.checked };
  const next = options.includes(tapped)
    ? options.map((option) => (option === tapped ? toggled : option))
    : [...options, toggled];
  AppStore.dispatch(updateFilter(list, next));
  updateSelectedCount(list);
}

/**
 * A list of the panel. It is changed in the store, so that the panel and the pages with its longer lists show the same.
 */
export const useFacetList = (list: FacetListKey) => useSelector(({ itemFilter }: RootState) => itemFilter[list]);
