import { expect, it } from 'vitest';
import { limitsOf, pushed } from './priceStops';

it.each([
  [[12, 43], undefined],
  [[2, 43], undefined],
  [
    [20, 43],
    [20, 150],
  ],
  [
    [12, 30],
    [7, 30],
  ],
  [
    [20, 30],
    [20, 30],
  ],
] as const)('takes %o, where 12 to 43 is left of a list from 7 to 150, for %o', (range, limits) => {
  expect(limitsOf(range, [12.5, 42.9], [7.5, 42.9, 149.9])).toEqual(limits);
});

it.each([
  [0, [200, 50], [120, 120]],
  [0, [60, 50], [60, 61]],
  [1, [30, 10], [9, 10]],
  [1, [3, 1], [3, 3]],
  [0, [12.5, 50], [12.5, 50]],
] as const)('lets end %i of %o push the other one', (end, typed, range) => {
  expect(pushed(end, typed, [3, 120])).toEqual(range);
});
