import { FeatureFlags } from '@/config/FeatureFlags';
import type { Facet, ProductSearchResult } from '@/services/product/records';

/** The category that stands for the whole shop narrows nothing. */
const WHOLE_SHOP = '1';
function withoutWholeShop(facets: readonly Facet[] = []) {
  const categories = FeatureFlags.facetCategoryCode();
  return facets.map((facet) =>
    categories.includes(facet.code ?? '')
      ? { ...facet, values: facet.values?.filter(({ code }) => code !== WHOLE_SHOP) }
      : facet,
  );
}

/** A search's answer as the app keeps it. */
export const normalizeSearchResult = (answer: ProductSearchResult): ProductSearchResult => ({
  ...answer,
  products: (answer.products ?? []).map((product) => ({ ...product, itemCode: product.code })),
  facets: withoutWholeShop(answer.facets),
});
