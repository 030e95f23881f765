/*
 * Finds the facet with categories in a search answer and turns its values into the entries of a
 * bar. The bar prefers a facet called "category" and falls back to the configured codes.
 */
import { FeatureFlags } from '@/config/FeatureFlags';
import { I18n } from '@/i18n';

interface FacetValue {
  code?: string | number;
  name?: string;
  count?: number;
}
export interface Facet {
  facetCode?: string;
  code?: string;
  name?: string;
  values?: readonly FacetValue[];
}

/**
 * The code is only compared when a facet has no facetCode.
 */
const withCode = (facets: readonly Facet[], wanted: string) =>
  facets.find(({ facetCode, code }) => (facetCode ?? code) === wanted);

/** The facet with the categories, by the configured order of preference. */
export function getFacetByfacetCode(facets: readonly Facet[] | null | undefined): Facet {
  if (!Array.isArray(facets)) return {};
  // The outer loop runs over the codes, so their order decides, not the order of the facets.
  for (const code of FeatureFlags.facetCategoryCode()) {
    const facet = withCode(facets, code);
    if (facet) return facet;
  }
  return {};
}

/** The second-level categories of what a member has bought, sorted by product count, with "all" first. */
export function getBuyItAgainCategoryBar({ facets = [] }: { facets?: readonly Facet[] }, selected?: string) {
  const { values } = withCode(facets, 'category') ?? getFacetByfacetCode(facets);
  const entries = values
    ?.filter(({ code }) => /(^|[^0])0{4,5}$/.test(String(code)))
    .map((value) => ({ ...value, selected: value.code === selected }));
  // Returns undefined without values and an empty list when none pass, so "all" never stands
  // alone.
  if (!entries?.length) return entries;
  const count = entries.reduce((sum, entry) => sum + (entry.count ?? 0), 0);
  const all = { code: 'all', name: I18n.t('buyItAgainCategoryBar.all'), selected: selected === 'all', count };
  // The total is at least as large as each count, and a stable sort keeps "all" ahead on a tie.
  return [all, ...entries].sort((a, b) => (b.count ?? 0) - (a.count ?? 0));
}
