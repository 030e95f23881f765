import { expect, it } from 'vitest';
import { pageBefore } from './Header';

const stack = (...names: string[]) => ['Tab', ...names, 'Cart'].map((name) => ({ name }));

it.each([
  ['the home page when only tabs lie below', stack(), undefined],
  ['a product', stack('ProductDetail'), { name: 'ProductDetail' }],
  ['the page before a login', stack('NewsIndex', 'Login', 'CF1_BIND_CARD'), { name: 'NewsIndex' }],
  ['the page before another cart', stack('ProductListing', 'Cart'), { name: 'ProductListing' }],
  ['no form that is done with', stack('ProductDetail', 'Delivery'), undefined],
  ['a brand, which hears of it', stack('PromotionBrand'), { name: 'PromotionBrand', params: { backFromCart: true } }],
])('leads back to %s', (_, routes, page) => {
  expect(pageBefore(routes)).toEqual(page);
});
