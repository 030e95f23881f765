/*
 * Checks the row layout and the name search on one small list, in which B has no brands and so
 * must not appear as a letter.
 */
import { expect, it } from 'vitest';
import { brandListOf, brandRows, filterBrandsByName } from './brandList';

const group = (prefix: string, ...names: string[]) => ({ prefix, brands: names.map((name) => ({ code: name, name })) });
const all = brandListOf([
  group('A', 'Ale', 'Apple', 'A+ Foods'),
  { prefix: 'B' },
  group('C', 'Cocoa', '禾日子'),
  group('D', 'Dale'),
]);

it('calculates the positions of all letters that have brands', () => {
  const { rows, offsets, headings, height } = brandRows(all);
  // A takes 20 for its heading and 3 × 40 for its brands, so C starts at 140; C takes 20 + 2 × 40,
  // so D starts at 240.
  expect(headings.map((at) => [rows[at]?.alpha, offsets[at]])).toEqual([
    ['A', 0],
    ['C', 140],
    ['D', 240],
  ]);
  expect([rows.length, height]).toEqual([9, 300]);
});

// A blank keyword is trimmed to "", which every name includes, so the whole list comes back.
it.each([
  ['LE', ['Ale', 'Apple', 'Dale'], ['A', 'D']],
  ['a+ f', ['A+ Foods'], ['A']],
  ['日', ['禾日子'], ['C']],
  ['nobody', [], []],
  [' ', ['Ale', 'Apple', 'A+ Foods', 'Cocoa', '禾日子', 'Dale'], ['A', 'C', 'D']],
])('finds brands by "%s"', (keyword, names, letters) => {
  const { brandList, alphaList } = filterBrandsByName(all, keyword);
  expect([brandList.map(({ name }) => name), alphaList.map(({ alpha }) => alpha)]).toEqual([names, letters]);
});
