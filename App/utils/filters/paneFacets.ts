import { FeatureFlags } from '@/config/FeatureFlags';
import type { Facet, FacetValue } from '@/services/product/records';
import { optionFacets } from '@/utils/listing/appliedFacets';
import { getFacetByfacetCode } from '@/utils/listing/categoryFacet';
import { getFilterCheckBoxArr } from '@/utils/listing/facets';
import { isIncludesChinese } from '@/utils/NullCheckUtils';
import { isPriceFacet } from './filterQuery';
import { priceStops } from './priceStops';

const isCategory = (code = '') => FeatureFlags.facetCategoryCode().includes(code);

function facetsWithChoice(facets: readonly Facet[], cameFrom?: string) {
  const options = optionFacets(facets, cameFrom);
  return facets.filter((facet) => {
    const { code = '', values = [] } = facet;
    if (isPriceFacet(code)) return priceStops(values).length > 1;
    return options.includes(facet) && getFilterCheckBoxArr(facet, undefined, 1).length > 0;
  });
}

/**
 * The facets in the filter pane of a list, in the server's order. If there are several kinds of categories, only the
 * preferred one is included.
 */
export function paneFacets(facets: readonly Facet[] = [], cameFrom?: string) {
  const preferred = getFacetByfacetCode(facets).code;
  return facetsWithChoice(facets, cameFrom).filter(
    ({ code = '' }) => code !== 'isSDD' && (!isCategory(code) || code === preferred),
  );
}

/** The facets in the filter pane of an express list. */
export const expressPaneFacets = (facets: readonly Facet[], cameFrom?: string) =>
  facetsWithChoice(facets, cameFrom).toSorted((a, b) => (b.priority ?? 0) - (a.priority ?? 0));

const NO_VALUES: readonly FacetValue[] = [];

/**
 * A link can open a list with preselected filters. This adds the values that become available when they are removed.
 */
export function mergeFacets(facets: readonly Facet[] = [], newFacets: readonly Facet[] = []): readonly Facet[] {
  const addedFacets = newFacets.filter(({ code }) => !facets.some((facet) => facet.code === code));
  return [
    ...facets.map((facet) => {
      const { values = NO_VALUES } = facet;
      const known = new Set(values.map(({ code }) => code));
      const found = newFacets.find(({ code }) => code === facet.code)?.values ?? NO_VALUES;
      return { ...facet, values: [...values, ...found.filter(({ code }) => !known.has(code))] };
    }),
    ...addedFacets,
  ];
}

const byCount = (a: FacetValue, b: FacetValue) => (b.count ?? 0) - (a.count ?? 0);

/**
 * All values of a facet, in the order of its own list: by count and, except for brands, with Chinese names last.
 * Categories keep the server's order.
 */
export function sortedFacetValues(facet: Facet): readonly FacetValue[] {
  const { code = '', values = [] } = facet;
  if (isCategory(code)) return getFilterCheckBoxArr(facet, undefined, 1);
  if (code === 'masterBrandName') return values.toSorted(byCount);
  const isChinese = ({ name = '' }: FacetValue) => isIncludesChinese(name.charAt(0));
  const others = values.filter((value) => !isChinese(value));
  return [
    ...others.toSorted((a, b) => byCount(a, b) || (a.name ?? '').localeCompare(b.name ?? '')),
    ...values.filter(isChinese).toSorted(byCount),
  ];
}
