/*
 * Checks how cells are split into rows, which row objects survive a new call, and how headings are
 * padded to fill a row. Reuse is tested by identity, since equal content in a new object would not
 * show it.
 */
import { expect, it } from 'vitest';
import { productRows, padHeadingRows } from './rows';

const products = Array.from({ length: 7 }, (_, code) => ({ code: String(code) }));
const codes = (rows: ReturnType<typeof productRows<(typeof products)[number]>>) =>
  rows.map((row) => row.products.map(({ code }) => code).join());

it('keeps the rows that another page does not change', () => {
  const first = productRows(products.slice(0, 5), 2);
  const grown = productRows(products, 2, first);
  expect(codes(grown)).toEqual(['0,1', '2,3', '4,5', '6']);
  // The third row held only product 4 before, so it is rebuilt when product 5 joins it.
  expect(grown.map((row, index) => row === first[index])).toEqual([true, true, false, false]);
  expect(grown[3]?.start).toBe(6);
});

it('rebuilds all rows for another number of columns, and one row when a product has new data', () => {
  const before = productRows(products, 2);
  expect(codes(productRows(products, 4, before))).toEqual(['0,1,2,3', '4,5,6']);
  // The copy has the same code but is another object, which is enough to rebuild the row of
  // products 2 and 3.
  const news = products.with(2, { code: '2' });
  expect(productRows(news, 2, before).map((row, index) => row === before[index])).toEqual([true, false, true, true]);
});

it('gives each heading its own row', () => {
  const heading = { _type: 'heading', code: 'H' };
  const cells = [heading, ...products.slice(0, 4), heading, ...products.slice(4)];
  const rows = productRows(padHeadingRows(cells, 3, { code: '-' }), 3);
  // Blanks follow product 3 so that the second heading starts a new row.
  expect(codes(rows)).toEqual(['H,-,-', '0,1,2', '3,-,-', 'H,-,-', '4,5,6']);
  // Analytics count the products below each heading.
  expect([1, 2, 4].map((row) => rows[row]?.start)).toEqual([0, 3, 0]);
  // Without headings, the same array comes back, not a copy.
  expect(padHeadingRows(products, 3, { code: '-' })).toBe(products);
});
