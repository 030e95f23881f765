/*
 * Checks which facets a filter pane offers, how the values of a facet are sorted, and how
 * preselected filters are merged with values found later. The tests share one mocked list of
 * category codes, set when the module loads, so `shelf` and `aisle` count as categories
 * throughout.
 */
import { expect, it, vi } from 'vitest';
import { FeatureFlags } from '@/config/FeatureFlags';
import { mergeFacets, sortedFacetValues, paneFacets } from './paneFacets';

vi.spyOn(FeatureFlags, 'facetCategoryCode').mockReturnValue(['shelf', 'aisle']);

const facet = (code: string, ...values: string[]) => ({ code, values: values.map((value) => ({ code: value })) });
const facets = [
  facet('isSDD', 'true'),
  facet('aisle', '03010100'),
  facet('masterBrandName', 'A'),
  facet('shelf', '03010100', '03000000'),
  facet('zuduCountryOfOrigin'),
  facet('unknown', 'x'),
  facet('searchCategory', 'x'),
];

it.each([
  ['plpc', ['masterBrandName', 'shelf', 'priceValue']],
  ['PromotionBrand', ['masterBrandName', 'shelf', 'priceValue']],
  ['imageSearch', ['masterBrandName', 'priceValue']],
])('offers only the filters that apply to the list "%s"', (cameFrom, codes) => {
  expect(paneFacets([...facets, facet('priceValue', '3', '5.5')], cameFrom).map(({ code }) => code)).toEqual(codes);
  // Two equal prices collapse into one stop, which leaves no range to choose, whereas 3 and 5.5
  // above give two.
  expect(paneFacets([facet('priceValue', '3', '3')], cameFrom)).toEqual([]);
});

it.each([
  ['masterBrandName', ['茶', 'Oat', 'Ale', '米']],
  ['zuduCountryOfOrigin', ['Ale', 'Oat', '茶', '米']],
])('sorts all values of %s', (code, names) => {
  // Oat and Ale tie at 2: brands keep the given order, because the sort is stable, while other
  // facets compare the names.
  const counts = { 米: 1, Oat: 2, Ale: 2, 茶: 4 };
  const values = Object.entries(counts).map(([name, count]) => ({ name, count }));
  expect(sortedFacetValues({ code, values }).map(({ name }) => name)).toEqual(names);
});

it('also offers values that reappear when a filter is removed', () => {
  const narrowed = [facet('masterBrandName', 'A', 'B'), facet('zuduCountryOfOrigin', 'GR')];
  const now = [facet('zuduCountryOfOrigin', 'HK', 'GR'), facet('allPromotions', 'P'), facet('masterBrandName', 'B')];
  // B is already known and is not added twice. HK goes behind GR, although the newer list has it
  // first.
  expect(mergeFacets(narrowed, now)).toEqual([
    facet('masterBrandName', 'A', 'B'),
    facet('zuduCountryOfOrigin', 'GR', 'HK'),
    facet('allPromotions', 'P'),
  ]);
});
