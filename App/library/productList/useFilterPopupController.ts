import { useEffect, useRef, useState } from 'react';
import type { Facet, FacetValue, ProductSearchResult } from '@/services/product/records';
import { queryConditionsOf, rangeIn, sliderRangesOf, withConditions, type Ranges } from './filterRanges';
import { isFacetNamed, queryTextOf } from './search';
import type { Range } from './slider';
import type { CombinedItem, FilterPopupProps } from './types';

type Result = ProductSearchResult;
interface FilterCategory {
  name: string;
  code: string;
  values: readonly FacetValue[];
  isSelected: boolean;
  selectedValues: readonly Pick<FacetValue, 'name' | 'count'>[];
}
export interface FilterPopupOptions extends Omit<FilterPopupProps, 'onCancelBtnClick' | 'visible'> {
  apiCalling?: (isCalling: boolean) => void;
}

const getSelectedValue = ({ values = [] }: Facet) => values.filter(({ selected }) => selected);
const none: readonly never[] = [];

/**
 * State and handlers of a filter popup. Each choice is previewed at once, but changes the list only when it is applied.
 */
export function useFilterPopupController(options: FilterPopupOptions) {
  const { apiData, firstTimeApiData, hiddenFilterItem, callAPI, getCallApiLoadingFromReRender } = options;
  const { setFilterItemToSlider: sliders = none, combineFilterItem: combined = none } = options;
  const opensOnFacet = options.firstTimeSelected !== false;

  const workOn = (result: Result, ranges?: Ranges) => ({
    result,
    ...sliderRangesOf(result, sliders, ranges, options.sliderItemDontUpdateMinMax),
  });
  const [working, setWorking] = useState(() => {
    const { selectedMinMaxRange: selected, totalMinMaxRange: total } = options;
    return workOn(apiData, selected?.length && total ? { selected, total } : undefined);
  });
  const [isLoading, setIsLoading] = useState(false);
  const [selectedFacet, setSelectedFacet] = useState(() =>
    opensOnFacet ? apiData.facets?.find((facet) => !isFacetNamed(facet, hiddenFilterItem)) : undefined,
  );
  const query = queryTextOf(working.result.currentQuery);
  const [before, setBefore] = useState<Result>();
  const newest = useRef<object>(undefined);
  const listener = useRef<(isCalling: boolean) => void>(undefined);

  const [given, setGiven] = useState(apiData);
  if (given !== apiData) {
    setGiven(apiData);
    if (apiData !== working.result) setWorking(workOn(apiData));
  }

  const facets = (working.result.facets ?? []).toSorted((a, b) => (b.priority ?? 0) - (a.priority ?? 0));
  const rangeValues = ({ name, code }: Facet) =>
    sliders
      .filter((slider) => slider.name === name || slider.code === code)
      .flatMap((slider) => {
        const range = rangeIn(query, slider.code);
        return range ? [{ name: range.join(' - '), count: 1 }] : [];
      });
  const single = facets
    .filter((facet) => !isFacetNamed(facet, hiddenFilterItem))
    .filter((facet) => !combined.some(({ targetFilters }) => isFacetNamed(facet, targetFilters)))
    .map((facet) => ({
      name: facet.name ?? '',
      code: facet.code ?? '',
      values: facet.values ?? [],
      selectedValues: [...getSelectedValue(facet), ...rangeValues(facet)],
    }));
  const codes = queryConditionsOf(query).map(([code]) => code);
  const joint = combined
    .filter(({ targetFilters }) => facets.some((facet) => isFacetNamed(facet, targetFilters)))
    .map(({ name, code, targetFilters }) => ({
      name,
      code,
      values: none,
      selectedValues: targetFilters.flatMap((target) =>
        codes.filter((one) => one === target).map(() => ({ name: target, count: 1 })),
      ),
    }));
  const categories = [...single, ...joint];

  /** Whether there have been any categories yet. */
  const filterIsSelected = useRef(false);
  const hasCategories = categories.length > 0;
  useEffect(() => {
    if (hasCategories) filterIsSelected.current = true;
  }, [hasCategories]);

  const isOpen = ({ name, code }: { name: string; code: string }) =>
    selectedFacet !== undefined && (selectedFacet.name === name || (code !== '' && selectedFacet.code === code));

  /** Keeps the open facet open if the new result still has it. */
  const stay = (open: Facet | undefined, { facets = [] }: Result) => {
    if (!open) return undefined;
    const same = facets.find(({ name, code }) => name === open.name || (open.code && code === open.code));
    if (same) return same;
    const item = combined.find(({ name, code }) => name === open.name || code === open.code);
    if (item && facets.some((facet) => isFacetNamed(facet, item.targetFilters))) return open;
    return options.filterItemClickNotReturnBackToFirstItem === false ? undefined : facets[0];
  };

  const tellLoading = (isCalling: boolean) => {
    options.apiCalling?.(isCalling);
    if (getCallApiLoadingFromReRender) setIsLoading(isCalling);
    listener.current?.(isCalling);
  };
  /** Stops the loading state, and ignores the response of a pending preview. */
  const drop = () => {
    if (newest.current) tellLoading(false);
    newest.current = undefined;
  };
  const preview = async (wanted: string) => {
    const request = {};
    newest.current = request;
    tellLoading(true);
    const result = await callAPI({ query: wanted, isFilter: true }).catch(() => undefined);
    if (newest.current !== request) return;
    drop();
    if (!result) return;
    setWorking((old) => workOn(result, old));
    setSelectedFacet((open) => stay(open, result));
  };
  const goTo = (result: Result) => {
    drop();
    setWorking((old) => (old.result === result ? old : workOn(result)));
    setSelectedFacet(undefined);
  };

  const resetTargetFacetData = (wanted: string) => {
    setWorking(({ result, selected, total }) => ({
      result,
      total,
      selected: selected.map((entry, place) => (entry.code === wanted ? (total[place] ?? entry) : entry)),
    }));
    const left = queryConditionsOf(query).filter(([code, value]) => code !== wanted || value === undefined);
    void preview(withConditions(query, left));
  };

  return {
    selectedFacet,
    filterCategoryItemNameList: categories.map((one): FilterCategory => ({ ...one, isSelected: isOpen(one) })),
    subFilterIsSelected:
      selectedFacet !== undefined &&
      (getSelectedValue(selectedFacet).length > 0 ||
        queryConditionsOf(query).some(([code]) => code === selectedFacet.code)),
    filterIsSelected,
    selectedMinMaxRange: working.selected,
    totalMinMaxRange: working.total,
    tempAPIData: working.result,
    isLoading,
    onCategoryBtnClick: ({ name, code }: Pick<FilterCategory, 'name' | 'code'>) => {
      const item: CombinedItem | undefined = combined.find((one) => one.name === name || one.code === code);
      const facet = item
        ? { name: item.name, code: item.code }
        : working.result.facets?.find((one) => one.name === name);
      if (!facet) return;
      setBefore(working.result);
      setSelectedFacet(facet);
    },
    onCategoryItemClick: ({ query: wanted }: Pick<FacetValue, 'query'> | { query: string }) =>
      void preview(queryTextOf(wanted)),
    onSliderChange: (wanted: string, range: Range) => {
      setWorking((old) => ({
        ...old,
        selected: old.selected.map((entry) => (entry.code === wanted ? { ...entry, range } : entry)),
      }));
      const text = `%5B${range[0]}%20TO%20${range[1]}%5D`;
      const conditions = queryConditionsOf(query);
      const isInQuery = conditions.some(([code]) => code === wanted);
      const changed = conditions.map(([code, value]) => [code, code === wanted ? text : value] as const);
      void preview(isInQuery ? withConditions(query, changed) : `${query}:${wanted}:${text}`);
    },
    resetTargetFacetData,
    removeSelectedFacetSelectedItem: () => {
      if (selectedFacet?.code) resetTargetFacetData(selectedFacet.code);
    },
    resetFilterData: () => {
      if (firstTimeApiData && queryTextOf(firstTimeApiData.currentQuery) !== query) goTo(firstTimeApiData);
    },
    lv2goBackToNonSelectedFacet: () => {
      const back = opensOnFacet ? working.result : before;
      if (back) goTo(back);
    },
    onFilterApply: () => {
      setBefore(undefined);
      if (selectedFacet) return setSelectedFacet(undefined);
      if (queryTextOf(apiData.currentQuery) === query) return options.onApplyBtnClick();
      options.saveSliderData(working.selected, working.total);
      return options.onApplyBtnClick(working.result);
    },
    getSelectedValue,
    appliedFilterNum: () => undefined,
    setLoadingListener: (next: (isCalling: boolean) => void) => {
      listener.current = next;
    },
  };
}
