import { expect, it } from 'vitest';
import { onWindowNarrowed, onWindowWidened } from './windowChanges';

const listing = { key: 'list', name: 'ProductListing' };
const product = { key: 'tea', name: 'ProductDetail', params: { itemCode: '101' } };

it.each([
  ['the product that was opened from it', [listing, product], 'tea'],
  ['nothing when another page is on top', [listing, product, { key: 'cart', name: 'Cart' }], undefined],
  ['nothing when the page is not a product', [listing, { key: 'cart', name: 'Cart' }], undefined],
  ['nothing when the page names no product', [listing, { ...product, params: undefined }], undefined],
  ['nothing when the list itself is on top', [product, listing], undefined],
])('moves beside the list when the window widens: %s', (_, routes, popRouteKey) =>
  expect(onWindowWidened(routes, 'list', 'ProductDetail')?.popRouteKey).toBe(popRouteKey),
);

it('when the window narrows, opens the product as a page, unless another screen is focused', () => {
  expect([onWindowNarrowed(product.params, true), onWindowNarrowed(product.params, false)]).toEqual([
    product.params,
    undefined,
  ]);
});
