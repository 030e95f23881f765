import { FeatureFlags } from '@/config/FeatureFlags';
import type { Facet, ProductSearchResult } from '@/services/product/records';

/** The facets that can be ticked in every list. */
export const FILTERS = ['masterBrandName', 'allPromotions', 'zuduCountryOfOrigin', 'zuduAdvancedOptions', 'isSDD'];
/** Lists that can be narrowed by category too. */
const WITH_CATEGORIES = ['plpc', 'search', 'PromotionBrand', 'ExpressPromotionBrand', 'promotionListingPage'];

/** The facets whose values a shopper can tick. A price range is no value. */
export function optionFacets(facets: readonly Facet[] = [], cameFrom = '') {
  const offered = [
    ...FILTERS,
    ...(WITH_CATEGORIES.includes(cameFrom) ? FeatureFlags.facetCategoryCode() : []),
    ...(cameFrom === 'PromotionBrand' ? ['searchCategory'] : []),
  ].map((code) => code.toLowerCase());
  return facets.filter(({ code = '' }) => offered.includes(code.toLowerCase()));
}

/** What is ticked in a list's filter. */
export const appliedFacets = ({ facets }: ProductSearchResult = {}, cameFrom?: string) =>
  optionFacets(facets, cameFrom).flatMap((facet) =>
    (facet.values ?? []).filter(({ selected }) => selected).map((value) => ({ facet, value })),
  );
