/*
 * Loads product lists page by page, and passes each answer to its caller, to the list stored under
 * its key and, for a search, to the search screen. `getGoodsList` either previews a filter, whose
 * answer goes only to the caller, or runs `loadPage`, which fetches, normalizes and then stores
 * through `showResults`. Requests for one list may overlap, so an answer is stored only if its
 * list has neither been requested anew, replaced nor cleared since the request began. Whichever
 * way a load ends, `getGoodsList` ends the loading state.
 */
import { call, put, select, type SagaGenerator } from 'typed-redux-saga';
import { productListInfo } from '@/analytics/crash/contexts';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { Loading } from '@/components/loading/Loading';
import type { ApiResult } from '@/services/http/options';
import { GoodsApi } from '@/services/product/GoodsApi';
import { ProductApi } from '@/services/product/ProductApi';
import type { ProductSearchResult } from '@/services/product/records';
import { createLatestGuard } from '@/utils/createLatestGuard';
import { decodeQuery } from '@/utils/listing/queryText';
import { handleFilterParams } from '@/utils/listing/SearchQueryBuilder';
import { searchLocationParams, stockLocationParams } from '@/utils/listing/stockLocationParams';
import { setFilterCacheByFacets } from '../filters/sagas';
import type { RootState } from '../reducers';
import SearchActions from '../search/slice';
import type { Workers } from '../watch';
import { goodsListOf } from './listSlice';
import { normalizeSearchResult } from './normalizeSearchResult';
import GoodsActions, { type GoodsListRequest } from './slice';

type Action = ReturnType<typeof GoodsActions.getGoodsList>;
type Answer = Partial<ApiResult<ProductSearchResult>>;
/**
 * `isFilter` tells whether a filter was really applied, which can differ from what the request
 * asked for.
 */
interface Found {
  answer: Answer;
  isFilter: boolean;
}

type Place = ReturnType<typeof stockLocationParams>;
/**
 * Reads the cart each time it runs, so a repeated request uses the destination of that moment.
 */
const destinationParams = ({ filterOOS }: GoodsListRequest) =>
  select(({ cart }: RootState) =>
    filterOOS ? searchLocationParams(cart.currentCart) : stockLocationParams(cart.currentCart),
  );

/**
 * The first code that is not empty wins, so `isExclusive` with category "03010000" gives
 * "exclusive", and the category alone gives "03010000". Requests without any of these share the
 * list "all".
 */
const keyOf = ({ isExclusive, goodListCurrentCode, categoryCode, allPromotionCodes }: GoodsListRequest) =>
  goodListCurrentCode || (isExclusive ? 'exclusive' : categoryCode || allPromotionCodes || 'all');

/**
 * Category and keyword are not passed on, so `query` has to carry the whole selection.
 */
function* searchFiltered(
  { cameFrom, query, sort, currentPage }: GoodsListRequest,
  place: Place,
): SagaGenerator<Answer> {
  return yield* call(GoodsApi.getFilterGoodsList, { cameFrom, query, sort, currentPage, ...place });
}

function* search({ ranking, ...data }: GoodsListRequest, place: Place): SagaGenerator<Answer> {
  // The place is spread last, so the cart's destination overrides fields of the same name in the
  // request. `ranking` has been taken out before, and is added only for best sellers.
  const request = { ...handleFilterParams(data), ...place };
  if (!ranking) return yield* call(GoodsApi.getGoodsList, request);
  const { query, sort, currentPage, pageSize = 10, ignoreSort, filterOOS, storeNumber, district } = request;
  return yield* call(ProductApi.searchProductListTopRanking<Answer>, {
    query,
    sort,
    currentPage,
    pageSize,
    ignoreSort,
    filterOOS,
    storeNumber,
    district,
    fields: 'FULL',
    curr: 'HKD',
    ranking,
  });
}

/** Requests a page of products, or uses the filtered answer if it has already been loaded. */
export function* fetchListingPage(data: GoodsListRequest, locationParams: Place): SagaGenerator<Found> {
  // Without a query or a ready answer there is nothing to filter by. The request then becomes an
  // ordinary search, and its list is not marked as filtered.
  if (data.isFilter !== true || !(data.filterResponse || data.query))
    return { answer: yield* search(data, locationParams), isFilter: false };
  // A ready answer is wrapped like a result of the API, so the code below treats both alike, and
  // no request is sent.
  const answer = data.filterResponse
    ? { success: true, data: data.filterResponse }
    : yield* searchFiltered(data, locationParams);
  // Missing data stays missing, because `loadPage` recognizes a failure by it.
  return { answer: { ...answer, data: answer.data && { ...answer.data, isFilter: true } }, isFilter: true };
}

export function* putSearchResults(data: GoodsListRequest, response: ProductSearchResult, isFilter: boolean) {
  const { products = [], pagination = {}, facets, keywordRedirectUrl, isNotExactMatchResult } = response;
  const { currentPage, pageSize, totalResults: totalCount } = pagination;
  // A filter's first page, numbered 0 or not at all, replaces the search screen's list. For its
  // page 1, only `refresh` decides.
  const refresh = (isFilter && !data.currentPage) || data.refresh;
  yield* put(
    SearchActions.searchProductListSuccess(
      products,
      { currentPage, pageSize, totalCount },
      refresh,
      facets,
      keywordRedirectUrl,
      isNotExactMatchResult,
    ),
  );
  if (products.length === 0) FAEventLogger.sendSearchKeywordNoResultEventLog(decodeQuery(data.keyword ?? ''));
}

function* showResults(data: GoodsListRequest, response: ProductSearchResult, isFilter: boolean) {
  const { products, pagination, categoryHierarchyData, facets = [] } = response;
  yield* put(
    GoodsActions.getGoodsListSuccess(
      products,
      pagination,
      keyOf(data),
      categoryHierarchyData,
      facets,
      response,
      isFilter,
    ),
  );
  if (data.cameFrom === 'search') yield* putSearchResults(data, response, isFilter);
  if (data.cameFrom !== 'PDP') productListInfo(response);
  // Comes after the lists have been stored, so a screen that this action opens finds its products.
  if (data.navigateAction) yield* put(data.navigateAction);
  if (facets.length > 0) yield* setFilterCacheByFacets(facets, data.query?.includes('isSDD'));
}

/** Gives the caller the result of a filter, without storing it. */
function* preview(data: GoodsListRequest, onSuccess?: Action['onSuccess']) {
  // Neither the indicator nor the flag is reset here; the `finally` of `getGoodsList` does that
  // for both.
  Loading.show();
  yield* put(GoodsActions.fetchingGoodsList(true));
  const { data: response } = yield* searchFiltered(data, yield* destinationParams(data));
  if (response) onSuccess?.(undefined, response);
}

const timesEmptied = ({ goods }: RootState) => goods.timesEmptied;
const listRequests = createLatestGuard();
/**
 * The stored array of page 0 serves as the list's identity: a new first page brings a new array,
 * even if the products are equal. It is undefined while the list has no first page.
 */
const beginningOf =
  (key: string) =>
  ({ goods }: RootState) =>
    goodsListOf(goods, key)?.pages[0];

function* loadPage({ data, onSuccess, onFailure }: Action) {
  const isFirst = !data.currentPage;
  const key = keyOf(data);
  // Started before the request is sent, so older first pages for this key are outdated from now
  // on. Further pages do not take part, and so cannot outdate a first page.
  const isNewest = isFirst ? listRequests.start(key) : undefined;
  // Must be read before the request, since it is compared with the beginning that is stored when
  // the answer arrives.
  const beginning = yield* select(beginningOf(key));
  if (isFirst) yield* put(GoodsActions.fetchingGoodsList(true));
  let result: Found;
  let isEmptied: boolean;
  do {
    // Read before the destination, so a clearing at any time during the request changes the count
    // and is noticed.
    const before = yield* select(timesEmptied);
    result = yield* fetchListingPage(data, yield* destinationParams(data));
    isEmptied = before !== (yield* select(timesEmptied));
    // The lists were cleared because the cart's destination has changed, where other products are in stock.
  } while (isFirst && isEmptied);

  const { answer, isFilter } = result;
  // Some failures arrive as an answer without data instead of being thrown. The caller gets that
  // whole answer as the reason.
  if (!answer.data) {
    yield* put(GoodsActions.getGoodsListFailure());
    onFailure?.(answer);
    return;
  }
  const response = normalizeSearchResult(answer.data);
  // Lets a caller mark the list as filtered although an ordinary search has loaded it.
  const isFiltered = isFilter || data.setIsFilterWhenSuccess === true;
  // A further page belongs to the list that it was requested for, which may have been sorted again meanwhile.
  const isWanted = isNewest ? isNewest() : beginning === (yield* select(beginningOf(key)));
  // The caller still gets an older answer, but the list does not show it.
  if (isWanted && !isEmptied) yield* showResults(data, response, isFiltered);
  onSuccess?.(response.products, { ...response }, isFiltered);
}

/**
 * Loads a page of a list. If that fails, the HTTP client has already informed the shopper, and the list stays as it
 * was.
 */
export function* getGoodsList(action: Action) {
  const { data, onSuccess, onFailure } = action;
  // With `isFilter`, page 0 is a preview, but page 1, or page 0 with a `filterResponse`, is loaded
  // into the list.
  const isPreview = data.isFilter === true && !data.currentPage && !data.filterResponse;
  try {
    yield* isPreview ? preview(data, onSuccess) : loadPage(action);
  } catch (error) {
    // An `Error` is passed on as a fault in the program. Other thrown values count as failed
    // requests and go to the caller.
    if (error instanceof Error) throw error;
    onFailure?.(error);
  } finally {
    yield* put(GoodsActions.fetchingGoodsList(false));
    Loading.hidden();
  }
}

export const workers = { getGoodsList } satisfies Workers<typeof GoodsActions>;
