import { CategoryApi } from '@/services/category/CategoryApi';
import type { MultiCategory } from '@/services/category/records';
import { ProductApi } from '@/services/product/ProductApi';
import type { FacetValue, Product, ProductSearchResult } from '@/services/product/records';
import type { StoreComponent } from '@/utils/flagship/storePage';
import { getFlagshipstoreProductListQuery } from '@/utils/flagship/storeQuery';
import { SortType } from '@/utils/listing/SortType';

/** Selects a page of a store's products. */
export interface StoreProductsRequest {
  storeCode: string;
  storeMode: number;
  /** By default, the products of all categories. */
  categoryCode?: string;
  pageSize: number;
  sort?: string;
  currentPage?: number;
  /** The selected filters, appended to the search query. */
  filterQuery?: string;
}
/** A category with the store's number of products in it. */
export interface StoreCategory {
  code: string;
  name?: string;
  count: number;
}

const ALL = '1';

/** The direct subcategories in which a store has products, largest first. */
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

/** One page of a store's products. */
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

/** The products that an editor has listed, and those of the listed categories, without duplicates. */
export async function getBrandPromotionBannersProducts(component: StoreComponent, storeCode: string) {
  const { orderedProductCodes, productCodes = '', categoryCodes } = component;
  const wantedCodes = orderedProductCodes || productCodes.trim().replace(/\s+/g, ',');
  const categories = categoryCodes?.trim().replace(/\s+/g, ',');
  const queries = [
    ...(wantedCodes ? [wantedCodes] : []),
    ...(categories ? [`::category:${categories}:flagshipStore:${encodeURIComponent(storeCode)}`] : []),
  ];
  const foundProducts = await Promise.all(
    queries.map((query) => ProductApi.searchProductList({ query, currentPage: 0, fields: 'FULL', filterOOS: false })),
  );
  const products = new Map<string | undefined, Product>();
  for (const product of foundProducts.flatMap((answer) => answer.products ?? []))
    if (!products.has(product.code)) products.set(product.code, product);
  return [...products.values()];
}
