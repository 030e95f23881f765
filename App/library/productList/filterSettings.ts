import type { FilterSettings } from './types';

/** The part of a list's settings that its filter popup needs. */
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
