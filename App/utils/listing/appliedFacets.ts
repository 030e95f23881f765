import { FeatureFlags } from '@/config/FeatureFlags';
import type { Facet, ProductSearchResult } from '@/services/product/records';

const COUNTED = ['masterbrandname', 'allpromotions', 'zuducountryoforigin', 'zuduadvancedoptions', 'issdd'];
/** Lists that can be narrowed by category too. */
const WITH_CATEGORIES = ['plpc', 'search', 'PromotionBrand', 'ExpressPromotionBrand', 'promotionListingPage'];

/** The facets whose values a shopper can tick. A price range is no value. */
export function optionFacets(facets: readonly Facet[] = [], cameFrom = '') {
  const offered = new Set([
    ...COUNTED,
    ...(WITH_CATEGORIES.includes(cameFrom) ? FeatureFlags.facetCategoryCode().map((code) => code.toLowerCase()) : []),
    ...(cameFrom === 'PromotionBrand' ? ['searchcategory'] : []),
  ]);
  return facets.filter(({ code = '' }) => offered.has(code.toLowerCase()));
}

/** What is ticked in a list's filter. */
export const appliedFacets = ({ facets }: ProductSearchResult = {}, cameFrom?: string) =>
  optionFacets(facets, cameFrom).flatMap((facet) =>
    (facet.values ?? []).filter(({ selected }) => selected).map((value) => ({ facet, value })),
  );
