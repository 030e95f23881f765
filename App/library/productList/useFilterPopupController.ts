/*
 * Holds a filter popup's draft: the latest previewed response together with the slider ranges that
 * belong to it. A choice becomes a query, `preview` sends it, and the answer replaces the draft,
 * from which the categories are worked out again on each render. Only the newest request may
 * change the draft; resetting or going back drops a pending one. Applying first closes an open
 * facet, and then hands the ranges and the response to the list. The draft starts over when the
 * list passes in other data.
 */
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
const noItems: readonly never[] = [];

/**
 * State and handlers of a filter popup. Each choice is previewed at once, but changes the list only when it is applied.
 */
export function useFilterPopupController(options: FilterPopupOptions) {
  const { apiData, firstTimeApiData, hiddenFilterItem, callAPI, getCallApiLoadingFromReRender } = options;
  const { setFilterItemToSlider: sliders = noItems, combineFilterItem: combined = noItems } = options;
  const opensOnFacet = options.firstTimeSelected !== false;

  // Given earlier ranges, the new ones are worked out with them in view, so a slider can keep its
  // limits from one preview to the next. Without them, they come from the response alone.
  const createDraft = (result: Result, ranges?: Ranges) => ({
    result,
    ...sliderRangesOf(result, sliders, ranges, options.sliderItemDontUpdateMinMax),
  });
  const [draft, setDraft] = useState(() => {
    const { selectedMinMaxRange: selected, totalMinMaxRange: total } = options;
    // Saved ranges are used only if there is at least one selected entry and the totals are there
    // too.
    return createDraft(apiData, selected?.length && total ? { selected, total } : undefined);
  });
  const [isLoading, setIsLoading] = useState(false);
  const [selectedFacet, setSelectedFacet] = useState(() =>
    opensOnFacet ? apiData.facets?.find((facet) => !isFacetNamed(facet, hiddenFilterItem)) : undefined,
  );
  const query = queryTextOf(draft.result.currentQuery);
  const [previousResult, setPreviousResult] = useState<Result>();
  // An object that stands for the newest request, compared by identity. It is undefined while no
  // preview is pending.
  const newestRequest = useRef<object>(undefined);
  const listener = useRef<(isCalling: boolean) => void>(undefined);

  const [previousData, setPreviousData] = useState(apiData);
  // Setting state during rendering makes React render again at once, before the old draft is
  // shown; storing `apiData` first ends the loop. If the list passes back the very result that was
  // applied, the draft and its ranges stay.
  if (previousData !== apiData) {
    setPreviousData(apiData);
    if (apiData !== draft.result) setDraft(createDraft(apiData));
  }

  // `toSorted` makes a copy, which leaves the response untouched. A facet without a priority
  // counts as 0, and equal ones keep their order.
  const facets = (draft.result.facets ?? []).toSorted((a, b) => (b.priority ?? 0) - (a.priority ?? 0));
  // A slider's choice is read from the query rather than from marked values, so it is turned into
  // one here: a range of 10 to 50 becomes "10 - 50".
  const rangeValues = ({ name, code }: Facet) =>
    sliders
      .filter((slider) => slider.name === name || slider.code === code)
      .flatMap((slider) => {
        const range = rangeIn(query, slider.code);
        return range ? [{ name: range.join(' - '), count: 1 }] : [];
      });
  const singleFacets = facets
    .filter((facet) => !isFacetNamed(facet, hiddenFilterItem))
    .filter((facet) => !combined.some(({ targetFilters }) => isFacetNamed(facet, targetFilters)))
    .map((facet) => ({
      name: facet.name ?? '',
      code: facet.code ?? '',
      values: facet.values ?? [],
      selectedValues: [...getSelectedValue(facet), ...rangeValues(facet)],
    }));
  const codes = queryConditionsOf(query).map(([code]) => code);
  // A joint category appears if the response has at least one of its facets. Its selected values
  // come from the query's codes, so ":organic:true" lists "organic" once.
  const joint = combined
    .filter(({ targetFilters }) => facets.some((facet) => isFacetNamed(facet, targetFilters)))
    .map(({ name, code, targetFilters }) => ({
      name,
      code,
      values: noItems,
      selectedValues: targetFilters.flatMap((target) =>
        codes.filter((one) => one === target).map(() => ({ name: target, count: 1 })),
      ),
    }));
  const categories = [...singleFacets, ...joint];

  /** Whether there have been any categories yet. */
  const filterIsSelected = useRef(false);
  const hasCategories = categories.length > 0;
  useEffect(() => {
    if (hasCategories) filterIsSelected.current = true;
  }, [hasCategories]);

  // A missing code was turned into an empty string above, so empty codes must not count as a
  // match.
  const isOpen = ({ name, code }: { name: string; code: string }) =>
    selectedFacet !== undefined && (selectedFacet.name === name || (code !== '' && selectedFacet.code === code));

  /** Keeps the open facet open if the new result still has it. */
  const findOpenFacet = (selected: Facet | undefined, { facets = [] }: Result) => {
    if (!selected) return undefined;
    const matchingFacet = facets.find(
      ({ name, code }) => name === selected.name || (selected.code && code === selected.code),
    );
    // Returns the facet from the new result, not the old one, so its selected values are up to
    // date.
    if (matchingFacet) return matchingFacet;
    // A joint category is not a facet of the response, so it stays open for as long as one of its
    // target facets is there.
    const item = combined.find(({ name, code }) => name === selected.name || code === selected.code);
    if (item && facets.some((facet) => isFacetNamed(facet, item.targetFilters))) return selected;
    return options.filterItemClickNotReturnBackToFirstItem === false ? undefined : facets[0];
  };

  const reportLoading = (isCalling: boolean) => {
    options.apiCalling?.(isCalling);
    if (getCallApiLoadingFromReRender) setIsLoading(isCalling);
    listener.current?.(isCalling);
  };
  /** Stops the loading state, and ignores the response of a pending preview. */
  const cancelPreview = () => {
    // Reports the end of loading only if a preview was pending, so listeners get no false without
    // a true before it.
    if (newestRequest.current) reportLoading(false);
    newestRequest.current = undefined;
  };
  const preview = async (wantedQuery: string) => {
    const request = {};
    newestRequest.current = request;
    reportLoading(true);
    // A failed request becomes undefined. Loading then ends below as usual, and the draft stays as
    // it was.
    const result = await callAPI({ query: wantedQuery, isFilter: true }).catch(() => undefined);
    // A newer choice, a reset or going back has taken over, and it also takes care of the loading
    // state.
    if (newestRequest.current !== request) return;
    cancelPreview();
    if (!result) return;
    // Reads the draft as it is now, not as it was when the request was sent, so slider moves made
    // in between are taken into account.
    setDraft((previous) => createDraft(result, previous));
    setSelectedFacet((selected) => findOpenFacet(selected, result));
  };
  const goTo = (result: Result) => {
    cancelPreview();
    setDraft((previous) => (previous.result === result ? previous : createDraft(result)));
    setSelectedFacet(undefined);
  };

  const resetTargetFacetData = (facetCode: string) => {
    setDraft(({ result, selected, total }) => ({
      result,
      total,
      selected: selected.map((entry, index) => (entry.code === facetCode ? (total[index] ?? entry) : entry)),
    }));
    // An entry without a value is not a complete condition, so it is kept even if its text equals
    // the code.
    const otherConditions = queryConditionsOf(query).filter(
      ([code, value]) => code !== facetCode || value === undefined,
    );
    void preview(withConditions(query, otherConditions));
  };

  return {
    selectedFacet,
    filterCategoryItemNameList: categories.map((category): FilterCategory => ({
      ...category,
      isSelected: isOpen(category),
    })),
    subFilterIsSelected:
      selectedFacet !== undefined &&
      (getSelectedValue(selectedFacet).length > 0 ||
        queryConditionsOf(query).some(([code]) => code === selectedFacet.code)),
    filterIsSelected,
    selectedMinMaxRange: draft.selected,
    totalMinMaxRange: draft.total,
    tempAPIData: draft.result,
    isLoading,
    onCategoryBtnClick: ({ name, code }: Pick<FilterCategory, 'name' | 'code'>) => {
      // Joint categories are looked up first, as the response has no facet for them. They are
      // opened with just a name and a code.
      const item: CombinedItem | undefined = combined.find((one) => one.name === name || one.code === code);
      const facet = item
        ? { name: item.name, code: item.code }
        : draft.result.facets?.find((facet) => facet.name === name);
      if (!facet) return;
      // Remembers the response from before the facet was opened, for going back without the
      // choices made in it.
      setPreviousResult(draft.result);
      setSelectedFacet(facet);
    },
    onCategoryItemClick: ({ query: categoryQuery }: Pick<FacetValue, 'query'> | { query: string }) =>
      void preview(queryTextOf(categoryQuery)),
    onSliderChange: (facetCode: string, range: Range) => {
      // Moves the slider before the request is answered, so it does not jump back in the meantime.
      setDraft((previous) => ({
        ...previous,
        selected: previous.selected.map((entry) => (entry.code === facetCode ? { ...entry, range } : entry)),
      }));
      // Already percent-encoded: 10 and 50 give "%5B10%20TO%2050%5D", which stands for "[10 TO
      // 50]".
      const text = `%5B${range[0]}%20TO%20${range[1]}%5D`;
      const conditions = queryConditionsOf(query);
      const isInQuery = conditions.some(([code]) => code === facetCode);
      const changed = conditions.map(([code, value]) => [code, code === facetCode ? text : value] as const);
      void preview(isInQuery ? withConditions(query, changed) : `${query}:${facetCode}:${text}`);
    },
    resetTargetFacetData,
    removeSelectedFacetSelectedItem: () => {
      if (selectedFacet?.code) resetTargetFacetData(selectedFacet.code);
    },
    resetFilterData: () => {
      if (firstTimeApiData && queryTextOf(firstTimeApiData.currentQuery) !== query) goTo(firstTimeApiData);
    },
    lv2goBackToNonSelectedFacet: () => {
      // A popup that opens on a facet keeps its choices when going back, so this only closes the
      // facet and drops a pending preview. Otherwise the choices made in the facet are undone.
      const resultBehind = opensOnFacet ? draft.result : previousResult;
      if (resultBehind) goTo(resultBehind);
    },
    onFilterApply: () => {
      setPreviousResult(undefined);
      // From within a facet, the first press returns to the list of categories and keeps the
      // draft. A second press applies it.
      if (selectedFacet) return setSelectedFacet(undefined);
      if (queryTextOf(apiData.currentQuery) === query) return options.onApplyBtnClick();
      options.saveSliderData(draft.selected, draft.total);
      return options.onApplyBtnClick(draft.result);
    },
    getSelectedValue,
    appliedFilterNum: () => undefined,
    setLoadingListener: (next: (isCalling: boolean) => void) => {
      listener.current = next;
    },
  };
}
