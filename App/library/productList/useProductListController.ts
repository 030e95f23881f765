import type { FlashListRef } from '@shopify/flash-list';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useWindowDimensions } from 'react-native';
import { usePagedList, type Page } from '@/components/kit/usePagedList';
import type { FacetValue, ProductSearchResult } from '@/services/product/records';
import { APIResultType, ProductSourceType, type ManualLoadingStatus } from './enums';
import { getFlatListData, getProductWidth } from './layout';
import { addEmptyItem, type Row } from './rows';
import { appliedValues, isMultiSection, queriesOf, queryTextOf, searchParams, withFirstSort, withSort } from './search';
import type { RangeEntry } from './slider';
import type { CallAPI, ControllerProps, Products, SearchRequest } from './types';
import { isBarSliding, useFilterBar } from './useFilterBar';

type Result = ProductSearchResult;
type Results = readonly Result[];
interface Next {
  page: number;
  query: string;
}

/** What the list shows: a new source, order or filter begins another one, so that an answer for the old one is dropped. */
interface Load {
  queries?: readonly string[];
  /** Is here already, and need not be asked for. */
  given?: Results;
  sort: string;
  isSort?: boolean;
  /** The source's first answer, once it is known. */
  first?: Result;
  /** Stays in sight until the first page is here. */
  before: Results;
}

/** A page, and what the one after it is asked for with. */
function pageOf(result: Result, asked = ''): Page<Result, Next> {
  const { currentPage, totalPages = Infinity } = result.pagination ?? {};
  const hasNext = currentPage !== undefined && currentPage + 1 < totalPages && Boolean(result.products?.length);
  const query = queryTextOf(result.currentQuery) || asked;
  return { items: [result], next: hasNext ? { page: currentPage + 1, query } : undefined };
}

function givenBy({ source }: ControllerProps): Results | undefined {
  if (source.type === ProductSourceType.rawProductArrayData) return source.data && [{ products: source.data }];
  if (source.type === ProductSourceType.rawAPIData) return source.data && [source.data];
  if (source.type === ProductSourceType.multiSectionProductArrayData)
    return source.data?.data?.map((products) => ({ products }));
  return undefined;
}

/** Counts how often a value has been another one. */
function useVersion(value: unknown) {
  const [seen, setSeen] = useState({ value, version: 1 });
  if (seen.value !== value) setSeen({ value, version: seen.version + 1 });
  return seen.version;
}

/** Gets the products of a list, keeps its order and filters, and lays it out in rows. */
export function useProductListController(props: ControllerProps) {
  const { source, requestClient, apiPath, addOnApiParam, setFilterSortView: view, backgroundMode } = props;
  const isMulti = isMultiSection(source);
  const isBare = props.apiResultType === APIResultType.productArray;
  const isSearch = !isMulti && !isBare && source.type !== ProductSourceType.rawProductArrayData;

  const begin = (sort: string, before: Results = []): Load => {
    const queries = queriesOf(source);
    return { queries, given: queries ? undefined : (givenBy(props) ?? []), sort, before };
  };
  // Codes that a screen lists anew at each drawing are the same source.
  const wanted = [source.type, queriesOf(source)?.join('\n') ?? source.data, addOnApiParam, apiPath];
  const [{ load, loaded }, setLoad] = useState(() => ({ load: begin(props.defaultSortValue ?? ''), loaded: wanted }));
  const show = (next: Load) => setLoad({ load: next, loaded: wanted });

  const [isFinished, setIsFinished] = useState<boolean | null>(null);
  const [manual, setManual] = useState<ManualLoadingStatus | null>(props.manualLoadingStatus ?? null);
  const [popups, setPopups] = useState({ filter: false, sort: false });
  const [ranges, setRanges] = useState<{ selected: RangeEntry[]; total: RangeEntry[] }>();

  const send = async (request: SearchRequest): Promise<Result> => {
    if (!requestClient || !apiPath) throw new Error('A product list needs a client and a path to search');
    const ask = () => requestClient.get(apiPath, { params: searchParams(request, load.sort, props) });
    const answer = await (props.network?.(ask) ?? ask());
    const fixed = props.onApiReturnFix ? props.onApiReturnFix(answer) : answer;
    return isBare ? { products: fixed as Products } : (fixed as Result);
  };
  const callAPI: CallAPI = async (request) => {
    const result = await send(request);
    props.getNowAPIData?.(result, Boolean(request.isFilter), Boolean(request.isSort));
    return result;
  };

  const { given } = load;
  const ask = async (next?: Next): Promise<Page<Result, Next> | undefined> => {
    const { queries = [], sort, isSort, first } = load;
    if (isMulti) {
      const answers = await Promise.allSettled(queries.map((query) => send({ query })));
      const results = answers.map((answer) => (answer.status === 'fulfilled' ? answer.value : undefined));
      if (props.multiSectionOneFailDontDisplay && results.includes(undefined)) return { items: [] };
      return results.some(Boolean) ? { items: results.map((result) => result ?? {}) } : undefined;
    }
    const [start = ''] = queries;
    const query = next?.query ?? (first ? start : withFirstSort(start, sort, source));
    return pageOf(await send({ query, page: next?.page, isSort }), query);
  };
  const { items, state, refresh, loadMore } = usePagedList<Result, Next>({
    key: load,
    isPublic: true,
    load: (next, end) => {
      if (given && !next) end(isSearch && given[0] ? pageOf(given[0]) : { items: given });
      // Without a client the list waits for one.
      else if (requestClient && apiPath) void ask(next).then(end, () => end());
    },
  });
  useEffect(refresh, [refresh]);

  const results = items ?? given ?? (state === 'loading' ? load.before : []);
  const isDone = Boolean(items ?? given) || state !== 'loading';
  const apiData = isSearch ? results.at(-1) : undefined;
  const first = load.first ?? (isSearch ? results[0] : undefined);
  const selectedFilterValue =
    view && apiData && first ? appliedValues(apiData, first, view, props.handleAppliedFilterOption) : [];

  const old = props.loadingComponent?.dataUpdateReLoading || source.type !== loaded[0] ? [] : results;
  if (wanted.some((part, index) => part !== loaded[index])) {
    const isMore =
      source.sourceUpdateConcat && source.type === ProductSourceType.rawProductArrayData && isDone && !isFinished;
    const products = isMore ? [...(results[0]?.products ?? []), ...(source.data ?? [])] : [];
    show(isMore ? { ...load, given: [{ products }], first: {}, before: [] } : begin(load.sort, old));
  }

  const flatListRef = useRef<FlashListRef<Row>>(null);
  const [told] = useState(() => new WeakSet<Load>());
  const tell = useEffectEvent((all: Results) => {
    const result = all.at(-1);
    const isNew = !told.has(load);
    const isStart = isNew && !load.first;
    told.add(load);
    if (!given || !isNew)
      for (const answer of isMulti ? all : all.slice(-1)) props.getNowAPIData?.(answer, false, Boolean(load.isSort));
    if (isSearch && result) {
      props.getTotalProductLength?.(result.pagination?.totalResults);
      if (isStart) props.getFirstTimeAPIData?.(result);
      view?.getSelectedFilterValues?.(selectedFilterValue);
    }
    if (isNew && isSearch && !props.isDisableUpdateScroll)
      flatListRef.current?.scrollToOffset({ offset: 0, animated: true });

    if (!(isStart || backgroundMode) || source.type === ProductSourceType.multiSectionProductArrayData) return;
    if (isMulti) props.onProductInitSuccess?.(all.length > 0 ? all : null);
    else props.onProductInitSuccess?.((isSearch ? result : result?.products) ?? null);
  });
  useEffect(() => {
    if (items) tell(items);
  }, [items]);

  const contentHeaderVersion = useVersion(props.contentHeader);
  const filterVersion = useVersion(view);
  const addCustomComponentVersion = useVersion(props.addCustomComponent);

  // A header that has changed moves the end of the list, until the next page is laid out.
  const changes = contentHeaderVersion + addCustomComponentVersion + useVersion(props.header);
  const [built, setBuilt] = useState({ items, changes });
  if (built.items !== items) setBuilt({ items, changes });

  const hasEnded = apiData && !apiData.products?.length ? true : null;
  const { rows, firstProductIndex } = getFlatListData(results, props, {
    isDone,
    isMulti,
    manual,
    isFinished: isFinished ?? hasEnded,
    last: apiData,
    hasFailed: state === 'failed',
  });
  if (items?.length) for (let count = built.changes; count < changes; count += 1) addEmptyItem(rows);

  const { width } = useWindowDimensions();
  const { filterBarAnimation, animationFilterSortBar } = useFilterBar(view);
  const { flatListPadding: padding, onScroll } = props;
  const sides = padding?.onlyApplyInProduct ? undefined : padding?.padding;

  const searchAnew = (query: string, more: Partial<Load> = {}) =>
    show({ queries: [query], sort: load.sort, first, before: old, ...more });
  const showResult = (result: Result) => show({ given: [result], sort: load.sort, first, before: [] });
  const goOn = (isForced: boolean) => {
    if (!isForced && props.onEndNextPage === false) return;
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
        paddingLeft: sides,
        paddingRight: sides,
      },
      stickyHeaderIndices: props.stickyHeaderIndices,
      ...props.otherProps,
      ...((onScroll || isBarSliding(view)) && {
        onScroll: (event: Parameters<NonNullable<typeof onScroll>>[0]) => {
          animationFilterSortBar(event.nativeEvent.contentOffset.y);
          onScroll?.(event);
        },
      }),
    },
    apiData,
    firstTimeAPIData: first,
    dataInitSuccess: isDone,
    hasFailed: state === 'failed',
    retry: loadMore,
    currentQueryText: queryTextOf(apiData?.currentQuery),
    apiDataProductLength: isMulti ? 0 : results.reduce((sum, { products = [] }) => sum + products.length, 0),
    firstProductIndex,
    selectedFilterValue,
    productWidth: getProductWidth(props, props.listWidth || width),
    filterBarAnimation,
    animationFilterSortBar,
    onEndReached: () => goOn(false),
    focusCallOnEndReach: () => goOn(true),
    callAPI,
    onSortApplyBtnClick: (index: number) => {
      const { code, selected } = apiData?.sorts?.[index] ?? {};
      if (view && code && !selected)
        searchAnew(withSort(queryTextOf(apiData?.currentQuery), code), { sort: code, isSort: true });
    },
    onCallValueQuery: ({ query }: Pick<FacetValue, 'query'> | { query: string }) => searchAnew(queryTextOf(query)),
    onFilterBtnClick: (filter: boolean) => setPopup({ filter }),
    onSortBtnClick: (sort: boolean) => setPopup({ sort }),
    filterPopupShow: popups.filter,
    sortPopupShow: popups.sort,
    onFilterApplyBtnClick: (result?: Result) => (result ? showResult(result) : setPopup({ filter: false })),
    saveSliderData: (selected: RangeEntry[], total: RangeEntry[]) => setRanges({ selected, total }),
    selectedMinMaxRange: ranges?.selected ?? null,
    totalMinMaxRange: ranges?.total ?? null,
    onResetData: () => first && showResult(first),
    reInit: () => {
      setIsFinished(null);
      show(begin(load.sort, old));
    },
    manualSetIsPaginationFinish: setIsFinished,
    manualSetLoadingStatus: setManual,
    isDisableVerticalScrollIndicator: !props.isDisableVerticalScrollIndicator,
    isDisableHorizontalScrollIndicator: !props.isDisableHorizontalScrollIndicator,
    contentHeaderVersion,
    filterVersion,
    addCustomComponentVersion,
  };
}
