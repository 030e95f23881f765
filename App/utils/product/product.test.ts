import { expect, it } from 'vitest';
import { getHybrisImageUrl } from './images';
import { checkIsOutOfStock, sortProductsForOutOfStock } from './stock';

it('returns large images, or else small ones, but never a swatch', () => {
  const image = (format: string, imageType = 'PRIMARY') => ({ format, imageType });
  const small = [image('thumbnail'), image('product', 'GALLERY')];
  const large = [image('zoom', 'GALLERY'), image('zoom')];
  expect(getHybrisImageUrl([...small, ...large, image('zoom', 'SWATCH')])).toEqual(large);
  expect(getHybrisImageUrl([...small, image('cart'), image('zoom', 'SWATCH'), {}])).toEqual(small);
  expect(getHybrisImageUrl(undefined)).toEqual([]);
});

it('puts out-of-stock products last', () => {
  const product = (code: string, stockLevelStatus?: string) => ({ code, stock: { stockLevelStatus } });
  const products = [product('a', 'outOfStock'), product('b', 'inStock'), product('c', 'outOfStock'), product('d')];
  expect(sortProductsForOutOfStock(products)?.map(({ code }) => code)).toEqual(['b', 'd', 'a', 'c']);
  expect(sortProductsForOutOfStock(undefined)).toBeUndefined();
  expect([checkIsOutOfStock({}), checkIsOutOfStock({}, true), checkIsOutOfStock({ price: {} }, true)]).toEqual([
    false,
    true,
    false,
  ]);
});
