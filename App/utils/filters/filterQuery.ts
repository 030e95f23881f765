import type { ProductSearchResult } from '@/services/product/records';
import { optionFacets } from '@/utils/listing/appliedFacets';
import { decodeQuery } from '@/utils/listing/queryText';

// Filters edit the server's own query, "free text:sort:facet:value:facet:value", and leave its other fields unchanged.

/** The lowest and highest price, in whole dollars. */
export type PriceRange = readonly [lowest: number, highest: number];

export const isPriceFacet = (code = '') => code.toLowerCase() === 'pricevalue';

const termsOf = (query = '') => {
  const fields = query.split(':');
  // A query without a sort order has one field fewer at the start.
  const beginning = fields.length % 2 === 0 ? 2 : 1;
  const rest = fields.slice(beginning);
  const terms = rest.flatMap((code, index) => (index % 2 ? [] : [{ code, value: rest[index + 1] ?? '' }]));
  return { prefix: fields.slice(0, beginning), terms };
};
const joinTerms = ({ prefix, terms }: ReturnType<typeof termsOf>) =>
  [...prefix, ...terms.flatMap(({ code, value }) => [code, value])].join(':');

/** The current price range, if there is one. */
export function appliedPrice({ breadcrumbs = [] }: ProductSearchResult): PriceRange | undefined {
  const range = breadcrumbs.find(({ facetCode }) => isPriceFacet(facetCode))?.facetValueCode ?? '';
  const [, lowest, highest] = /([\d.]+) TO ([\d.]+)/.exec(decodeQuery(range)) ?? [];
  return highest ? [Math.floor(Number(lowest)), Math.ceil(Number(highest))] : undefined;
}

/** Replaces the price range, or removes it if no new one is given. */
export function priceQuery({ currentQuery }: ProductSearchResult, range?: PriceRange) {
  const { prefix, terms } = termsOf(currentQuery?.query?.value);
  const others = terms.filter(({ code }) => !isPriceFacet(code));
  const term = range && { code: 'priceValue', value: `[${range[0]} TO ${range[1]}]` };
  return joinTerms({ prefix, terms: term ? [...others, term] : others });
}

/** The selected values of a facet. A search without results no longer lists them among its facets. */
export function selectedValues({ facets = [], breadcrumbs = [] }: ProductSearchResult, facet: string) {
  const listedTerms = new Map(
    facets.find(({ code }) => code === facet)?.values?.map((value) => [value.code, value.selected]),
  );
  const appliedTerms = breadcrumbs
    .filter(({ facetCode }) => facetCode === facet)
    .map(({ facetValueCode }) => facetValueCode);
  return new Set([
    ...[...listedTerms].flatMap(([code, isSelected]) => (isSelected ? code : [])),
    ...appliedTerms.filter((code) => listedTerms.get(code) === undefined),
  ]);
}

/** Removes these values of a facet from the query. Others stay, such as one that defines the whole list. */
export function removeFacetValues({ currentQuery }: ProductSearchResult, facet: string, values: readonly string[]) {
  const { prefix, terms } = termsOf(currentQuery?.query?.value);
  return joinTerms({
    prefix,
    terms: terms.filter(({ code, value }) => code !== facet || !values.includes(decodeQuery(value))),
  });
}

const PLACES = ['category', 'flagshipStore'];

/** Removes the filters that were preselected by the link that opened a list. */
export function withoutPreselectedFilters(query: string) {
  const { prefix, terms } = termsOf(query);
  const placeIndex = terms.findIndex(({ code }) => PLACES.includes(code));
  if (placeIndex < 0) return query;
  const isTick = ({ code }: { code: string }) => isPriceFacet(code) || optionFacets([{ code }]).length > 0;
  return joinTerms({ prefix, terms: terms.filter((term, at) => at < placeIndex || !isTick(term)) });
}

/** The server reads the second field as the sort order, so it may be empty but must be there. */
export function withSortField(query: string, { sorts }: ProductSearchResult) {
  const trimmed = query.replace(/:+$/, '');
  if (!sorts) return trimmed;
  const isSort = (field: string) => sorts.some(({ code }) => code === field);
  const [text = '', second, ...rest] = trimmed.split(':');
  if (!second) return trimmed;
  const isSorted = [second, ...rest].some(isSort);
  if (isSorted === isSort(second)) return isSorted ? trimmed : [text, '', second, ...rest].join(':');
  return [text, ...rest].join(':');
}
