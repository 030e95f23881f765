import { ProductApi } from './ProductApi';
import type { ProductSearchResult } from './records';

/** The best sellers of each brand, in the brands' order. A brand whose search fails has none. */
export const getProductsByBrand = (codes: readonly string[]): Promise<ProductSearchResult[]> =>
  Promise.all(
    codes.map((code) =>
      ProductApi.searchProductList({
        currentPage: 0,
        pageSize: 20,
        query: `:productBrandCode:productBrandCode:${code}`,
        sort: 'bestSeller',
        curr: 'HKD',
        fields: 'FULL',
      }).catch(() => ({})),
    ),
  );
