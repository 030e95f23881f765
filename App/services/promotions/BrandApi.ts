/*
 * Loads brand records by code and searches for a brand's products, the latter through
 * `SearchClient`, which takes `query` out of the params and encodes it, so that callers can pass
 * it either plain or as the shop encoded it.
 */
import { getPublic, commerceUrl } from '@/services/http/commerce';
import type { ApiResult, Fields } from '@/services/http/options';
import type { ProductSearchResult } from '@/services/product/records';
import { SearchClient } from '@/services/product/searchClient';
import type { BrandRecord } from '@/services/product/searchRecords';

export const BrandApi = {
  /** `codes` is comma-separated. */
  getBrandList: (params: { codes: string }) => getPublic<{ brands?: readonly BrandRecord[] }>(['brands'], params),
  /** Searches for products with a query such as ":bestSeller:productBrandCode:B1". */
  getBrandListByName: async (params: Fields) =>
    SearchClient.get<ApiResult<ProductSearchResult>>(commerceUrl(['products', 'search']), {
      params: { ...params, $config: { newApi: true, action: 'Get Brand Product List' } },
    }),
};
