import type { Facet } from '@/services/product/records';
import { isPriceFacet } from '@/utils/filters/filterQuery';

/** Whether a store belongs to a brand or to a supplier. */
export const StoreMode = { FlagshipStore: 0, SellerCenterStore: 1 } as const;

/** The index of the products tab on a store's page. */
export const FLAGSHIP_PLP_TAB_INDEX = 1;

/** The query for a store's products, either all or in one category. Codes come from links, so they are encoded. */
export function getFlagshipstoreProductListQuery(storeCode: string, categoryCode?: string, storeMode?: number) {
  const category = categoryCode ? `:category:${encodeURIComponent(categoryCode)}` : '';
  const supplied = storeMode === StoreMode.FlagshipStore ? '' : ':zuduIsSCProduct:true';
  return `:bestSeller:flagshipStore:${encodeURIComponent(storeCode)}${category}${supplied}`;
}

/**
 * Facets that the query for a store already contains. The price is left out too, because it has no values to select.
 */
const OWN = ['category', 'flagshipstore', 'zuduisscproduct'];

/** The selected facets, as the end of a query. A plus in a name would be read as a space. */
export function convertSelectedFacetsIntoQuery(facets: readonly Facet[] = []) {
  let query = '';
  for (const { code, values = [] } of facets) {
    if (!code || OWN.includes(code.toLowerCase()) || isPriceFacet(code)) continue;
    for (const { name, selected } of values) if (name && selected) query += `:${code}:${name.replaceAll('+', '@#$')}`;
  }
  return query;
}
