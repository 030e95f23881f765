import { FeatureFlags } from '@/config/FeatureFlags';
import type { Facet, ProductSearchResult } from '@/services/product/records';

/** The category for the whole shop, which is useless as a filter. */
const WHOLE_SHOP = '1';
function withoutWholeShop(facets: readonly Facet[] = []) {
  const categories = FeatureFlags.facetCategoryCode();
  return facets.map((facet) =>
    categories.includes(facet.code ?? '')
      ? { ...facet, values: facet.values?.filter(({ code }) => code !== WHOLE_SHOP) }
      : facet,
  );
}

/** Converts a search response to the form that the app uses. */
export const normalizeSearchResult = (answer: ProductSearchResult): ProductSearchResult => ({
  ...answer,
  products: (answer.products ?? []).map((product) => ({ ...product, itemCode: product.code })),
  facets: withoutWholeShop(answer.facets),
});
