/*
 * Checks which facet is taken as the one with categories, and how a bar is built from its values.
 * The configured codes are mocked as "shelf" before "aisle", so "shelf" is preferred.
 */
import { expect, it, vi } from 'vitest';
import { FeatureFlags } from '@/config/FeatureFlags';
import { setAppStore } from '@/store/AppStore';
import { createAppStore } from '@/store/createAppStore';
import { reducers } from '@/store/reducers';
import { getBuyItAgainCategoryBar, getFacetByfacetCode } from './categoryFacet';

setAppStore(createAppStore(reducers, function* () {}, []).store);
vi.spyOn(FeatureFlags, 'facetCategoryCode').mockReturnValue(['shelf', 'aisle']);

it('finds the category facet by the configured order of preference', () => {
  // The first facet also has the code "shelf", but its facetCode takes precedence, so it only
  // matches "aisle".
  const [aisle, shelf] = [{ facetCode: 'aisle', code: 'shelf' }, { code: 'shelf' }];
  expect(getFacetByfacetCode([{ code: 'brand' }, aisle, shelf])).toBe(shelf);
  expect(getFacetByfacetCode([{ code: 'brand' }, aisle])).toBe(aisle);
  expect([getFacetByfacetCode([{ code: 'brand' }]), getFacetByfacetCode(undefined)]).toEqual([{}, {}]);
});

it('builds the bar from the second-level categories', () => {
  const bar = (code: string, counts: Record<string, number | undefined>, selected?: string) =>
    getBuyItAgainCategoryBar(
      { facets: [{ code, values: Object.entries(counts).map(([value, count]) => ({ code: value, count })) }] },
      selected,
    )?.map((entry) => [entry.code, entry.count, entry.selected]);

  // Only 110000 ends in four or five zeros. Its count ties with the total of 3, and "all" still
  // comes first because sorting is stable.
  expect(bar('category', { '110000': 3, '11000000': 9, '110100': 1 }, 'all')).toEqual([
    ['all', 3, true],
    ['110000', 3, false],
  ]);
  // A missing count adds 0 to the total of 7 and sorts last, but the entry itself keeps undefined.
  expect(bar('aisle', { '110000': undefined, '120000': 2, '130000': 5 }, '120000')).toEqual([
    ['all', 7, false],
    ['130000', 5, false],
    ['120000', 2, true],
    ['110000', undefined, false],
  ]);
  expect(bar('category', { '11': 1 })).toEqual([]);
  expect(getBuyItAgainCategoryBar({})).toBeUndefined();
});
