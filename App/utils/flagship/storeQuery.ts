import type { Facet } from '@/services/product/records';
import { isPriceFacet } from '@/utils/filters/filterQuery';

/** Whose store it is: a brand's, or a supplier's. */
export const StoreMode = { FlagshipStore: 0, SellerCenterStore: 1 } as const;

/** The place of the products among a store's tabs. */
export const FLAGSHIP_PLP_TAB_INDEX = 1;

/** The search for what a store sells, in all or in one category. Codes come from links, so they are encoded. */
export function getFlagshipstoreProductListQuery(storeCode: string, categoryCode?: string, storeMode?: number) {
  const category = categoryCode ? `:category:${encodeURIComponent(categoryCode)}` : '';
  const supplied = storeMode === StoreMode.FlagshipStore ? '' : ':zuduIsSCProduct:true';
  return `:bestSeller:flagshipStore:${encodeURIComponent(storeCode)}${category}${supplied}`;
}

/** What such a search says itself, and the price, which is no value to tick. */
const OWN = ['category', 'flagshipstore', 'zuduisscproduct'];

/** What is ticked, as the end of a search. A plus in a name would be read as a blank. */
export const convertSelectedFacetsIntoQuery = (facets: readonly Facet[] = []) =>
  facets
    .filter(({ code = '' }) => code && !OWN.includes(code.toLowerCase()) && !isPriceFacet(code))
    .flatMap(({ code, values = [] }) =>
      values.flatMap(({ name, selected }) => (name && selected ? `:${code}:${name.replaceAll('+', '@#$')}` : [])),
    )
    .join('');
