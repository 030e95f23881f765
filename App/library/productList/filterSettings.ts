import type { FilterSettings } from './types';

/** A list's settings for its filter popup. */
export const filterSettings = (view: FilterSettings): FilterSettings => ({
  firstTimeSelected: view.firstTimeSelected,
  hiddenFilterItem: view.hiddenFilterItem,
  setFilterItemToSlider: view.setFilterItemToSlider,
  combineFilterItem: view.combineFilterItem,
  filterSortCustomConfig: view.filterSortCustomConfig,
  sliderItemDontUpdateMinMax: view.sliderItemDontUpdateMinMax,
  filterItemClickNotReturnBackToFirstItem: view.filterItemClickNotReturnBackToFirstItem,
  getCallApiLoadingFromReRender: view.getCallApiLoadingFromReRender,
});
