import { FeatureFlags } from '@/config/FeatureFlags';
import { I18n } from '@/i18n';
import type { Facet, FacetValue, ProductSearchResult } from '@/services/product/records';
import { safeDecode } from '@/utils/text';
import { getFacetByfacetCode } from './categoryFacet';

/** How a filter sheet renders a facet. */
export const FilterComponentType = {
  space_line: 'spaceLine',
  option: 'option',
  tag: 'tag',
  price: 'price',
  checkbox: 'checkbox',
  multiCheckbox: 'multiCheckbox',
} as const;

/** The sort orders of the express lists, with the last part of their text keys, which start with "sorterFilterBar.". */
export const SortTypeTrans: Readonly<Record<string, string | undefined>> = {
  bestSeller: 'popularity',
  new: 'new',
  bestOffer: 'bestOffer',
  price_asc: 'price-asc',
  price_desc: 'price-desc',
  topRated: 'rating',
  mostRelevant: 'mostRelevant',
  'price-asc': 'price_asc',
  'price-desc': 'price_desc',
};

export const facetsDataHandle = (facets?: readonly Facet[] | null) => [...(facets ?? [])];

const SUPPLIER = ['Supplier Direct Delivery', '商戶直送'];
const isSupplier = ({ code = '' }: FacetValue) => SUPPLIER.includes(code);

/** The values of a facet, sorted by count. "Supplier Direct Delivery" has a fixed position, counted from 1. */
export function getFilterCheckBoxArr({ code = '', values }: Facet, _: unknown, position: number): FacetValue[] {
  if (!values) return [];
  // Only third-level categories are offered, in the server's order.
  if (FeatureFlags.facetCategoryCode().includes(code))
    return values.filter((value) => /[^0]00$/.test(value.code ?? ''));
  const sorted = values.toSorted((a, b) => (b.count ?? 0) - (a.count ?? 0));
  const others = sorted.filter((value) => !isSupplier(value));
  return [...others.slice(0, position - 1), ...sorted.filter(isSupplier), ...others.slice(position - 1)];
}

/** A category's value with its query decoded. */
export const handleOnCategoryItemClickValue = ({ query, ...value }: FacetValue): FacetValue => ({
  ...value,
  query: { query: { value: safeDecode(query?.query?.value ?? '') }, url: safeDecode(safeDecode(query?.url ?? '')) },
});

/** A single tag for all items, if the answer has a facet with categories. */
export const getCategoryTagBarDataOld = (categoryCode: string, response?: ProductSearchResult) =>
  response?.facets?.some((facet) => facet === getFacetByfacetCode(response.facets))
    ? [{ name: I18n.t('search.allItems'), categoryCode }]
    : [];

/** A list's depth in the menu, as far as its code shows. */
export const getLevelByCode = ({ categoryCode, contentType }: { categoryCode?: string; contentType?: string }) =>
  categoryCode?.endsWith('0000') && contentType !== 'PLOPC' ? 0 : 2;

export const ProductListScreen = { normalPLP: 'ProductListing', expressPLP: 'ExpressProductListScreen' } as const;
