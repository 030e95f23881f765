/*
 * Checks the limits taken from a chosen price range, and the correction of a typed one.
 */
import { expect, it } from 'vitest';
import { priceLimitsOf, pushOtherEnd } from './priceStops';

// The remaining prices round outwards to 12 and 43, so [12, 43] widens to [7, 150] and sets no
// limit.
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
] as const)('turns the range %o into %o if filters narrow the prices from 7–150 to 12–43', (range, limits) => {
  expect(priceLimitsOf(range, [12.5, 42.9], [7.5, 42.9, 149.9])).toEqual(limits);
});

// A typed 200 is clamped to 120; the other end is pushed to 121 and clamped to 120 too.
it.each([
  [0, [200, 50], [120, 120]],
  [0, [60, 50], [60, 61]],
  [1, [30, 10], [9, 10]],
  [1, [3, 1], [3, 3]],
  [0, [12.5, 50], [12.5, 50]],
] as const)('when end %i of %o was typed, pushes the other end along', (end, typed, range) => {
  expect(pushOtherEnd(end, typed, [3, 120])).toEqual(range);
});
