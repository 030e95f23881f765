import { useEffect, useEffectEvent } from 'react';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { AppTrace } from '@/analytics/telemetry/AppTrace';
import { UxcamEvents } from '@/analytics/uxcam/UxcamEvents';
import { useAnswer } from '@/components/kit/useAnswer';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { useDestination } from '@/components/listing/useDestination';
import { useProductPages, type Choice, type ProductPage } from '@/components/listing/useProductPages';
import type { SearchOptions } from '@/navigation/params';
import type { ProductSearchResult } from '@/services/product/records';
import type { BrandRecord } from '@/services/product/searchRecords';
import AppStore from '@/store/AppStore';
import { dispatchAsync } from '@/store/dispatchAsync';
import ItemFilterActions from '@/store/filters/slice';
import SearchActions from '@/store/search/slice';
import { SortType } from '@/utils/listing/SortType';
import { keywordQuery } from './keywordQuery';
import { redirectTarget } from './redirectTarget';

const TRACE = 'search_result_page_normal';
const HASHTAG = 'zuduHashTagKeywords';

const hasBrandBanner = () => Boolean(AppStore.getState().base.buConfig?.SEARCH?.ENABLE_BRAND_DIRECT_BANNER);

function reportSearch(words: string, isInStore: boolean, { products = [] }: ProductSearchResult) {
  FAEventLogger.sendViewSearchReesultEventLog({}, words);
  const { item_list_id, item_list_name } = FAEventLogger.getGeneralItemListData('searchResultPage', {
    searchTerm: words,
  });
  FAEventLogger.sendGeneralViewItemListEventLog({ item_list_id, item_list_name, products });
  if (isInStore && products.length === 0) UxcamEvents.searchFNKFNoResultEvent(words);
}

interface Options extends SearchOptions {
  words: string;
  /** Whether to search only within this flagship store. */
  isInStore: boolean;
  storeCode?: string;
}

/** Searches for the words, and loads the results page by page. */
export function useSearchResults({
  words,
  query: firstQuery,
  categoryCode,
  keepsSpelling,
  isInStore,
  storeCode,
}: Options) {
  const startSearch = useEffectEvent(() => {
    AppStore.dispatch(SearchActions.resetProductDataList());
    AppStore.dispatch(ItemFilterActions.setTotalCheckedCount());
    if (isInStore) UxcamEvents.searchFNKFEvent(words);
    else UxcamEvents.searchEvent({ text: words });
  });
  useEffect(() => startSearch(), []);

  const initialQuery = firstQuery ?? keywordQuery(words, isInStore ? storeCode : undefined);
  const loadPage = async ({ sort, query: filterQuery }: Choice, page: ProductPage): Promise<ProductSearchResult> => {
    const isFirst = !page.currentPage;
    const isFilter = filterQuery !== undefined && (!isFirst || page.filterResponse !== undefined);
    // The query of the response contains the words, the category and the filter. A hashtag without a filter is searched
    // by its name.
    const current = page.query ?? filterQuery ?? list.response?.currentQuery?.query?.value;
    const query = filterQuery === undefined && current?.includes(HASHTAG) ? undefined : current;
    // Not needed if a banner shows the brands, and not useful within a category.
    const brandRedirect = !hasBrandBanner() && firstQuery === undefined && !categoryCode;
    if (isFirst) AppTrace.startTrace(TRACE);
    return dispatchAsync<ProductSearchResult>((resolve, reject) =>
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
          brandRedirect,
          refresh: isFirst,
          isFilter,
          ...page,
          query,
        },
        (_, response) => resolve(response),
        reject,
      ),
    ).finally(() => isFirst && AppTrace.stopTrace(TRACE));
  };
  // Another destination has other products for the same words, filter and sort order.
  const list = useProductPages({
    first: { sort: SortType.Most_relevant },
    destination: useDestination(),
    load: loadPage,
  });
  const { response } = list;

  const navigation = useAppNavigation();
  const address = response?.keywordRedirectUrl;
  const show = useEffectEvent((searchResult: ProductSearchResult) => {
    if (!address)
      return searchResult.pagination?.currentPage ? undefined : reportSearch(words, isInStore, searchResult);
    AppStore.dispatch(SearchActions.resetKeywordRedirectUrl());
    const { name, params } = redirectTarget(address);
    navigation.replace(name, params);
  });
  useEffect(() => {
    if (response) show(response);
  }, [response]);

  // The brands' pages would lead out of the store.
  const needsBrands = response && !address && !isInStore && hasBrandBanner();
  const { answer: brands } = useAnswer({
    key: needsBrands ? words : undefined,
    isPublic: true,
    request: () =>
      dispatchAsync<readonly BrandRecord[]>((onSuccess, onFailure) => {
        const payload = { name: response?.suggestions?.[0] ?? words.trim(), fuzzy: true };
        return SearchActions.getBrandDirectDetails({ payload, onSuccess, onFailure });
      }),
  });
  const store = isInStore ? storeCode : /:flagshipStore:([^:]+)/.exec(initialQuery)?.[1];
  return { ...list, response: address ? undefined : response, brands, wholeQuery: keywordQuery(words, store) };
}
