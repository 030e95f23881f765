import type { Product } from './catalogue';
import { findCollection } from './collections';
import { findFacet, hasName, sellingPrice, type Facet } from './facets';

/** A condition of a query, such as category 04010100. */
export interface QueryTerm {
  code: string;
  value: string;
  facet: Facet;
}

/** "free text:sort:facet:value:facet:value"; the sort may be missing, and unknown facets are ignored. */
export function readQuery(query: string) {
  const [text = '', ...rest] = query.replace(/:+$/, '').split(':');
  const sort = rest.length % 2 ? rest.shift() : undefined;
  const terms = rest.flatMap((code, index): QueryTerm[] => {
    const facet = index % 2 ? undefined : findFacet(code);
    return facet ? [{ code, value: rest[index + 1] ?? '', facet }] : [];
  });
  return { text: text.trim(), sort, terms };
}

const encode = (text: string) => encodeURIComponent(text).replaceAll('%20', '+');

export function writeQuery(text: string, sort: string, terms: Pick<QueryTerm, 'code' | 'value'>[]) {
  const value = [text, sort, ...terms.flatMap((term) => [term.code, term.value])].map(encode).join(':');
  return { query: { value }, url: `/search?q=${encodeURIComponent(value)}` };
}

export function matchesTerm(product: Product, { facet, value }: QueryTerm, collects = false) {
  const [, lowest, highest] = /^\[(.+) TO (.+)\]$/.exec(value) ?? [];
  if (highest) {
    const price = sellingPrice(product, collects);
    return price >= Number(lowest) && price <= Number(highest);
  }
  const collection = findCollection(value);
  if (collection) return collection.holds(product);
  return facet.valuesOf(product, collects).some((one) => value.split(',').some((name) => hasName(one, name)));
}

const isWithin = (inner: QueryTerm, outer: QueryTerm) =>
  inner.value !== outer.value &&
  /^\d{8}$/.test(outer.value) &&
  inner.value.startsWith(outer.value.replace(/(00)+$/, ''));

/** A subcategory replaces the category that contains it. */
export const innermost = (terms: QueryTerm[]) => terms.filter((term) => !terms.some((other) => isWithin(other, term)));
export const outermost = (terms: QueryTerm[]) => terms.filter((term) => !terms.some((other) => isWithin(term, other)));
