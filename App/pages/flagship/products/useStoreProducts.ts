import type { ThunkDispatch, UnknownAction } from '@reduxjs/toolkit';
import { useDispatch } from 'react-redux';
import { useProductPages, type Choice } from '@/components/listing/useProductPages';
import type { ProductSearchResult } from '@/services/product/records';
import AppStore from '@/store/AppStore';
import { productEndpoints } from '@/store/product/productApi';
import type { RootState } from '@/store/reducers';
import { isPriceFacet } from '@/utils/filters/filterQuery';
import { convertSelectedFacetsIntoQuery } from '@/utils/flagship/storeQuery';
import { SortType } from '@/utils/listing/SortType';
import type { StoreId } from '../useFlagshipStore';

const PAGE_SIZE = 10;
const { initiate, select } = productEndpoints.getFlagshipStoreProductsByPage;

interface Question extends StoreId {
  /** The category of the page. One of its subcategories can be selected. */
  categoryCode?: string;
  destination?: string;
}

/** The selected filters and the price range, as the end of a query. */
function filterQueryOf({ facets, breadcrumbs = [] }: ProductSearchResult) {
  const price = breadcrumbs.find(({ facetCode }) => isPriceFacet(facetCode))?.facetValueCode;
  return convertSelectedFacetsIntoQuery(facets) + (price ? `:priceValue:${price}` : '');
}

/** The products of a store. They are cached, so that they appear at once when the page is opened again. */
export function useStoreProducts({ storeCode, storeMode, categoryCode, destination = '' }: Question) {
  const dispatch = useDispatch<ThunkDispatch<RootState, unknown, UnknownAction>>();
  const queryArgs = ({ code, sort, query = '' }: Choice) => ({
    storeCode,
    storeMode,
    categoryCode: code,
    sort,
    filterQuery: query,
    destination,
    pageSize: PAGE_SIZE,
  });
  return useProductPages({
    first: { code: categoryCode, sort: SortType.Popularity },
    destination: destination || undefined,
    queryOf: filterQueryOf,
    cachedPage: (choice) => select(queryArgs(choice))(AppStore.getState()).data?.pages[0],
    async load(choice, { currentPage }) {
      const fetchProducts = (fetchOptions: { direction: 'forward' } | { forceRefetch: true }) =>
        dispatch(initiate(queryArgs(choice), { ...fetchOptions, subscribe: false }));
      let result = await fetchProducts(currentPage ? { direction: 'forward' } : { forceRefetch: true });
      // If the same list was opened again on another screen, only its first page is still in the cache.
      const isMissing = () => !result.error && !result.data?.pages[currentPage];
      for (let loaded = 1; isMissing() && loaded < currentPage; loaded += 1)
        result = await fetchProducts({ direction: 'forward' });
      const page = result.error ? undefined : result.data?.pages[currentPage];
      if (!page) throw result.error;
      return page;
    },
  });
}
