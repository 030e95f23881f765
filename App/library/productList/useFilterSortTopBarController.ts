/*
 * Prepares the props of the filter and sort popups, and sends each opening or closing either to
 * the list's callbacks or to state kept here.
 */
import { useState } from 'react';
import { filterSettings } from './filterSettings';
import type { FilterPopupProps, FilterSortBarProps, SortPopupProps } from './types';

/** Opens the filter and sort popups: the list's, or the bar's own. */
export function useFilterSortTopBarController(props: FilterSortBarProps) {
  const { config, apiData, firstTimeApiData, selectedFilterNum, callAPI } = props;
  const { filterSortCustomConfig, customDisplaySortFilterPopup: isOwn } = config;
  const [sortVisible, setSortVisible] = useState(false);
  const [filterVisible, setFilterVisible] = useState(false);

  // An own popup opens only if the response has facets. For the list's popup, that decision is
  // left to the list.
  const onFilterBtnClick = () => {
    if (!isOwn) props.onFilterBtnClick(true);
    else if (apiData?.facets?.length) setFilterVisible(true);
  };
  const onSortBtnClick = () => {
    if (!isOwn) props.onSortBtnClick(true);
    else if (apiData?.sorts?.length) setSortVisible(true);
  };
  // Closing does not look at the data, so a popup can still be closed after its facets have gone.
  const onFilterPopupCancelBtnClick = () => (isOwn ? setFilterVisible(false) : props.onFilterBtnClick(false));
  const onSortPopupCancelBtnClick = () => (isOwn ? setSortVisible(false) : props.onSortBtnClick(false));

  // `apiData` is optional here, because the bar can be shown before the first response. Whoever
  // renders the popup has to check for it.
  const filterProps: Omit<FilterPopupProps, 'apiData'> & Partial<Pick<FilterPopupProps, 'apiData'>> = {
    apiData,
    firstTimeApiData,
    callAPI,
    saveSliderData: props.saveSliderData,
    selectedMinMaxRange: props.selectedMinMaxRange,
    totalMinMaxRange: props.totalMinMaxRange,
    ...filterSettings(config),
    onApplyBtnClick: props.onFilterApplyBtnClick,
    visible: filterVisible,
    onCancelBtnClick: onFilterPopupCancelBtnClick,
  };
  const sortProps: SortPopupProps = {
    sortData: apiData?.sorts,
    visible: sortVisible,
    filterSortCustomConfig,
    onApplyBtnClick: props.onSortApplyBtnClick,
    onCancelBtnClick: onSortPopupCancelBtnClick,
  };
  return {
    filterProps,
    sortProps,
    sortVisible,
    filterVisible,
    filterSortCustomConfig,
    isShowFilterNum: selectedFilterNum !== 0,
    onFilterBtnClick,
    onSortBtnClick,
    onFilterPopupCancelBtnClick,
    onSortPopupCancelBtnClick,
  };
}

/** The names of the sort options, and the index of the selected one. */
export const useSortPopupController = ({ sortData = [] }: Pick<SortPopupProps, 'sortData'>) => ({
  sortItemList: sortData.map(({ name }) => name),
  selected: Math.max(
    0,
    sortData.findLastIndex(({ selected }) => selected),
  ),
});
