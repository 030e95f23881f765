/*
 * Checks the month arithmetic behind the receipt pickers at its edges: turns of the year, short
 * ranges and a leap year.
 */
import { expect, it } from 'vitest';
import { monthDateRange, closestMonth, recentMonthsByYear } from './months';

const spans = (count: number, today: readonly [number, number]) =>
  recentMonthsByYear(count, today).map(({ year, months }) => `${year}: ${months[0]} to ${months.at(-1)}`);

// 25 months from August 2024 are 8 + 12 + 5. A count of 1 in March still gives three months, as
// this year's are not cut.
it.each([
  [25, [2024, 8], ['2024: 8 to 1', '2023: 12 to 1', '2022: 12 to 8']],
  [13, [2024, 1], ['2024: 1 to 1', '2023: 12 to 1']],
  [12, [2024, 12], ['2024: 12 to 1']],
  [1, [2024, 3], ['2024: 3 to 1']],
] as const)('offers the last %i months from %o as %o', (count, today, expected) => {
  expect(spans(count, today)).toEqual(expected);
});

it('keeps the month when the year changes, or selects the nearest one', () => {
  // Here 2024 offers 8 to 1 and 2022 offers 12 to 8, so December 2024 and January 2022 fall
  // outside.
  const years = recentMonthsByYear(25, [2024, 8]);
  expect([closestMonth(years, 2024, 12), closestMonth(years, 2024, 3), closestMonth(years, 2022, 1)]).toEqual([
    8, 3, 8,
  ]);
});

it('returns the first and last day of a month', () => {
  expect(monthDateRange(2024, 2)).toEqual({ startDate: '2024-02-01', endDate: '2024-02-29' });
  expect(monthDateRange(2023, 12)).toEqual({ startDate: '2023-12-01', endDate: '2023-12-31' });
});
