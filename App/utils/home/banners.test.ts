/*
 * Checks that banners are gathered from one section of a page, in order.
 */
import { expect, it } from 'vitest';
import { parseHybrisBannerList } from './banners';

it('collects the banners of the upper section, even if data is missing', () => {
  const sections = [
    null,
    { position: 'Section1A', components: [{ lmtBanners: [1] }] },
    { position: 'Section1B', components: [{ lmtBanners: [2, 3] }, null, {}, { lmtBanners: [4] }] },
    { position: 'Section1B', components: [{ lmtBanners: [5] }] },
  ];
  // Banner 5 is missing because only the first section with the matching position is read; null or
  // empty components add nothing.
  expect(parseHybrisBannerList(sections)).toEqual([2, 3, 4]);
  expect([undefined, [], [{ position: 'Section1B' }]].map(parseHybrisBannerList)).toEqual([[], [], []]);
});
