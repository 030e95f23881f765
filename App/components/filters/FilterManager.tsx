import { useEffect, useState } from 'react';
import { GoodsApi } from '@/services/product/GoodsApi';
import type { ListingAnswer } from '@/services/product/listings';
import { ProductApi } from '@/services/product/ProductApi';
import type { Product, ProductSearchResult } from '@/services/product/records';
import AppStore from '@/store/AppStore';
import ItemFilterActions from '@/store/filters/slice';
import GoodsActions from '@/store/product/slice';
import { appliedPrice, isPriceFacet, withoutPreselectedFilters } from '@/utils/filters/filterQuery';
import { paneFacets } from '@/utils/filters/paneFacets';
import { appliedFacets } from '@/utils/listing/appliedFacets';
import { decodeQuery } from '@/utils/listing/queryText';
import { searchLocationParams, stockLocationParams } from '@/utils/listing/stockLocationParams';
import { FilterPane } from './FilterPane';

export interface FilterManagerHandle {
  /** `orgResponse` is the response before any filter was applied. */
  show: (response?: ProductSearchResult, orgResponse?: ProductSearchResult, goodListCurrentCode?: string) => void;
}

export interface FilterManagerProps {
  /** Receives the handle that opens the pane. */
  _ref: (manager: FilterManagerHandle | null) => void;
  cameFrom?: string;
  /** The query of the whole list. */
  query?: string;
  /** The query that the list was opened with. If set, a reset returns to this one instead of `query`. */
  initialQuery?: string;
  /** The flagship store that the list belongs to. */
  currentStoreCode?: string;
  ignoreSort?: boolean;
  /** Leaves out products that are out of stock. */
  filterOOS?: boolean;
  /** Further request parameters for a list of best sellers. */
  rankingRequestOptions?: object;
  /** Receives the filtered response. By default, the list of the search page gets it. */
  onApply?: (result: ProductSearchResult) => void;
  getGoodListSuccess?: (products: readonly Product[], result: ProductSearchResult, isFilter: boolean) => void;
  /** Called after the default `onApply`, and if the shopper has changed nothing. */
  onCompleted?: () => void;
  /** Called with the applied filters as a query, such as ":masterBrandName:A", or with undefined after a reset. */
  setQueryCallback?: (query?: string) => void;
}

/** One opening of the pane. */
interface Visit {
  id: number;
  response: ProductSearchResult;
  orgResponse: ProductSearchResult;
  /** The list's key in the store. */
  key?: string;
}
let lastVisit = 0;

const optionQuery = (response: ProductSearchResult, cameFrom?: string) =>
  appliedFacets(response, cameFrom)
    .map(({ facet, value }) => `:${facet.code}:${value.name}`)
    .join('');

/** Text searches, in the whole shop or in a flagship store. */
const SEARCHES: readonly (string | undefined)[] = ['search', 'flagShipStore'];

/** This store's page gets the whole query, not only the applied filters. */
const KEEPS_QUERY = 'dizederorado';

/**
 * Counts the applied filters for the panels. Unlike on the list's own button, a price counts and a category doesn't.
 */
function countApplied(response: ProductSearchResult, cameFrom?: string) {
  const prices = response.facets?.find(({ code }) => isPriceFacet(code))?.values ?? [];
  const selectedPrices = prices.filter(({ selected }) => selected).length;
  const values = appliedFacets(response, cameFrom).filter(({ facet }) => facet.code !== 'category').length;
  return values + selectedPrices + (appliedPrice(response) ? 1 : 0);
}

/** A supplier's products are only found if the query has this flag. */
function withSupplier(query: string, { breadcrumbs = [] }: ProductSearchResult) {
  const isSupplied =
    breadcrumbs.find(({ facetCode = '' }) => ['flagshipStore', 'category'].includes(facetCode))?.facetCode ===
      'flagshipStore' && breadcrumbs.some(({ facetCode }) => facetCode === 'zuduIsSCProduct');
  return isSupplied && !query.includes(':zuduIsSCProduct:') ? `${query}:zuduIsSCProduct:true` : query;
}

/** Opens a list's filter pane, requests the products that match the filters, and passes the new list on. */
export function FilterManagerInPane({
  _ref,
  cameFrom,
  query = '',
  initialQuery,
  currentStoreCode,
  ignoreSort,
  filterOOS,
  rankingRequestOptions,
  onApply,
  getGoodListSuccess,
  onCompleted,
  setQueryCallback,
}: FilterManagerProps) {
  const [filterVisit, setFilterVisit] = useState<Visit>();
  useEffect(() => {
    _ref({
      show: (response = {}, orgResponse = response, key) =>
        setFilterVisit({ id: ++lastVisit, response, orgResponse, key }),
    });
    return () => _ref(null);
  }, [_ref]);

  const search = async (wantedQuery: string, sort?: string) => {
    // The response becomes the first page of the list, so it must be for the same place as the following pages.
    const placeOf = filterOOS || SEARCHES.includes(cameFrom) ? searchLocationParams : stockLocationParams;
    const request = {
      query: wantedQuery,
      sort,
      ignoreSort,
      filterOOS,
      ...placeOf(AppStore.getState().cart.currentCart),
    };
    const { data } = rankingRequestOptions
      ? await ProductApi.searchProductListTopRanking<ListingAnswer>({
          ...request,
          ...rankingRequestOptions,
          currentPage: 0,
          pageSize: 10,
          fields: 'FULL',
          curr: 'HKD',
        })
      : await GoodsApi.getFilterGoodsList({ ...request, cameFrom });
    return data;
  };
  const chosenQuery = (result: ProductSearchResult) =>
    currentStoreCode === KEEPS_QUERY
      ? decodeQuery(result.currentQuery?.query?.value ?? '')
      : optionQuery(result, cameFrom);
  const applyResult = (result: ProductSearchResult, isReset: boolean) => {
    AppStore.dispatch(ItemFilterActions.setTotalCheckedCount(countApplied(result, cameFrom)));
    if (result.facets?.length) setQueryCallback?.(isReset ? undefined : chosenQuery(result));
    if (onApply) return onApply(result);
    AppStore.dispatch(
      GoodsActions.getGoodsList(
        { cameFrom, isFilter: true, goodListCurrentCode: filterVisit?.key, filterResponse: result, ignoreSort },
        (products = [], response) => {
          getGoodListSuccess?.(products, response, true);
          onCompleted?.();
        },
      ),
    );
  };
  if (!filterVisit) return null;
  const { id, response, orgResponse } = filterVisit;
  return (
    <FilterPane
      key={id}
      response={response}
      orgResponse={orgResponse}
      wholeQuery={withSupplier(initialQuery || withoutPreselectedFilters(query), orgResponse)}
      search={search}
      facetsToShow={(facets) => paneFacets(facets, cameFrom)}
      onApply={applyResult}
      onCancel={onCompleted}
      onClosed={() => setFilterVisit(undefined)}
    />
  );
}
