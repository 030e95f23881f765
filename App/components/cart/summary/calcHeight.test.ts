/*
 * Checks the heights that `calcHeight` returns for closed and open sections, with and without a
 * limit.
 */
import { expect, it } from 'vitest';
import { calcHeight } from './calcHeight';

/**
 * Open sections add 37 + 3 * 20 = 97 for promotions, 32 + 2 * 38 = 108 for stamps and 40 + 4 * 20
 * = 120 for the four digits of the points, so the full height is 560 + 325 = 885.
 */
const cart = {
  appliedPromotions: [{}, {}, {}],
  earnedEStamps: { entries: [{}, {}] },
  rewardLoyaltyPoints: 1250,
};

it.each([
  ['closed', false, false, undefined, 560],
  ['closed in a short window', false, false, 600, 500],
  ['opened', true, false, 1000, 885],
  ['opened in a short window', true, false, 700, 600],
  ['opened without a limit', true, false, 0, 885],
  ['the part that does not fit', true, true, 700, 285],
])('calculates the height of the summary: %s', (_, isExpanded, overflow, maximum, height) => {
  expect(calcHeight(cart, isExpanded, overflow, maximum)).toBe(height);
});

it('reserves no space for sections without rows', () => {
  expect(calcHeight({ appliedPromotions: [], rewardLoyaltyPoints: 0 })).toBe(560);
});
