import { CategoryApi } from '@/services/category/CategoryApi';
import type { MultiCategory } from '@/services/category/records';
import { ProductApi } from '@/services/product/ProductApi';
import type { FacetValue, Product, ProductSearchResult } from '@/services/product/records';
import type { StoreComponent } from '@/utils/flagship/storePage';
import { getFlagshipstoreProductListQuery } from '@/utils/flagship/storeQuery';
import { SortType } from '@/utils/listing/SortType';

/** Which of a store's products are wanted. */
export interface StoreProductsRequest {
  storeCode: string;
  storeMode: number;
  /** Without one it is all that the store sells. */
  categoryCode?: string;
  pageSize: number;
  sort?: string;
  currentPage?: number;
  /** What is ticked, as the end of the search. */
  filterQuery?: string;
}
/** A category with the number of products that the store has in it. */
export interface StoreCategory {
  code: string;
  name?: string;
  count: number;
}

const ALL = '1';

/** The categories right below one in which a store has something, the fullest first. */
export async function getStoreCategories(
  facetValues: readonly FacetValue[] = [],
  categoryCode = ALL,
): Promise<readonly StoreCategory[]> {
  if (facetValues.length === 0) return [];
  const counts = new Map(facetValues.map(({ code, count = 0 }) => [code, count]));
  const { data } = await CategoryApi.getMultiCategories(categoryCode);
  return (data.categories ?? []).flatMap(({ allSubcategories = [] }) =>
    allSubcategories
      .flatMap(({ code, name }: MultiCategory) => {
        const count = counts.get(code);
        return code && count ? [{ code, name, count }] : [];
      })
      .toSorted((a, b) => b.count - a.count),
  );
}

export const categoryValuesOf = ({ facets = [] }: ProductSearchResult) =>
  facets.find(({ code }) => code === 'category')?.values ?? [];

/** One page of what a store sells. */
export const getFlagshipStoreProductsByPage = ({
  storeCode,
  storeMode,
  categoryCode,
  filterQuery = '',
  sort = SortType.Popularity,
  ...page
}: StoreProductsRequest) =>
  ProductApi.searchProductList({
    ...page,
    query: getFlagshipstoreProductListQuery(storeCode, categoryCode, storeMode) + filterQuery,
    sort,
    fields: 'FULL',
    curr: 'HKD',
  });

/** The products that an editor has named, and those of the categories named; each once. */
export async function getBrandPromotionBannersProducts(component: StoreComponent, storeCode: string) {
  const { orderedProductCodes, productCodes = '', categoryCodes } = component;
  const listed = orderedProductCodes || productCodes.trim().replace(/\s+/g, ',');
  const categories = categoryCodes?.trim().replace(/\s+/g, ',');
  const queries = [
    ...(listed ? [listed] : []),
    ...(categories ? [`::category:${categories}:flagshipStore:${encodeURIComponent(storeCode)}`] : []),
  ];
  const found = await Promise.all(
    queries.map((query) => ProductApi.searchProductList({ query, currentPage: 0, fields: 'FULL', filterOOS: false })),
  );
  const products = new Map<string | undefined, Product>();
  for (const product of found.flatMap((answer) => answer.products ?? []))
    if (!products.has(product.code)) products.set(product.code, product);
  return [...products.values()];
}
