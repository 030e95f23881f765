/*
 * Checks which values of a facet a filter offers and in what order, and the level derived from a
 * category code.
 */
import { expect, it, vi } from 'vitest';
import { FeatureFlags } from '@/config/FeatureFlags';
import { getFilterCheckBoxArr, getLevelByCode } from './facets';

// The value with the count 9 is the supplier. Position 4 lies beyond the two others, so it comes
// last; position 1 puts it first.
it.each([
  [[5, 9, 1], 4, [5, 1, 9]],
  [[5, 9, 1], 1, [9, 5, 1]],
])('sorts %o, with the supplier at position %d', (counts, position, sorted) => {
  const values = counts.map((count) => ({ code: count === 9 ? '商戶直送' : 'x', count }));
  expect(getFilterCheckBoxArr({ code: 'options', values }, undefined, position).map(({ count }) => count)).toEqual(
    sorted,
  );
});

it('offers only third-level categories', () => {
  vi.spyOn(FeatureFlags, 'facetCategoryCode').mockReturnValue(['category']);
  // Just 03010100 ends in exactly two zeros.
  const values = ['03000000', '03010000', '03010100', '03010101'].map((code) => ({ code }));
  expect(getFilterCheckBoxArr({ code: 'category', values }, undefined, 4)).toEqual([{ code: '03010100' }]);
});

it.each([
  [{ categoryCode: '04000000' }, 0],
  [{ categoryCode: '04010100' }, 2],
  [{ categoryCode: '04000000', contentType: 'PLOPC' }, 2],
  [{}, 2],
])('%o is at level %d', (params, level) => expect(getLevelByCode(params)).toBe(level));
