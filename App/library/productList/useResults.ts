/*
 * Loads the results of a product list and keeps the state that decides which results those are.
 * That state is one `Load`, stored with the key of the source it came from. A changed source is
 * noticed while rendering, and the sort, filter and restart functions replace the `Load` directly.
 * `usePagedList` has the `Load` as its key, gets pages from ready results or `loadPage`, and
 * returns them as `items`. The values for the caller are derived from these at each render.
 */
import { useEffect, useState } from 'react';
import { usePagedList, type Page } from '@/components/kit/usePagedList';
import type { ProductSearchResult } from '@/services/product/records';
import { APIResultType, ProductSourceType } from './enums';
import { isMultiSection, queriesOf, queryTextOf, searchParams, withFirstSort, withSort } from './search';
import type { CallAPI, ControllerProps, Products, SearchRequest } from './types';

type Result = ProductSearchResult;
export type Results = readonly Result[];
interface Next {
  page: number;
  query: string;
}

/**
 * One search. A new source, sort or filter creates another `Load`, so that late responses for the old one are ignored.
 */
interface Load {
  queries?: readonly string[];
  /** Results that have already loaded, so that nothing is requested. */
  loadedResults?: Results;
  sort: string;
  isSort?: boolean;
  /** The source's first answer, once it is known. */
  first?: Result;
  /** The previous results, shown until the first page has loaded. */
  previousResults: Results;
}

/** A page, and the parameters to request the next one. */
function pageOf(result: Result, requestedQuery = ''): Page<Result, Next> {
  // Pages count from 0: of 3 pages, page 1 has a successor (2 < 3) and page 2 has none. Without
  // `totalPages`, paging goes on until a page has no products; without `currentPage` it stops at
  // once.
  const { currentPage, totalPages = Infinity } = result.pagination ?? {};
  const hasNext = currentPage !== undefined && currentPage + 1 < totalPages && Boolean(result.products?.length);
  // A result shown through `showResult` has no requested query, so its further pages depend on
  // `currentQuery`.
  const query = queryTextOf(result.currentQuery) || requestedQuery;
  return { items: [result], next: hasNext ? { page: currentPage + 1, query } : undefined };
}

/**
 * Undefined for sources that are searched, and for given sources without data. `createLoad` turns
 * the latter into an empty list, so nothing is requested.
 */
function initialResults({ source }: ControllerProps): Results | undefined {
  if (source.type === ProductSourceType.rawProductArrayData) return source.data && [{ products: source.data }];
  if (source.type === ProductSourceType.rawAPIData) return source.data && [source.data];
  if (source.type === ProductSourceType.multiSectionProductArrayData)
    return source.data?.data?.map((products) => ({ products }));
}

/** A product list's results, page by page, with functions to change the search. */
export function useResults(props: ControllerProps) {
  const { source, requestClient, apiPath, addOnApiParam } = props;
  const isMulti = isMultiSection(source);
  const isBare = props.apiResultType === APIResultType.productArray;
  const isSearch = !isMulti && !isBare && source.type !== ProductSourceType.rawProductArrayData;

  // Leaves `first` unset, which marks the start of a source: `loadPage` then adds the sort to the
  // query, and the controller reports an initial load.
  const createLoad = (sort: string, previousResults: Results = []): Load => {
    const queries = queriesOf(source);
    return { queries, loadedResults: queries ? undefined : (initialResults(props) ?? []), sort, previousResults };
  };
  // A new array with the same codes, created at each render, is the same source.
  const loadKey = [source.type, queriesOf(source)?.join('\n') ?? source.data, addOnApiParam, apiPath];
  const [{ load, loadedKey }, setLoad] = useState(() => ({
    load: createLoad(props.defaultSortValue ?? ''),
    loadedKey: loadKey,
  }));
  // Stores the key of the current render, so that the comparison below finds no difference next
  // time and does not start yet another load.
  const startLoad = (next: Load) => setLoad({ load: next, loadedKey: loadKey });

  // Null leaves the end of the list to the results. A value set here outlives a change of load;
  // `reInit` clears it.
  const [isFinished, setIsFinished] = useState<boolean | null>(null);

  const fetchResults = async (request: SearchRequest): Promise<Result> => {
    if (!requestClient || !apiPath) throw new Error('A product list needs a client and a path to search');
    const sendRequest = () => requestClient.get(apiPath, { params: searchParams(request, load.sort, props) });
    const answer = await (props.network?.(sendRequest) ?? sendRequest());
    const fixed = props.onApiReturnFix ? props.onApiReturnFix(answer) : answer;
    return isBare ? { products: fixed as Products } : (fixed as Result);
  };
  // Leaves the load alone, so the list stays as it is until the caller passes the result to
  // `showResult`. A failure rejects, and nothing is reported.
  const callAPI: CallAPI = async (request) => {
    const result = await fetchResults(request);
    props.getNowAPIData?.(result, Boolean(request.isFilter), Boolean(request.isSort));
    return result;
  };

  const { loadedResults } = load;
  const loadPage = async (next?: Next): Promise<Page<Result, Next> | undefined> => {
    const { queries = [], sort, isSort, first } = load;
    if (isMulti) {
      // One failure must not discard the other answers. If the first of two sections fails, the
      // result is `[{}, answer]`, still in the order of the queries; if both fail, undefined marks
      // the load as failed.
      const answers = await Promise.allSettled(queries.map((query) => fetchResults({ query })));
      const results = answers.map((answer) => (answer.status === 'fulfilled' ? answer.value : undefined));
      if (props.multiSectionOneFailDontDisplay && results.includes(undefined)) return { items: [] };
      return results.some(Boolean) ? { items: results.map((result) => result ?? {}) } : undefined;
    }
    const [start = ''] = queries;
    // A load with a `first` answer comes from a sort or filter, so its query is used as it stands.
    // Otherwise the sort is inserted: `::category:03010000` with `bestSeller` becomes
    // `:bestSeller:category:03010000`.
    const query = next?.query ?? (first ? start : withFirstSort(start, sort, source));
    return pageOf(await fetchResults({ query, page: next?.page, isSort }), query);
  };
  const { items, state, refresh, loadMore } = usePagedList<Result, Next>({
    key: load,
    isPublic: true,
    load: (next, resolve) => {
      // A ready search result still passes through `pageOf`, so that its further pages can be
      // requested.
      if (loadedResults && !next)
        resolve(isSearch && loadedResults[0] ? pageOf(loadedResults[0]) : { items: loadedResults });
      // Without a client the list waits for one.
      else if (requestClient && apiPath) void loadPage(next).then(resolve, () => resolve());
    },
  });
  useEffect(refresh, [refresh]);

  // Previous results fill in only while loading; after a failure the products of the old search
  // must not remain.
  const results = items ?? loadedResults ?? (state === 'loading' ? load.previousResults : []);
  const isDone = Boolean(items ?? loadedResults) || state !== 'loading';
  const apiData = isSearch ? results.at(-1) : undefined;
  const first = load.first ?? (isSearch ? results[0] : undefined);

  const keptResults = props.loadingComponent?.dataUpdateReLoading || source.type !== loadedKey[0] ? [] : results;
  // Runs while rendering, so React starts again with the new load before the old one's output is
  // committed.
  if (loadKey.some((part, index) => part !== loadedKey[index])) {
    const isMore =
      source.sourceUpdateConcat && source.type === ProductSourceType.rawProductArrayData && isDone && !isFinished;
    const products = isMore ? [...(results[0]?.products ?? []), ...(source.data ?? [])] : [];
    // The empty `first` keeps appended products from counting as a new start of the source.
    startLoad(
      isMore
        ? { ...load, loadedResults: [{ products }], first: {}, previousResults: [] }
        : createLoad(load.sort, keptResults),
    );
  }

  const searchAnew = (query: string, changes: Partial<Load> = {}) =>
    startLoad({ queries: [query], sort: load.sort, first, previousResults: keptResults, ...changes });
  const showResult = (result: Result) =>
    startLoad({ loadedResults: [result], sort: load.sort, first, previousResults: [] });
  return {
    load,
    items,
    results,
    first,
    apiData,
    isMulti,
    isSearch,
    isDone,
    isFinished,
    setIsFinished,
    hasFailed: state === 'failed',
    loadMore,
    callAPI,
    searchAnew,
    showResult,
    // Starts from the latest answer's query, so applied filters survive a change of sort.
    sortBy: (code: string) =>
      searchAnew(withSort(queryTextOf(apiData?.currentQuery), code), { sort: code, isSort: true }),
    reInit: () => {
      setIsFinished(null);
      startLoad(createLoad(load.sort, keptResults));
    },
  };
}
