import { expect, it } from 'vitest';
import { formatCurrencyText } from './formatCurrencyText';

it.each([
  ['$1,234.00', '$1,234'],
  ['$1,234,567.00', '$1,234,567'],
  ['HK$ 5.00 off', 'HK$ 5 off'],
  ['$0.00', '$0'],
  ['$12.50', '$12.50'],
  ['$1234.00', '$1234.00'],
  ['Now $5.00.', 'Now $5.00.'],
  ['$5.00 or $6.00', '$5.00 or $6.00'],
  ['Price: $ --', 'Price: $ --'],
  ['12.00', '12.00'],
  ['', ''],
])('formats %j as %j', (text, shown) => {
  expect(formatCurrencyText(text)).toBe(shown);
});

it('shortens each string in an array, and leaves other values unchanged', () => {
  expect(formatCurrencyText(['Was ', '$20.00', 20, null])).toEqual(['Was ', '$20', 20, null]);
});
