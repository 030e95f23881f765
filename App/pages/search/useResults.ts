import { StackActions, useNavigation } from '@react-navigation/native';
import { useCallback, useEffect, useRef, useState } from 'react';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { AppTrace } from '@/analytics/telemetry/AppTrace';
import { UxcamEvents } from '@/analytics/uxcam/UxcamEvents';
import { useDestination } from '@/components/listing/useDestination';
import type { WantedSearch } from '@/navigation/params';
import type { FacetValue, ProductSearchResult } from '@/services/product/records';
import type { BrandRecord } from '@/services/product/searchRecords';
import AppStore from '@/store/AppStore';
import ItemFilterActions from '@/store/filters/slice';
import type { GoodsListRequest } from '@/store/product/slice';
import SearchActions from '@/store/search/slice';
import { numbered } from '@/utils/newest';
import { sortOf } from '@/utils/listing/sortOf';
import { SortType } from '@/utils/listing/SortType';
import { checkHasMore } from '@/utils/paging';
import { redirectTarget } from './redirectTarget';
import { searchQuery } from './searchQuery';

interface Found {
  /** All pages so far, as one answer. */
  response?: ProductSearchResult;
  /** The answer before anything was ticked. */
  orgResponse?: ProductSearchResult;
  hasFailed?: boolean;
  sort: string;
  /** The list that is on its way to take the place of this one, with the query that ticks something, if any. */
  next?: { sort: string; query?: string };
  hasLoadMoreFailed?: boolean;
  brands?: readonly BrandRecord[];
}

const TRACE = 'search_result_page_normal';
const HASHTAG = 'zuduHashTagKeywords';

const totalOf = (response?: ProductSearchResult) => response?.pagination?.totalResults ?? 0;
const hasBrandBanner = () => Boolean(AppStore.getState().base.buConfig?.SEARCH?.ENABLE_BRAND_DIRECT_BANNER);

function report(words: string, isInStore: boolean, { products = [] }: ProductSearchResult) {
  FAEventLogger.sendViewSearchReesultEventLog({}, words);
  const { item_list_id, item_list_name } = FAEventLogger.getGeneralItemListData('searchResultPage', {
    searchTerm: words,
  });
  FAEventLogger.sendGeneralViewItemListEventLog({ item_list_id, item_list_name, products });
  if (isInStore && products.length === 0) UxcamEvents.searchFNKFNoResultEvent(words);
}

interface Options extends WantedSearch {
  words: string;
  /** The search stays in this flagship store. */
  isInStore: boolean;
  storeCode?: string;
}

/**
 * What the shop finds for some words. Every further page, sort and filter goes on with the query of the answer on screen,
 * and only the newest request counts.
 */
export function useResults({ words, query, categoryCode, keepsSpelling, isInStore, storeCode }: Options) {
  const [found, setFound] = useState<Found>({ sort: SortType.Most_relevant });
  const [requests] = useState(() => numbered<'list'>());
  /** The answer whose next page is on its way. */
  const continued = useRef<ProductSearchResult>(undefined);
  const navigation = useNavigation();
  const change = useCallback((next: Partial<Found>) => setFound((old) => ({ ...old, ...next })), []);

  const initialQuery = query ?? searchQuery(words, isInStore ? storeCode : undefined);
  const ask = (
    sort: string,
    more: GoodsListRequest,
    onFound: (response: ProductSearchResult) => void,
    onFailed?: () => void,
  ) =>
    AppStore.dispatch(
      SearchActions.searchGoodsList(
        {
          keyword: initialQuery,
          categoryArr: categoryCode ? [categoryCode] : [],
          cameFrom: 'search',
          sortType: sort,
          sort,
          useDefaultSearch: false,
          ignoreSort: false,
          ignoreSpellCheck: keepsSpelling,
          // A banner names the brands instead. Within a category they lead nowhere.
          brandRedirect: !hasBrandBanner() && query === undefined && !categoryCode,
          ...more,
        },
        (_, response) => onFound(response),
        onFailed,
      ),
    );

  /** Puts a list in the place of the one on screen. */
  const show = (response: ProductSearchResult, more: Partial<Found>) => {
    change({ response, next: undefined, hasLoadMoreFailed: false, ...more });
    report(words, isInStore, response);
  };

  /** Their pages would lead out of a store. */
  const findBrands = ({ suggestions }: ProductSearchResult) => {
    if (isInStore || !hasBrandBanner()) return;
    const payload = { name: suggestions?.[0] ?? words.trim(), fuzzy: true };
    const onSuccess = (brands: readonly BrandRecord[] = []) => change({ brands });
    AppStore.dispatch(SearchActions.getBrandDirectDetails({ payload, onSuccess }));
  };

  const search = () => {
    const isNewest = requests.begin('list');
    AppTrace.startTrace(TRACE);
    AppStore.dispatch(SearchActions.resetProductDataList());
    AppStore.dispatch(ItemFilterActions.setTotalCheckedCount());
    if (isInStore) UxcamEvents.searchFNKFEvent(words);
    else UxcamEvents.searchEvent({ text: words });
    change({ hasFailed: false });
    const onFound = (response: ProductSearchResult) => {
      AppTrace.stopTrace(TRACE);
      if (!isNewest()) return;
      if (response.keywordRedirectUrl) {
        AppStore.dispatch(SearchActions.resetKeywordRedirectUrl());
        const { name, params } = redirectTarget(response.keywordRedirectUrl);
        navigation.dispatch(StackActions.replace(name, params));
        return;
      }
      show(response, { orgResponse: response });
      findBrands(response);
    };
    const onFailed = () => {
      AppTrace.stopTrace(TRACE);
      if (isNewest()) change({ hasFailed: true });
    };
    ask(SortType.Most_relevant, { currentPage: 0, refresh: true }, onFound, onFailed);
  };

  const { response, orgResponse, sort } = found;
  const current = response?.currentQuery?.query?.value;
  /** The answer's own query holds the words, the category and what is ticked. A whole hashtag goes by its name. */
  const isByName = current?.includes(HASHTAG) && !response?.isFilter;
  const goOn: GoodsListRequest = current && !isByName ? { query: current } : {};

  /** Words that were searched within a category find more without it, which the filter then offers as well. */
  const isWhole = (answer: ProductSearchResult) => !answer.isFilter || totalOf(answer) > totalOf(orgResponse);
  const showRenewed = (answer: ProductSearchResult, more: Partial<Found>) =>
    show(answer, { orgResponse: isWhole(answer) ? answer : orgResponse, ...more });

  /** Asks for the list in another order, or with something else ticked. */
  const renew = (next: NonNullable<Found['next']>) => {
    const isNewest = requests.begin('list');
    change({ next, hasLoadMoreFailed: false });
    const isFilter = next.query !== undefined || response?.isFilter;
    const onFound = (answer: ProductSearchResult) =>
      isNewest() && showRenewed({ ...answer, isFilter }, { sort: next.sort });
    // The old list stays, and can be changed again.
    const onFailed = () => isNewest() && change({ next: undefined });
    const query = next.query === undefined ? goOn : { query: next.query };
    ask(next.sort, { ...query, currentPage: 0, refresh: true }, onFound, onFailed);
  };
  // Goes on from the last choice, even if its answer has not arrived yet.
  const sortBy = (next: string) => renew({ ...found.next, sort: next });
  /** Ticks or unticks one value, with the query that the shop gives for that. */
  const tick = ({ query: next }: FacetValue) => renew({ sort, ...found.next, query: next?.query?.value });
  // Another store has other products, for the same words, filter and sort.
  const destination = useDestination();
  const load = useRef(search);
  useEffect(() => void (load.current = response ? () => renew(found.next ?? { sort }) : search));
  useEffect(() => {
    if (destination === undefined) return undefined;
    load.current();
    // Ignore answers that arrive after the shopper has gone back.
    return () => void requests.begin('list');
  }, [requests, destination]);

  const filter = (filterResponse: ProductSearchResult) => {
    const wanted = found.next?.sort ?? sort;
    const query = filterResponse.currentQuery?.query?.value;
    // The list was sorted anew while the filter was open, or still is.
    if (query && sortOf(filterResponse) !== wanted) return renew({ sort: wanted, query });
    const isNewest = requests.begin('list');
    const onFound = (filtered: ProductSearchResult) => isNewest() && showRenewed(filtered, {});
    ask(sort, { isFilter: true, filterResponse, currentPage: 0 }, onFound);
  };

  const { currentPage = 0, pageSize, totalResults } = response?.pagination ?? {};
  const pageNo = currentPage + 1;
  const hasMore = checkHasMore({ totalResults, pageSize, pageNo });
  const loadMore = () => {
    if (!response || !hasMore || continued.current === response) return;
    continued.current = response;
    /** A page belongs to the list that it was asked for, and to none that has come meanwhile. */
    const settle = (next: Partial<Found>) => {
      if (continued.current === response) continued.current = undefined;
      setFound((old) => (old.response === response ? { ...old, ...next } : old));
    };
    change({ hasLoadMoreFailed: false });
    const onFound = (page: ProductSearchResult) =>
      settle({ response: { ...page, products: [...(response.products ?? []), ...(page.products ?? [])] } });
    const onFailed = () => settle({ hasLoadMoreFailed: true });
    ask(sort, { ...goOn, isFilter: response.isFilter, currentPage: pageNo }, onFound, onFailed);
  };
  const store = isInStore ? storeCode : /:flagshipStore:([^:]+)/.exec(initialQuery)?.[1];
  return { ...found, wholeQuery: searchQuery(words, store), search, sortBy, filter, tick, hasMore, loadMore };
}
