import { expect, it } from 'vitest';
import { expiringPoints } from '@/utils/account/expiringPoints';
import { paginationItems } from './paginationItems';
import '@/store';

it.each([
  [1, 1, '1'],
  [4, 5, '1 2 3 4 5'],
  [3, 10, '1 2 3 … 10'],
  [5, 10, '1 … 5 … 10'],
  [8, 10, '1 … 8 9 10'],
])('on page %i of %i, shows %s', (current, count, shown) => {
  expect(paginationItems(current, count).map((page) => page ?? '…')).toEqual(
    shown.split(' ').map((page) => Number(page) || page),
  );
});

it('shows which points expire first, by the date in Hong Kong', () => {
  const entries = [
    { expirationDate: '2025-12-31T15:59:59Z', pointsBalance: 900 },
    { expirationDate: '2025-06-30T20:00:00Z', pointsBalance: 40 },
  ];
  const balance = (pointsBalance: number, given = entries) => ({
    pointBalanceInformation: { entries: given },
    loyaltyInformation: { pointsBalance },
  });
  expect(expiringPoints(balance(940))).toBe('40 points expire on 01/07/2025');
  expect([expiringPoints(balance(0)), expiringPoints(balance(940, [])), expiringPoints()]).toEqual(['', '', '']);
});
