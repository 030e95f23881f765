import { FeatureFlags } from '@/config/FeatureFlags';
import type { CartWsDTO } from '@/services/cart/records';
import type { ListingRequest } from '@/services/product/requests';
import { DeliveryModeCodeType } from '@/utils/cart/modes';
import { isNull } from '@/utils/NullCheckUtils';
import { FILTER_FACETS } from './appliedFacets';

// A query is a single string, "free text:sort:facet:value:facet:value". Free text and sort may be empty.

const facetTerm = (code: string, value?: string) => (value ? `:${code}:${value}` : '');

/** The first two fields: free text and sort. */
function queryStart({ keyword = '', query, sortType, sort = '', cameFrom, allPromotionCodes }: ListingRequest) {
  const isSearch = cameFrom === 'search';
  const text = isSearch && keyword && query && !keyword.endsWith(':') ? `${keyword}:` : keyword;
  if (!sortType || isSearch) return text || ':';
  if (query?.includes(sortType)) return text;
  return `${text}:${allPromotionCodes ? sort : sortType}`;
}

function queryFacets(request: ListingRequest) {
  const { query, brandCode, categoryArr, categoryCode, includeInCateTree, selectedCategoryCode } = request;
  const isOutside = includeInCateTree === false;
  const isPriceOfBrand = query?.includes('priceValue') && !query.includes('productBrandCode');
  const categories = !query && Array.isArray(categoryArr) ? (categoryArr as readonly string[]) : [];
  return [
    !query || isPriceOfBrand ? facetTerm('productBrandCode', brandCode) : '',
    ...categories.filter((code) => !isOutside || code !== categoryCode).map((code) => facetTerm('category', code)),
    facetTerm(isOutside ? 'allCategories' : 'category', categoryCode),
    facetTerm('category', selectedCategoryCode),
    facetTerm('allPromotionCodes', request.allPromotionCodes),
  ].join('');
}

/** Builds the query of a list. An existing query is kept, but re-sorted or narrowed. */
export function handleFilterParams<Request extends ListingRequest>(request: Request): Request {
  const { query: earlier, ...params } = request as ListingRequest;
  // The selected filters are turned into a query later.
  if (params.cameFrom === 'search' && params.itemFilter) return params as Request;
  if (earlier && params.sortType && params.sort)
    return { ...params, query: earlier.replace(/:[^:]*:/, () => `:${params.sortType ?? ''}:`) } as Request;
  const rest = earlier && !earlier.startsWith(':') ? `:${earlier}` : (earlier ?? '');
  const query = queryStart(request) + queryFacets(request) + rest;
  return (query ? { ...params, query } : params) as Request;
}

const isChosen = new RegExp(`:(${['searchCategory', 'priceValue', ...FILTER_FACETS].join('|')}):`, 'i');

/** Whether a query has a product code at the start or after a space. */
export const hasProductCode = (query = '') => /(^|\s)BP_\d+/.test(query);

/** Whether a query contains the shopper's own choices, so that it must not be replaced. */
export const shouldPreserveSearchQuery = (query = '') => hasProductCode(query) || isChosen.test(query);

/** In the layout that groups a cart by delivery, adds the delivery method for which products must be in stock. */
export function setSearchApiDeliveryParam<Params extends object>(cart: CartWsDTO | undefined, params: Params): Params {
  if (!FeatureFlags.enableCCSLayout() || !cart?.deliveryMode) return params;
  const { PICKUP_EXPRESS, PICKUP_MIXED, HOME, HOME_EXPRESS, PICKUP_IN_STORE } = DeliveryModeCodeType;
  const { deliveryMode, pickupStore, selectedDistrict } = cart;
  const isOneOf = (...types: string[]) => types.includes(deliveryMode.type ?? '');
  if (isOneOf(PICKUP_EXPRESS, PICKUP_MIXED) && pickupStore) return { ...params, stockDeliveryMode: 'ClickAndCollect' };
  if (isNull(selectedDistrict)) return params;
  if (isOneOf(HOME_EXPRESS)) return { ...params, deliveryMode: 'HomeExpressDelivery-zuvar' };
  return isOneOf(HOME, PICKUP_IN_STORE) ? { ...params, stockDeliveryMode: 'HomeDelivery' } : params;
}
