import { FeatureFlags } from '@/config/FeatureFlags';
import type { ProductSearchResult } from '@/services/product/records';

const COUNTED = ['masterbrandname', 'allpromotions', 'zuducountryoforigin', 'zuduadvancedoptions', 'issdd'];
/** Lists that can be narrowed by category too. */
const WITH_CATEGORIES = ['plpc', 'search', 'PromotionBrand'];

/** How many values are ticked in a list's filter. A price range is no value. */
export function countAppliedFacets({ facets = [] }: ProductSearchResult = {}, cameFrom = '') {
  const counted = new Set([
    ...COUNTED,
    ...(WITH_CATEGORIES.includes(cameFrom) ? FeatureFlags.facetCategoryCode().map((code) => code.toLowerCase()) : []),
    ...(cameFrom === 'PromotionBrand' ? ['searchcategory'] : []),
  ]);
  return facets
    .filter(({ code = '' }) => counted.has(code.toLowerCase()))
    .flatMap(({ values = [] }) => values.filter(({ selected }) => selected)).length;
}
