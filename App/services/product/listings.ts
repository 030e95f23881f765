import { EnvConfig } from '@/config/EnvConfig';
import type { ApiResult } from '@/services/http/options';
import AppStore from '@/store/AppStore';
import type { FilterLists } from '@/utils/listing/filterData';
import { decodeQuery } from '@/utils/listing/queryText';
import {
  hasProductCode,
  setSearchApiDeliveryParam,
  shouldPreserveSearchQuery,
} from '@/utils/listing/SearchQueryBuilder';
import { safeDecode } from '@/utils/text';
import type { ProductSearchResult } from './records';
import type { ListingRequest, PromotionData } from './requests';
import { SearchClient } from './searchClient';

/** `success` is false if there was nothing to search for. */
export type ListingAnswer = Partial<ApiResult<ProductSearchResult>> & { success: boolean };

const runningSearches = new Map<string, Promise<ListingAnswer>>();

/** Identical requests at the same moment share one answer. */
function search(request: object): Promise<ListingAnswer> {
  const params = setSearchApiDeliveryParam(AppStore.getState().cart.currentCart, request);
  const key = JSON.stringify(params);
  const shared = runningSearches.get(key);
  if (shared) return shared;
  const answer = SearchClient.get<ListingAnswer>(`${EnvConfig.HybrisK7Schema}/products/search`, {
    params: { ...params, $config: { newApi: true, errorAction: 'alert', action: '拉某个分类下的商品列表' } },
  });
  runningSearches.set(key, answer);
  // Only simultaneous requests share an answer: later ones need the current stock.
  const forget = () => void runningSearches.delete(key);
  setTimeout(forget);
  answer.then(forget, forget);
  return answer;
}

/** Used instead of a sort order to list a promotion's products. */
const PROMOTION = 'allPromotionCodes';
const BEST_SELLER = 'bestSeller';

const isRecord = (data?: PromotionData | string): data is PromotionData => typeof data === 'object' && data !== null;
function tagOf({ promotionData, isRedemption }: ListingRequest) {
  if (isRedemption || !isRecord(promotionData)) return undefined;
  return promotionData.tag?.zuduTagCode ?? promotionData.promotionData?.tag?.zuduTagCode;
}

/** Finds a promotion's products by its tag, keeping the selected filters, or by its code if it has no tag. */
function promotionQuery(query: string, sort: string, request: ListingRequest) {
  const [, beginning = '', facets = ''] = /^([^:]*:[^:]*)(.*)$/.exec(query) ?? [];
  const sortedBeginning = beginning.startsWith(':') ? `:${sort}` : beginning;
  const tag = tagOf(request);
  if (facets.includes(':promotionTagCodes:')) return sortedBeginning + facets;
  if (!tag) return `::${PROMOTION}:${request.categoryCode || request.allPromotionCodes}`;
  return facets.includes(`:${PROMOTION}:`)
    ? sortedBeginning + facets.replace(/:allPromotionCodes:[^:]*/, () => `:promotionTagCodes:${tag}`)
    : `:promotionTagCodes:${tag}`;
}

const LISTS = [
  'itemBrands',
  'itemCategories',
  'itemColors',
  'itemOffers',
  'itemOrigins',
  'itemSizes',
  'itemTypes',
  'itemScores',
  'itemAdvancedOption',
] as const;

function filterQuery(filter: Partial<FilterLists>, sort: string, { keyword = '', categoryArr = [] }: ListingRequest) {
  const { isSDD, priceRange: { currMin, currMax } = {} } = filter;
  const selectedOptions = LISTS.flatMap((list) => filter[list] ?? []).filter(({ checked }) => checked);
  return [
    `${keyword}:${sort.replace(':', '')}`,
    ...selectedOptions.map(({ conditionCode, queryCode = '' }) => `:${conditionCode}:${encodeURIComponent(queryCode)}`),
    ...categoryArr.map((code) => `:category:${code}`),
    isSDD ? ':isSDD:true' : '',
    currMin === undefined || currMax === undefined ? '' : `:priceValue:[${currMin} TO ${currMax}]`,
  ].join('');
}

/** Product pages omit the trailing zeros of some category codes. */
export const padCode = (code: string) => (/^\d+$/.test(code) ? code.padEnd(6, '0') : code);

/** Builds the query, fields and page number. Returns undefined if there is nothing to search for. */
function buildSearch(request: ListingRequest, sort: string) {
  const { query, itemFilter, categoryCode2, cameFrom = '', currentPage, allPromotionCodes, sortType } = request;
  if (query) {
    const isPromotion = Boolean(allPromotionCodes) || (sortType || request.sort) === PROMOTION;
    return {
      query: isPromotion ? promotionQuery(query, sort, request) : query,
      currentPage: ['search', 'category'].includes(cameFrom) ? currentPage : 0,
      fields: 'FULL',
    };
  }
  if (itemFilter)
    return { query: filterQuery(itemFilter, sort, request), currentPage: currentPage ?? 0, fields: 'FULL' };
  return categoryCode2
    ? { query: `::category:${padCode(categoryCode2)}`, currentPage, fields: 'PRODUCT_CAROUSEL' }
    : undefined;
}

/**
 * Keeps a query that has selected filters or a product code. Others are replaced by the search of the opened link or,
 * with `isExclusive`, by the product codes.
 */
function overrideQuery(query: string, { isExclusive, productCodes = [], originalPathValue = '' }: ListingRequest) {
  if (shouldPreserveSearchQuery(query)) return query;
  if (originalPathValue.includes('q=')) return safeDecode(originalPathValue.replace(/^[^=]*=/, ''));
  return isExclusive ? productCodes.join(', ') : query;
}

/** One page of a listing. */
export async function getGoodsList(request: ListingRequest): Promise<ListingAnswer> {
  const wanted = request.sortType || request.sort || BEST_SELLER;
  const sort = wanted === PROMOTION ? BEST_SELLER : wanted;
  const searchRequest = buildSearch(request, sort);
  if (!searchRequest) return { success: false };
  const filtered = typeof request.isFilter === 'string' ? request.isFilter : '';
  const query = filtered || overrideQuery(searchRequest.query.replaceAll(':isSDD:false', ''), request);
  return search({
    pageSize: request.pageSize ?? 10,
    curr: 'HKD',
    query,
    fields: searchRequest.fields,
    sort,
    brandRedirect: request.brandRedirect !== false,
    useDefaultSearch: request.useDefaultSearch,
    storeNumber: request.storeNumber,
    district: request.district,
    ignoreSort: request.ignoreSort,
    filterOOS: request.filterOOS,
    ignoreSpellCheck: request.ignoreSpellCheck,
    productCodeOnly: hasProductCode(decodeQuery(query)) || undefined,
    currentPage: searchRequest.currentPage,
  });
}

/** One page of a listing with filters applied. */
export const getFilterGoodsList = async ({ query = '', ...request }: ListingRequest): Promise<ListingAnswer> =>
  search({
    query,
    sort: request.sort || BEST_SELLER,
    useDefaultSearch: request.cameFrom === 'search' ? false : undefined,
    currentPage: request.currentPage ?? 0,
    fields: 'FULL',
    pageSize: 10,
    curr: 'HKD',
    ignoreSort: request.ignoreSort,
    filterOOS: request.filterOOS,
    storeNumber: request.storeNumber,
    // The following pages contain only products in stock in this district, so the first one must too.
    district: request.district,
    productCodeOnly: (/BP_\d/.test(query) && !query.includes(':')) || undefined,
  });
