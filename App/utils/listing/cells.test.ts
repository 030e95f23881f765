/*
 * Checks the matching of product codes, the conversion between cells and rows in both directions,
 * and the test that tells a replaced list from one that has only grown.
 */
import { expect, it } from 'vitest';
import {
  findSelectedItemIndex,
  getPlpCardItemCode,
  getSelectedRowIndex,
  getTopVisibleItemIndex,
  isListDataReplaced,
  isSelectedItem,
} from './cells';

it('matches product codes with and without their prefix, but never an empty code', () => {
  expect(findSelectedItemIndex(['1', 'BP_2', '3'], '2')).toBe(1);
  expect(isSelectedItem('BP_2', 2)).toBe(true);
  expect([isSelectedItem('', ''), isSelectedItem(undefined, undefined)]).toEqual([false, false]);
  expect(findSelectedItemIndex(undefined, '2')).toBe(-1);
  // An empty variant code falls back to the product's own code.
  expect(getPlpCardItemCode({ deafultVariantCode: '', code: 'BP_7' })).toBe('7');
  expect(getPlpCardItemCode({ _type: 'cover', code: '7' })).toBe('');
});

it('converts between cards and rows, and skips the leading rows without cards', () => {
  // With 2 columns below 3 leading rows, cell 5 is in row 3 + 2 = 5. An index of -1, for nothing
  // found, stays -1.
  expect([5, 0, -1].map((item) => getSelectedRowIndex(item, 2, 3))).toEqual([5, 3, -1]);
  expect(getSelectedRowIndex(5, 0)).toBe(5);
  // The lowest number counts, not the first one added: row 4 is the second row with cells, so its
  // first cell is (4 - 3) * 2 = 2.
  expect(getTopVisibleItemIndex(new Set([5, 4, 6]), 2, 3)).toBe(2);
  expect([new Set([1, 2]), new Set<number>()].map((rows) => getTopVisibleItemIndex(rows, 2, 3))).toEqual([
    undefined,
    undefined,
  ]);
});

it.each([
  ['has grown', ['BP_1', '2'], ['1', '2', '3'], false],
  ['was empty and still is', [], undefined, false],
  ['was empty', undefined, ['1'], true],
  ['has lost its last product', ['1', '2'], ['1'], true],
  ['begins with another product', ['1', '2'], ['3', '2', '1'], true],
])('detects whether a list that %s was replaced', (_, before, after, isReplaced) =>
  expect(isListDataReplaced(before, after)).toBe(isReplaced),
);
