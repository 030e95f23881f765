/*
 * Injects cached product queries into RTK Query: the recently viewed products, and the products
 * and categories of a flagship store, by category or page by page. Each query function starts a
 * promise and lets toQueryResult turn it into the result that RTK Query expects. Both kinds of
 * store product search go through searchStore, so their results are normalized in the same way.
 */
import {
  categoryValuesOf,
  getFlagshipStoreProductsByPage,
  getStoreCategories,
  type StoreCategory,
  type StoreProductsRequest,
} from '@/services/flagship/storeProducts';
import { ProductApi } from '@/services/product/ProductApi';
import type { FacetValue, Product, ProductSearchResult } from '@/services/product/records';
import { getFacetByfacetCode } from '@/utils/listing/categoryFacet';
import { checkHasMore } from '@/utils/paging';
import { toQueryResult, productApiSlice } from '../queryCaches';
import { normalizeSearchResult } from './normalizeSearchResult';

interface StoreQuestion extends StoreProductsRequest {
  /** The cart's destination and the language. They are not sent, but the answer depends on them. */
  destination: string;
}

interface CategoryProducts {
  products: readonly Product[];
  /** The subcategories of the category. */
  categories: readonly StoreCategory[];
  /** The category that a store without category pages opens first. */
  first?: string;
}

/**
 * Takes destination out of the request only. It remains in the query argument, which RTK Query by
 * default uses as the cache key.
 */
const searchStore = ({ destination: _, ...asked }: StoreQuestion) =>
  getFlagshipStoreProductsByPage(asked).then(normalizeSearchResult);

/**
 * The search must finish first, because the subcategories are derived from its result. If either
 * request fails, the whole promise rejects and no partial result is cached.
 */
async function findByCategory(request: StoreQuestion): Promise<CategoryProducts> {
  const result = await searchStore(request);
  return {
    products: result.products ?? [],
    categories: await getStoreCategories(categoryValuesOf(result), request.categoryCode),
    first: getFacetByfacetCode(result.facets).values?.[0]?.code?.toString(),
  };
}

/**
 * Looks up all codes with one search, joined by spaces. Only the first page of 15 is requested, so
 * 20 codes give at most 15 products, in the order of the answer and not of the codes.
 */
async function findViewed(codes: readonly string[]) {
  const searchParams = { currentPage: 0, pageSize: 15, ignoreSort: true, filterOOS: false, sort: 'productCode' };
  const { products = [], pagination } = await ProductApi.searchProductList({ ...searchParams, query: codes.join(' ') });
  return { products, totalCount: pagination?.totalResults ?? 0 };
}

/** Cached products, which appear at once when a part of a screen is opened again. */
export const {
  useLazyGetBriefRecentlyViewedProductListQuery,
  useGetFlagshipStoreProductsByCategoryQuery,
  useLazyGetFlagshipStoreProductsByCategoryQuery,
  useLazyGetFlagShipStoreCategoriesByFacetsQuery,
  useGetFlagshipStoreProductsByPageInfiniteQuery,
  endpoints: productEndpoints,
} = productApiSlice.injectEndpoints({
  endpoints: (build) => ({
    getBriefRecentlyViewedProductList: build.query<Awaited<ReturnType<typeof findViewed>>, readonly string[]>({
      queryFn: (codes) => toQueryResult(findViewed(codes)),
    }),
    getFlagshipStoreProductsByCategory: build.query<CategoryProducts, StoreQuestion>({
      queryFn: (asked) => toQueryResult(findByCategory(asked)),
    }),
    getFlagShipStoreCategoriesByFacets: build.query<
      readonly StoreCategory[],
      { facetValues?: readonly FacetValue[]; categoryCode?: string }
    >({
      queryFn: ({ facetValues, categoryCode }) => toQueryResult(getStoreCategories(facetValues, categoryCode)),
    }),
    getFlagshipStoreProductsByPage: build.infiniteQuery<ProductSearchResult, StoreQuestion, number>({
      infiniteQueryOptions: {
        initialPageParam: 0,
        // Pages count from 0. After page 0, checkHasMore gets pageNo 1, and if it reports more,
        // page 1 is loaded next. Returning undefined tells RTK Query that the list has ended.
        getNextPageParam({ pagination }, _, currentPage) {
          return checkHasMore({ ...pagination, pageNo: currentPage + 1 }) ? currentPage + 1 : undefined;
        },
        refetchCachedPages: false,
      },
      // Never expires, so that a list can always continue from its last page.
      keepUnusedDataFor: Infinity,
      // currentPage comes after the spread, so the page parameter wins over a currentPage in the
      // query argument.
      queryFn: ({ queryArg, pageParam: currentPage }) => toQueryResult(searchStore({ ...queryArg, currentPage })),
    }),
  }),
});
