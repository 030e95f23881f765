import { ProductApi } from './ProductApi';
import type { ProductSearchResult } from './records';

/** The best sellers of each brand, in the order of `codes`. Rejects if one of the searches fails. */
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
      }),
    ),
  );
