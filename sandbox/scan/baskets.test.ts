import { expect, it } from 'vitest';
import { findProduct, products } from '../product/catalogue';
import { basketItemCount, createBaskets, basketTotal } from './baskets';

it('sells exactly the products that the bank has charged for, at the member price', () => {
  const receipts: unknown[] = [];
  const baskets = createBaskets({ add: (member) => void receipts.push(member) });
  const shopper = baskets.shopperOf(baskets.register('7001'))!;
  const { code, memberPrice } = products.find((product) => product.memberPrice)!;
  baskets.add(shopper, code);
  const basket = baskets.current(shopper);
  expect(basketTotal(basket)).toBe(memberPrice);
  basket.asked = new Map(basket.lines);
  baskets.add(shopper, code);
  baskets.add(shopper, '301000');
  baskets.change(shopper, '301000', 0);
  baskets.pay(basket.number);
  baskets.pay(basket.number);
  expect([basketTotal(basket), basketItemCount(baskets.current(shopper))]).toEqual([memberPrice, 1]);
  expect(receipts).toEqual(['7001']);
  expect([...baskets.current(shopper).lines.keys()]).toEqual([findProduct(code)]);
});
