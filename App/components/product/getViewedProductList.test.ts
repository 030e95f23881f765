import { expect, it } from 'vitest';
import { getViewedProductList } from './getViewedProductList';

it('lists each product once, in the order viewed, with or without the prefix of its code', () => {
  const products = ['BP_1', 'BP_2', 'BP_3'].map((code) => ({ code }));
  const viewed = getViewedProductList({ products }, ['3', 'BP_1', 'BP_9', 'BP_3']);
  expect(viewed.map(({ code }) => code)).toEqual(['BP_3', 'BP_1']);
});
