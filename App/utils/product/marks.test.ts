/*
 * Checks which marks a set of flags produces and in what order, by their translated names.
 */
import { expect, it } from 'vitest';
import { I18n } from '@/i18n';
import '@/store';
import { getMarksByArr } from './marks';

// The first row lists its flags in another order than the marks, which follow the generator's
// calls.
it.each([
  [
    ['healthySalt', 'zuduNewInIcon', 'zudubestSellerIcon'],
    ['New in', 'Best seller', 'Low in salt'],
  ],
  [['zuduFrozenIcon', 'zuduChilledIcon'], ['Chilled']],
  [['zuduIsRefillIcon', 'zuduIsBiodegradableIcon'], ['Sustainable']],
  [['zuduBestSellerIcon', 'countryOfOrigin'], ['Country of origin']],
  [null, []],
])('marks a product with %o as %o', (flags, names) => {
  expect(getMarksByArr(flags).map(({ label }) => I18n.textOf(label))).toEqual(names);
});
