/*
 * Checks the helpers behind the store pages: the search queries for a store's products, the
 * grouping and order of the store lists, and the reading of page content. The content comes as
 * loosely typed data, so one test feeds in malformed parts and expects them to drop out without an
 * error. Banner ids read from a page are then matched with banners that were loaded separately.
 */
import { expect, it } from 'vitest';
import type { CmsPage } from '@/services/product/pageRecords';
import { formFlagshipStoresResponse, sortAllStoresTabData, sortByFlagshipStore } from './storeGroups';
import { bannersOf, readComponent, readStorePage } from './storePage';
import { convertSelectedFacetsIntoQuery, getFlagshipstoreProductListQuery, StoreMode } from './storeQuery';

// In the last row the colons of the store code become %3A, so a code cannot add a term of its own
// to the query. Its empty category is left out like a missing one.
it.each<[query: string, ...Parameters<typeof getFlagshipstoreProductListQuery>]>([
  [':bestSeller:flagshipStore:S1', 'S1', undefined, StoreMode.FlagshipStore],
  [':bestSeller:flagshipStore:S1:category:C1:zuduIsSCProduct:true', 'S1', 'C1', StoreMode.SellerCenterStore],
  [':bestSeller:flagshipStore:S1%3Acategory%3AC2', 'S1:category:C2', '', StoreMode.FlagshipStore],
])('searches only in the store: %s', (query, ...asked) => {
  expect(getFlagshipstoreProductListQuery(...asked)).toBe(query);
});

it('adds the selected facets to the query, except for the store, its category and the price', () => {
  const selected = (name: string) => ({ name, selected: true });
  // `Category` is skipped although its case differs, because codes are compared in lower case.
  // `isSDD` has no values at all and must not break the loop.
  const facets = [
    { code: 'masterBrandName', values: [selected('A+ Foods'), { name: 'Newmoor' }, selected('50% off')] },
    { code: 'Category', values: [selected('Tea')] },
    { code: 'priceValue', values: [selected('$10')] },
    { code: 'isSDD' },
  ];
  expect(convertSelectedFacetsIntoQuery(facets)).toBe(':masterBrandName:A@#$ Foods:masterBrandName:50% off');
});

it('returns six featured stores separately, and sorts the others by name', () => {
  // Seven stores are featured but only six fit, so the last one, "zeta 6", has to turn up among
  // the others instead of getting lost.
  const featured = Array.from({ length: 7 }, (_, code) => ({
    code: `f${code}`,
    name: `zeta ${code}`,
    isFeatured: true,
  }));
  // The store without a name is sorted by its code, `k1`, but grouped by its missing name. It
  // therefore lands in `byNum` and not in `kToR`.
  const others = [{ name: 'beta' }, { name: 'Alpha' }, { name: '霧間茶' }, { code: 'k1' }, { name: '123 Shop' }];
  const { feature, all } = formFlagshipStoresResponse({ flagshipStores: [...featured, ...others] });
  const groups = Object.entries(sortAllStoresTabData(all)).map(([group, stores]) => [
    group,
    stores.map(({ name, code }) => name ?? code),
  ]);
  expect(feature).toEqual(featured.slice(0, 6));
  expect(Object.fromEntries(groups)).toEqual({
    all: ['123 Shop', 'Alpha', 'beta', 'k1', 'zeta 6', '霧間茶'],
    aToJ: ['Alpha', 'beta'],
    kToR: [],
    sToZ: ['zeta 6'],
    byNum: ['123 Shop', 'k1', '霧間茶'],
  });
});

// Codes S1 to S4 belong to the stores in their given order, so S2 is "b". Stores of equal rank,
// here "a" and "c", keep their order. Without codes not even the own chain moves.
it.each([
  [['S2'], ['larchmart', 'b', 'a', 'c']],
  [[], ['a', 'b', 'larchmart', 'c']],
])('puts the shop’s own chain first, followed by the stores %j, if any are given', (codes, names) => {
  const stores = ['a', 'b', 'larchmart', 'c'].map((name, at) => ({ name, code: `S${at + 1}` }));
  // The same array must come back, since the list is sorted in place; the next line relies on that
  // by reading `stores` again.
  expect(sortByFlagshipStore(stores, codes)).toBe(stores);
  expect(stores.map(({ name }) => name)).toEqual(names);
});

it('ignores the parts of a store page that it cannot read', () => {
  const slot = (slotId: string, ...component: object[]) => ({ slotId, components: { component } });
  const PRODUCTS = 'K7BannerProductCarouselsComponent';
  const page = {
    contentSlots: {
      contentSlot: [
        { slotId: 'FlagshipLandingOtherBrandsSlot' },
        { slotId: 'FlagshipLandingFeatureBrandSlot', components: { component: { uid: 'no list' } } },
        slot('FlagshipLandingMainBannersSlot', {
          typeCode: 'K7RotatingImagesComponent',
          banners: ' banner_10  banner_2 banner_10',
        }),
        slot('FlagshipLandingBackgroundBannerSlot', { typeCode: 'K7BannerComponent', media: 'broken' }),
        slot(
          'FlagshipLandingOwnBrandBannerProductCarouselsSlot',
          { typeCode: 'K7SpinningWheelComponent', title: 'Unknown' },
          { typeCode: PRODUCTS, title: { en: 'No text' }, banner: { media: { url: '/b.jpg' } }, productCodes: 7 },
        ),
      ],
    },
  } as CmsPage;
  const { main, background, blocks } = readStorePage(page, StoreMode.FlagshipStore);
  expect(background).toBeUndefined();
  expect(blocks).toEqual([expect.objectContaining({ title: undefined, picture: '/b.jpg', productCodes: undefined })]);

  // Only whole ids match, and banners without an image are left out.
  const banner = (uid: string, url?: string) => readComponent({ uid, media: { url } });
  // The ids read from the page are banner_10 and banner_2, without the duplicate. Of these,
  // banner_2 has no image, and banner_1 was not asked for.
  const banners = bannersOf(main, [banner('banner_1', '/1'), banner('banner_2'), banner('banner_10', '/10')]);
  expect(banners.map(({ uid }) => uid)).toEqual(['banner_10']);
  expect(readStorePage(undefined, StoreMode.SellerCenterStore).blocks).toEqual([]);
});
