/*
 * Tests the functions that choose and order what the product's page offers, without rendering
 * anything. The products are bare objects that carry little more than a code, stock and delivery
 * methods.
 */
import { expect, it } from 'vitest';
import type { Product } from '@/services/product/records';
import { sortBuyableFirst } from '../promotions/sortBuyableFirst';
import { hasAnythingForYou, boughtTogetherProduct } from './forYou';
import { productTags } from './productTags';

const soldOut = { stockLevelStatus: 'outOfStock' };
/**
 * `b` and `c` have no stock data, which counts as available.
 */
const [a, b, c] = [{ code: 'a', stock: soldOut }, { code: 'b' }, { code: 'c' }] as const;

// In the last case `c` is the only one in stock, but the last product of a list is never offered.
it.each<[string, Product[], string | undefined]>([
  ['the first available product', [a, b, c], 'b'],
  ['nothing when there is only one product', [b], undefined],
  ['nothing when only the last is available', [a, a, c], undefined],
])('under "frequently bought together", offers %s', (_, products, code) => {
  expect(boughtTogetherProduct({ products })?.code).toBe(code);
  // The second list is empty, so the answer depends on the first list alone. In the next line one
  // similar product is enough, whatever the first list yields.
  expect(hasAnythingForYou({ productsArr1: { products }, productsArr2: [] })).toBe(code !== undefined);
  expect(hasAnythingForYou({ productsArr1: { products }, productsArr3: [b] })).toBe(true);
});

it('returns the tags of one language, or none if any of them has no text', () => {
  // The one empty text makes the whole Chinese list come back empty, while the English list is
  // unaffected.
  const tags = {
    tags_en: [{ display: 'Tea' }, { display: 'Green' }],
    tags_zh_hk: [{ display: '茶' }, { display: '' }],
  };
  expect([productTags(tags, 'EN'), productTags(tags, 'ZT'), productTags({})]).toEqual([tags.tags_en, [], []]);
});

it('lists available products first, then those for another delivery method, then sold-out ones, each only once', () => {
  const home = { zuduSupportedDeliveryMethods: ['HomeDelivery'] };
  const store = { zuduSupportedDeliveryMethods: ['ClickAndCollect'] };
  const both = { zuduSupportedDeliveryMethods: ['HomeDelivery', 'ClickAndCollect'] };
  const products = [
    { code: 'store', ...store },
    { code: 'gone', ...both, stock: soldOut },
    { code: 'storeGone', ...store, stock: soldOut },
    { code: 'home', ...home },
    { code: 'both', ...both },
  ];
  const codes = (way: object) => sortBuyableFirst(products, way).map(({ code }) => code);
  // `storeGone` can't be delivered at home, so it stays with `store` in the group for other
  // methods, ahead of `gone`, which could be delivered but is sold out. With collection both
  // sold-out products support the method and come last, in their original order.
  expect(codes({ isHD: true })).toEqual(['home', 'both', 'store', 'storeGone', 'gone']);
  expect(codes({ isCC: true })).toEqual(['store', 'both', 'home', 'gone', 'storeGone']);
});
