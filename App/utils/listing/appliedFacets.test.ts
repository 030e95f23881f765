/*
 * Checks which facets contribute selected filters to the result, depending on the list that the
 * shopper came from.
 */
import { expect, it, vi } from 'vitest';
import { FeatureFlags } from '@/config/FeatureFlags';
import { appliedFacets } from './appliedFacets';

const ticked = (code: string, count: number) => ({
  code,
  values: [{ selected: false }, ...Array.from({ length: count }, () => ({ selected: true }))],
});
/**
 * The counts differ so that a total reveals its facets: 2 is the brands, 5 adds the categories, 9
 * adds searchCategory, and the single price is in none.
 */
const facets = [
  ticked('masterBrandName', 2),
  ticked('Category', 3),
  ticked('searchCategory', 4),
  ticked('priceValue', 1),
];

it.each([
  [undefined, 2],
  ['plpc', 5],
  ['search', 5],
  ['PromotionBrand', 9],
])('counts the selected filters of "%s": %i', (cameFrom, count) => {
  vi.spyOn(FeatureFlags, 'facetCategoryCode').mockReturnValue(['category']);
  expect(appliedFacets({ facets }, cameFrom)).toHaveLength(count);
  expect(appliedFacets(undefined, cameFrom)).toEqual([]);
});
