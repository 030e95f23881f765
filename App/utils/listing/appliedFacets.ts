import { FeatureFlags } from '@/config/FeatureFlags';
import type { Facet, ProductSearchResult } from '@/services/product/records';

/** The facets that every list can be filtered by. */
export const FILTER_FACETS = [
  'masterBrandName',
  'allPromotions',
  'zuduCountryOfOrigin',
  'zuduAdvancedOptions',
  'isSDD',
];
/** Lists that can also be filtered by category. */
const WITH_CATEGORIES = ['plpc', 'search', 'PromotionBrand', 'ExpressPromotionBrand', 'promotionListingPage'];

/** The facets whose values a shopper can select. A price range is not one of them. */
export function optionFacets(facets: readonly Facet[] = [], cameFrom = '') {
  const offeredFacets = [
    ...FILTER_FACETS,
    ...(WITH_CATEGORIES.includes(cameFrom) ? FeatureFlags.facetCategoryCode() : []),
  ].map((code) => code.toLowerCase());
  return facets.filter(({ code = '' }) => offeredFacets.includes(code.toLowerCase()));
}

/** The selected filters of a list. */
export function appliedFacets({ facets = [] }: ProductSearchResult = {}, cameFrom?: string) {
  const options = optionFacets(facets, cameFrom);
  // A brand's page also counts this facet, although its filter pane does not offer it.
  const isCounted = (facet: Facet) =>
    options.includes(facet) || (cameFrom === 'PromotionBrand' && facet.code?.toLowerCase() === 'searchcategory');
  return facets
    .filter(isCounted)
    .flatMap((facet) => (facet.values ?? []).filter(({ selected }) => selected).map((value) => ({ facet, value })));
}
