/*
 * Checks the text that shoppers see for amounts, prices and phone numbers, by comparing literal
 * inputs with literal results.
 */
import { expect, it } from 'vitest';
import { formatPhoneNumber } from './account/contacts';
import { formatAmount, formatPrice } from './money';

it('formats prices consistently, whatever the server sends', () => {
  // A whole number gets no cents, while 36.8 is padded to two decimals.
  expect([50, 36.8, 1500, 1234.5].map(formatAmount)).toEqual(['$50', '$36.80', '$1,500', '$1,234.50']);
  expect([formatPrice({ formattedValue: 'HK$1,012.50' }), formatPrice()]).toEqual(['$1,012.50', '']);
});

// The country code may come with or without its plus sign.
it.each([
  ['51234567', '852', '5123 4567'],
  ['51234567', '+852', '5123 4567'],
  ['13800138000', '86', '+86 13800138000'],
  ['66123456', '853', '+853 6612 3456'],
  [undefined, '86', ''],
])('formats the number %s of +%s as "%s"', (number, country, text) =>
  expect(formatPhoneNumber(number, country)).toBe(text),
);
