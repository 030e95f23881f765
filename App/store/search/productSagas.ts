/*
 * Runs product searches and hands their results to the store, to callbacks or to both. `search`
 * does the work for one query; the two combined lists call it once per part, as a carousel, so
 * `productDataList` stays untouched. `searchByKeyword` fills the separate `goodList`. Requests
 * take their stock parameters from the current cart, so the cart must be up to date before a
 * search starts. An answer for a visible list is stored only if `beginListRequest` still wants it
 * when it arrives.
 */
import { call, put, select, type SagaGenerator } from 'typed-redux-saga';
import { Loading } from '@/components/loading/Loading';
import type { CartWsDTO } from '@/services/cart/records';
import type { ApiError } from '@/services/http/options';
import { ProductApi } from '@/services/product/ProductApi';
import type { Pagination, Product, ProductSearchResult } from '@/services/product/records';
import type { ListingRequest } from '@/services/product/requests';
import { cncDeliveryMode, DeliveryModeType, determineDeliveryMode } from '@/utils/cart/modes';
import { handleFilterParams, setSearchApiDeliveryParam } from '@/utils/listing/SearchQueryBuilder';
import { SortType } from '@/utils/listing/SortType';
import { ignoringErrors } from '../base/ignoringErrors';
import { normalizeSearchResult } from '../product/normalizeSearchResult';
import type { RootState } from '../reducers';
import type { Workers } from '../watch';
import { beginListRequest } from './beginListRequest';
import type { KeywordSearch, Section } from './requestsSlice';
import SearchActions from './slice';

type Action<Name extends keyof typeof SearchActions> = Omit<ReturnType<(typeof SearchActions)[Name]>, 'type'>;
/**
 * A query is all that `search` requires, so the combined lists can call it without the callbacks
 * of the action.
 */
type Search = Partial<Action<'searchProductList'>> & { query: string };

const { expressPickUp, standardPickUp, selfPickUp, homeDelivery } = cncDeliveryMode;
/**
 * Typed as plain strings so that `includes` accepts any code from the cart.
 */
const FROM_STORE: readonly string[] = [expressPickUp, selfPickUp, standardPickUp];
const TO_DOOR: readonly string[] = [DeliveryModeType.HDE, homeDelivery];
/**
 * Also the marker by which `search` recognises a carousel. A request with other `fields` would be
 * written to the list of the search page.
 */
const CAROUSEL = { fields: 'PRODUCT_CAROUSEL' };

const currentCart = () => select(({ cart }: RootState) => cart.currentCart);

/** The stock depends on the cart's delivery mode. */
function destinationParams({ deliveryMode, pickupStore, selectedDistrict }: CartWsDTO) {
  const code = deliveryMode?.code ?? '';
  if (FROM_STORE.includes(code)) return { storeNumber: pickupStore?.zuduStoreNumber };
  // Delivery to the door needs a district to narrow the stock. With SHATIN selected the result is
  // `{ district: 'SHATIN' }`; without a district the search is not limited.
  return TO_DOOR.includes(code) && selectedDistrict ? { district: selectedDistrict } : {};
}

/** A pick-up point has no stock of its own, so the search is not limited to it. */
const stockParams = ({ pickupStore }: CartWsDTO) =>
  determineDeliveryMode(pickupStore) === selfPickUp ? { storeNumber: undefined } : {};

/** Runs one search. Unless it is for a carousel, the products are added to the search page's list. */
function* search(searchRequest: Search): SagaGenerator<ProductSearchResult> {
  const { query, refresh, otherQuery, topRanking, ignoreSort, filterOOS, sort, searchProductListSuccess } =
    searchRequest;
  const cart = yield* currentCart();
  // A refresh starts at the first page, whatever page was asked for.
  const currentPage = refresh ? 0 : searchRequest.currentPage;
  const isCarousel = otherQuery?.fields === CAROUSEL.fields;
  // A carousel gets no check at all, and the missing check is what skips the store below. The
  // second argument is true for page 0 and for an absent page, which begin a new list.
  const isWanted = isCarousel ? undefined : yield* beginListRequest('productDataList', !currentPage);
  if (refresh) yield* put(SearchActions.searchGoodsSuccess([], {}, refresh, false));

  // Later entries win, so the order matters. `stockParams` must follow `destinationParams` to
  // clear the store number of a pick-up point, and `otherQuery` must follow the defaults, so that
  // a carousel's `fields` replace 'FULL'.
  const request = setSearchApiDeliveryParam(cart, {
    currentPage,
    pageSize: refresh ? 10 : searchRequest.pageSize,
    fields: 'FULL',
    query,
    sort: sort ? SortType.Popularity : undefined,
    ...destinationParams(cart),
    ...stockParams(cart),
    ...otherQuery,
    ...(ignoreSort && { ignoreSort }),
    ...(filterOOS && { filterOOS }),
  });
  // Both calls take the same request. An answer with neither products nor a page is thrown as a
  // plain object, which `searchProductList` passes to the failure callback; an `Error` would be
  // thrown on instead.
  const answer = topRanking
    ? yield* call(ProductApi.searchProductListTopRanking<ProductSearchResult>, request)
    : yield* call(ProductApi.searchProductList, request);
  // The platform omits an empty list, but a search always has a page.
  if (!answer.products && !answer.pagination) throw { message: '' } satisfies ApiError;

  const response = normalizeSearchResult(answer);
  // Asked after the answer has arrived, since a newer search may have begun meanwhile.
  if (isWanted && (yield* isWanted())) {
    const { products = [], pagination = {}, facets, keywordRedirectUrl, isNotExactMatchResult } = response;
    const { currentPage: page, pageSize, totalResults: totalCount } = pagination;
    yield* put(
      SearchActions.searchProductListSuccess(
        products,
        { currentPage: page, pageSize, totalCount },
        refresh,
        facets,
        keywordRedirectUrl,
        isNotExactMatchResult,
      ),
    );
  }
  // Outside the check on purpose of delivery: the caller gets its answer even when the list no
  // longer wants it.
  searchProductListSuccess?.(response);
  return response;
}

/** Searches by keyword, such as the name of a product in a photo. */
function* searchByKeyword({ pageNo = 1, pageSize = 10, ...asked }: KeywordSearch, refresh = false) {
  const cart = yield* currentCart();
  // Callers count pages from 1 and the service from 0, so page 4 is requested as 3. With a refresh
  // it is 0.
  const currentPage = refresh ? 0 : pageNo - 1;
  // Tracked under its own name, so this search does not compete with those for `productDataList`.
  const isWanted = yield* beginListRequest('goodList', currentPage === 0);
  yield* put(SearchActions.setSearchLoading(true));
  try {
    const { query } = handleFilterParams<ListingRequest>({ ...asked, cameFrom: 'search' });
    const request = { currentPage, pageSize, fields: 'FULL', query, sort: asked.sort ?? asked.sortType };
    const place = { ...destinationParams(cart), ...stockParams(cart) };
    const answer = yield* call(ProductApi.searchProductList, setSearchApiDeliveryParam(cart, { ...request, ...place }));
    const response = normalizeSearchResult(answer);
    // The caller still receives an overtaken answer. The `finally` block runs on this path too.
    if (!(yield* isWanted())) return response;
    const { products = [], pagination, keywordRedirectUrl, isNotExactMatchResult } = response;
    if (keywordRedirectUrl)
      yield* put(SearchActions.searchProductListSuccess([], {}, true, undefined, keywordRedirectUrl));
    // Converts back to counting from 1, and after a refresh reports page 1 instead of the page
    // that was asked for.
    const page = { pageNo: currentPage + 1, pageSize, totalCount: pagination?.totalResults };
    // The third argument is true for the first page, which replaces the list. Later pages are
    // added: two pages of 3 give 6 products.
    yield* put(SearchActions.searchGoodsSuccess(products, page, currentPage === 0, isNotExactMatchResult));
    return response;
  } finally {
    // Covers success, failure and the early return. An overtaken search must not end the loading
    // state of its successor.
    if (yield* isWanted()) yield* put(SearchActions.setSearchLoading(false));
  }
}

/**
 * `search` calls the success callback itself, but `searchByKeyword` does not, so it is called here
 * for keywords alone. Calling it for both would deliver the result twice.
 */
export function* searchProductList(action: Action<'searchProductList'>) {
  try {
    if (!action.keywordSearch) yield* search(action);
    else {
      const found = yield* searchByKeyword(action.keywordSearch, action.refresh);
      action.searchProductListSuccess?.(found);
    }
  } catch (error) {
    if (error instanceof Error) throw error;
    action.searchProductListFailure?.(error);
  }
}

const inCategories = (categoryArr: readonly string[]) =>
  handleFilterParams<ListingRequest>({ categoryArr }).query ?? '';

function* searchAll(action: Action<'multiSearchProductList'>) {
  const { productCodes, categoryCodes, pageSize, onSuccess, refresh, currentPage = 0 } = action;
  const { topRanking, ignoreSort, sort, filterOOS } = action;
  // The order sets the priority: the product codes form one query and are searched before the
  // categories. An empty or absent list adds no query.
  const queries = [
    ...(productCodes?.length ? [productCodes.join(' ')] : []),
    ...(categoryCodes?.length ? [inCategories(categoryCodes)] : []),
  ];
  const products: Product[] = [];
  let pagination: Pagination | null = null;
  for (const query of queries) {
    // Each search asks only for what is still lacking. For a size of 6, four products found by
    // code leave 2 for the categories; once nothing is lacking, no request is sent.
    const remainingCount = pageSize - products.length;
    if (remainingCount <= 0) continue;
    const answer = yield* search({
      currentPage,
      pageSize: remainingCount,
      query,
      refresh,
      otherQuery: CAROUSEL,
      topRanking,
      ignoreSort,
      sort,
      filterOOS,
    });
    products.push(...(answer.products ?? []));
    // Describes the last search that ran, not the combined list. It stays null if there was
    // nothing to search for.
    pagination = answer.pagination ?? null;
  }
  onSuccess?.(products, pagination);
}

/** Fills one list with products: the given ones first, then others from the given categories. */
export const multiSearchProductList = ignoringErrors(function* (action: Action<'multiSearchProductList'>) {
  try {
    yield* searchAll(action);
  } catch (error) {
    // Tells the caller first, then throws so that `ignoringErrors` handles the error. `onSuccess`
    // is not reached, so a half-filled list is never delivered.
    action.onFailure?.(error);
    throw error;
  }
});

/**
 * Without paging, either undefined or 0, the first page is still to be loaded. After page 0 the
 * answer is true whatever the total. Later the total decides: page 2 of size 20 with 60 results
 * gives 3 * 20 = 60, which is not below 60, so the section is finished.
 */
function hasMore({ codes, paging }: Section) {
  if (codes.length === 0) return false;
  if (!paging) return true;
  const { currentPage = 0, pageSize = 0, totalResults = 0 } = paging;
  return currentPage === 0 || (currentPage + 1) * pageSize < totalResults;
}

/** Loads the next page of a list that combines several searches. */
export const multiSearchVerticalProductList = ignoringErrors(function* ({
  productCodesInfo,
  categoryCodesInfo,
  pageSize,
  onSuccess,
  onFailure,
}: Action<'multiSearchVerticalProductList'>) {
  const goodsList: Product[] = [];
  const paginations: Record<string, Pagination | undefined> = {};
  const sections = [productCodesInfo, categoryCodesInfo].filter((section) => section !== undefined);
  for (const { id, paging, query } of sections.filter(hasMore)) {
    // A full list leaves later sections for another call. They get no entry in `paginations`.
    if (goodsList.length >= pageSize) continue;
    try {
      // The size is not reduced to what is lacking, as `searchAll` does, because page numbers only
      // line up while the size stays the same. The list can therefore exceed `pageSize`: 4
      // products and then 5 give 9 for a size of 5.
      const { products = [], pagination } = yield* search({
        currentPage: paging ? (paging.currentPage ?? 0) + 1 : 0,
        pageSize,
        query,
        otherQuery: { ...CAROUSEL, sort: SortType.Popularity },
        filterOOS: true,
      });
      goodsList.push(...products);
      paginations[id] = pagination;
    } catch (error) {
      onFailure?.(error);
      throw error;
    }
  }
  onSuccess?.({ goodsList, paginations });
});

/**
 * The `finally` hides the overlay after success, failure, an early return in the step and
 * cancellation alike.
 */
const hideLoaderAfter = <Args extends unknown[]>(step: (...args: Args) => SagaGenerator<unknown>) =>
  function* (...args: Args): SagaGenerator<void> {
    try {
      yield* ignoringErrors(step)(...args);
    } finally {
      Loading.hidden();
    }
  };

/** Loads the products that the recommendation service has chosen for a member. */
export const getExclusiveProducts = hideLoaderAfter(function* ({
  memberNumber,
  onSuccess,
}: Action<'getExclusiveProducts'>) {
  const buConfig = yield* select(({ base }: RootState) => base.buConfig);
  // Only an explicit false switches this off; a missing setting leaves it on. The callback is not
  // called then.
  if (buConfig?.NEXO?.MYLIST_EXCLUSIVE_ENABLE === false) return;
  const answer = yield* call(ProductApi.getExclusiveProducts, { memberNumber, buConfig });
  if (answer) onSuccess?.(answer);
});

/** Loads best sellers, for a search without results. */
export const getProductRecommendation = hideLoaderAfter(function* ({ onSuccess }: Action<'getProductRecommendation'>) {
  const cart = yield* currentCart();
  const answer = yield* call(ProductApi.getProductRecommendation, {
    fields: 'FULL',
    query: ':mostRelevant:category:bestSeller',
    pageSize: 10,
    curr: 'HKD',
    sort: SortType.Most_relevant,
    ...destinationParams(cart),
  });
  onSuccess?.(answer);
});

export const workers = {
  searchProductList,
  multiSearchProductList,
  multiSearchVerticalProductList,
  getExclusiveProducts,
  getProductRecommendation,
} satisfies Workers<typeof SearchActions>;
