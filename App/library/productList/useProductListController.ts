/*
 * Turns the results that `useResults` loads into what a product list screen needs: rows, list
 * props, popup and slider state, and handlers for paging, sorting and filtering. Handlers pass a
 * change on to `useResults`, which starts another load; its results come back in a later render
 * and are laid out in rows. An effect then tells the screen's callbacks about them whenever
 * `items` changes. The identity of the `load` object links these steps, as it tells a new search
 * from a further page of the same one.
 */
import type { FlashListRef } from '@shopify/flash-list';
import { useEffect, useEffectEvent, useMemo, useRef, useState } from 'react';
import { useWindowDimensions } from 'react-native';
import type { FacetValue, ProductSearchResult } from '@/services/product/records';
import { ProductSourceType, type ManualLoadingStatus } from './enums';
import { getFlatListData, getProductWidth, productsOf } from './layout';
import { addEmptyItem, type Row } from './rows';
import { appliedValues, queryTextOf } from './search';
import type { RangeEntry } from './slider';
import type { ControllerProps } from './types';
import { hasSlidingBar, useFilterBar } from './useFilterBar';
import { useResults, type Results } from './useResults';

/** Counts how often a value has changed. */
function useVersion(value: unknown) {
  const [previous, setPrevious] = useState({ value, version: 1 });
  // Setting state while rendering makes React render again at once with the same props. The values
  // then match, so this does not loop. Comparison is by identity: an element created anew by the
  // parent counts as a change.
  if (previous.value !== value) setPrevious({ value, version: previous.version + 1 });
  return previous.version;
}

/** Loads the products of a list, keeps its sort and filters, and lays it out in rows. */
export function useProductListController(props: ControllerProps) {
  const { source, setFilterSortView: view } = props;
  const list = useResults(props);
  const { load, items, results, first, apiData, isMulti, isSearch, isDone, isFinished, hasFailed, loadMore } = list;
  // The prop gives the starting value alone; later changes come through `manualSetLoadingStatus`.
  const [manual, setManual] = useState<ManualLoadingStatus | null>(props.manualLoadingStatus ?? null);
  const [popups, setPopups] = useState({ filter: false, sort: false });
  const [ranges, setRanges] = useState<{ selected: readonly RangeEntry[]; total: readonly RangeEntry[] }>();

  const selectedFilterValue =
    view && apiData && first ? appliedValues(apiData, first, view, props.handleAppliedFilterOption) : [];

  const flatListRef = useRef<FlashListRef<Row>>(null);
  const [reportedLoads] = useState(() => new WeakSet<typeof load>());
  // As an effect event it reads the latest props without running again when a callback changes.
  // `isNew` must be read before the load is added to the set. `isStart` also excludes loads that
  // carry a `first` answer, such as those of a sort, a filter or appended products.
  const reportResults = useEffectEvent((all: Results) => {
    const result = all.at(-1);
    const isNew = !reportedLoads.has(load);
    const isStart = isNew && !load.first;
    reportedLoads.add(load);
    props.onProductsChange?.(isMulti ? [] : productsOf(all));
    // Ready results are skipped on their first report: a filter answer, for instance, was already
    // reported by `callAPI`. Of a paged search just the newest page is passed on, so page 0 is not
    // repeated when page 1 arrives.
    if (!load.loadedResults || !isNew)
      for (const answer of isMulti ? all : all.slice(-1)) props.getNowAPIData?.(answer, false, Boolean(load.isSort));
    if (isSearch && result) {
      props.getTotalProductLength?.(result.pagination?.totalResults);
      if (isStart) props.getFirstTimeAPIData?.(result);
      view?.getSelectedFilterValues?.(selectedFilterValue);
    }
    // A new search starts at the top, while a further page must leave the scroll position alone.
    if (isNew && isSearch && !props.isDisableUpdateScroll)
      flatListRef.current?.scrollToOffset({ offset: 0, animated: true });

    // In background mode later pages and searches are reported too, not just the start.
    if (!(isStart || props.backgroundMode) || source.type === ProductSourceType.multiSectionProductArrayData) return;
    if (isMulti) props.onProductInitSuccess?.(all.length > 0 ? all : null);
    else props.onProductInitSuccess?.((isSearch ? result : result?.products) ?? null);
  });
  useEffect(() => {
    if (items) reportResults(items);
  }, [items]);

  const contentHeaderVersion = useVersion(props.contentHeader);
  const filterVersion = useVersion(view);
  const addCustomComponentVersion = useVersion(props.addCustomComponent);

  // Each change of a header adds an empty row at the end, until the next page has loaded.
  const changes = contentHeaderVersion + addCustomComponentVersion + useVersion(props.header);
  // The three versions start at 1, so `changes` starts at 3. One new header makes it 4 while
  // `built.changes` is still 3, and the loop below adds one row. The next `items` store 4 here,
  // and the extra row is gone.
  const [built, setBuilt] = useState({ items, changes });
  if (built.items !== items) setBuilt({ items, changes });

  // An empty last page ends the list, unless `manualSetIsPaginationFinish` has set an explicit
  // true or false, which takes precedence.
  const hasEnded = apiData && !apiData.products?.length ? true : null;
  const { rows, firstProductIndex } = getFlatListData(results, props, {
    isDone,
    isMulti,
    manual,
    isFinished: isFinished ?? hasEnded,
    last: apiData,
    hasFailed,
  });
  if (items?.length) for (let count = built.changes; count < changes; count += 1) addEmptyItem(rows);

  const { width } = useWindowDimensions();
  const { filterBarAnimation, animationFilterSortBar } = useFilterBar(view);
  const { flatListPadding: padding, onScroll } = props;
  // Screens count the list's own header as row 0, but FlashList does not count it.
  const sticky = props.stickyHeaderIndices?.join();
  // The joined text keeps the array stable when a screen passes an equal but new one. `[0, 3]`
  // becomes `'0,3'`: row 0 is dropped and 3 turns into 2.
  const stickyHeaderIndices = useMemo(
    () => sticky?.split(',').flatMap((row) => (Number(row) ? Number(row) - 1 : [])),
    [sticky],
  );
  const listPadding = padding?.onlyApplyInProduct ? undefined : padding?.padding;

  const proceed = (isForced: boolean) => {
    // A short list is always at its end, so a failing page would be requested over and over.
    if (!isForced && (props.onEndNextPage === false || list.hasFailed)) return;
    // The screen hears of the end even if the list is finished and nothing more is requested.
    props.onEndReached?.(apiData?.pagination?.currentPage ?? null);
    if (!isFinished) loadMore();
  };
  const setPopup = (popup: Partial<typeof popups>) => {
    if (apiData) setPopups((shown) => ({ ...shown, ...popup }));
  };

  return {
    flatListData: rows,
    flatListRef,
    flatProps: {
      horizontal: Boolean(props.itemDisplayType?.horizontal),
      contentContainerStyle: {
        paddingTop: props.additionalTopPadding,
        paddingBottom: props.additionalBottomPadding,
        paddingLeft: listPadding,
        paddingRight: listPadding,
      },
      stickyHeaderIndices,
      ...props.otherProps,
      ...((onScroll || hasSlidingBar(view)) && {
        // Spread after `otherProps`, so it replaces an `onScroll` given there.
        onScroll: (event: Parameters<NonNullable<typeof onScroll>>[0]) => {
          animationFilterSortBar(event.nativeEvent.contentOffset.y);
          onScroll?.(event);
        },
      }),
    },
    apiData,
    firstTimeAPIData: first,
    dataInitSuccess: isDone,
    hasFailed,
    retry: loadMore,
    currentQueryText: queryTextOf(apiData?.currentQuery),
    apiDataProductLength: isMulti ? 0 : results.reduce((sum, { products = [] }) => sum + products.length, 0),
    firstProductIndex,
    selectedFilterValue,
    productWidth: getProductWidth(props, props.listWidth || width),
    filterBarAnimation,
    animationFilterSortBar,
    onEndReached: () => proceed(false),
    focusCallOnEndReach: () => proceed(true),
    callAPI: list.callAPI,
    // The index refers to the `sorts` of the latest answer. An unknown index, or the sort already
    // in use, changes nothing.
    onSortApplyBtnClick: (index: number) => {
      const { code, selected } = apiData?.sorts?.[index] ?? {};
      if (view && code && !selected) list.sortBy(code);
    },
    onCallValueQuery: ({ query }: Pick<FacetValue, 'query'> | { query: string }) => list.searchAnew(queryTextOf(query)),
    onFilterBtnClick: (filter: boolean) => setPopup({ filter }),
    onSortBtnClick: (sort: boolean) => setPopup({ sort }),
    filterPopupShow: popups.filter,
    sortPopupShow: popups.sort,
    // Expects an answer already fetched through `callAPI`, and shows it without another request.
    onFilterApplyBtnClick: (result?: ProductSearchResult) =>
      result ? list.showResult(result) : setPopup({ filter: false }),
    saveSliderData: (selected: readonly RangeEntry[], total: readonly RangeEntry[]) => setRanges({ selected, total }),
    selectedMinMaxRange: ranges?.selected ?? null,
    totalMinMaxRange: ranges?.total ?? null,
    onResetData: () => first && list.showResult(first),
    reInit: list.reInit,
    manualSetIsPaginationFinish: list.setIsFinished,
    manualSetLoadingStatus: setManual,
    isDisableVerticalScrollIndicator: !props.isDisableVerticalScrollIndicator,
    isDisableHorizontalScrollIndicator: !props.isDisableHorizontalScrollIndicator,
    contentHeaderVersion,
    filterVersion,
    addCustomComponentVersion,
  };
}
