import type { FacetValue, Product } from '@/services/product/records';
import type { Autocompletion } from '@/services/product/searchRecords';
import { getFacetByfacetCode } from '@/utils/listing/categoryFacet';

export interface SearchSuggestions {
  /** The text that the suggestions are for. */
  typed: string;
  terms: readonly string[];
  hashtag?: string;
  categories: readonly FacetValue[];
  stores: readonly FacetValue[];
  products: readonly Product[];
  brandCodes: readonly string[];
}

const isWholeShop = (query = '') => /category:1(:|$)/.test(query);
const MAX_TERMS = 5;
const MAX_PLACES = 3;
const PRODUCTS = 4;
const BRANDS = 5;

const topValues = (values: readonly FacetValue[] = []) =>
  values.toSorted((a, b) => (b.count ?? 0) - (a.count ?? 0)).slice(0, MAX_PLACES);

/** Selects the suggestions to show from the server's response. */
export function suggestionsFor(
  typed: string,
  answer: Autocompletion,
  ownStores: readonly string[] = [],
): SearchSuggestions {
  const { suggestions = [], facets = [], products = [], hashTagList = [] } = answer;
  const [hashtag] = hashTagList;
  const valuesOf = (code?: string) => facets.find((facet) => facet.code === code)?.values ?? [];
  const categories = valuesOf(getFacetByfacetCode(facets).code).filter(
    ({ query }) => !isWholeShop(query?.query?.value),
  );
  const stores = valuesOf('flagshipStore').filter(({ name = '' }) => ownStores.includes(name));
  const brandCodes = valuesOf('productBrandCode').flatMap(({ name }) => name || []);
  return {
    typed,
    terms: suggestions.flatMap(({ term }) => term || []).slice(0, hashtag ? MAX_TERMS - 1 : MAX_TERMS),
    hashtag,
    categories: topValues(categories),
    stores: topValues(stores),
    products: products.slice(0, PRODUCTS),
    brandCodes: brandCodes.slice(0, BRANDS),
  };
}
