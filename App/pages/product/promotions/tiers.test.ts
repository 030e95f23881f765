/*
 * Checks which multi-buy tiers tiersToShow picks and what percentage discountPercentOf computes,
 * with both tables built from the same small tier factory.
 */
import { expect, it } from 'vitest';
import type { MultiBuyTier } from '@/services/product/pageRecords';
import { discountPercentOf, tiersToShow } from './tiers';

const tier = (quantity: number, before?: number, now?: number, saved?: number): MultiBuyTier => ({
  quantity,
  basePrice: { value: before },
  avgDiscountedPrice: { value: now },
  totalRewardAmount: { value: saved },
});
/**
 * Reduces a result to labels such as 'members 4', so one comparison covers the choice of list, the
 * order and the limit.
 */
const shown = (...lists: Parameters<typeof tiersToShow>) =>
  tiersToShow(...lists).map(({ isCfb, quantity }) => `${isCfb ? 'members' : 'all'} ${quantity}`);

it.each<[string, MultiBuyTier[] | undefined, MultiBuyTier[] | undefined, string[]]>([
  ['nothing when there are no offers', undefined, [], []],
  ['the offers for everybody when members have no multi-buy offer', [tier(2, 20, 18)], [tier(1, 20, 15)], ['all 2']],
  [
    'at most three, in their original order',
    [],
    [4, 2, 3, 5].map((n) => tier(n, 9, 8)),
    ['members 4', 'members 2', 'members 3'],
  ],
  ['no offer that saves nothing', [tier(2, 10, 10, 0), tier(3, 10, 10, 5), tier(4, 10, 11)], [], ['all 3']],
  ['an offer whose price is not known', [tier(3, 10)], undefined, ['all 3']],
])('shows %s', (_, forAll, forMembers, expected) => expect(shown(forAll, forMembers)).toEqual(expected));

// From 10 to 9.95 is half a percent and is rounded down to 0. From 100 to 71 guards the order of
// the arithmetic: 0.29 * 100 is slightly below 29 in floating point and would be floored to 28.
it.each([
  [20, 18, 10],
  [10, 9.95, 0],
  [100, 71, 29],
  [0, 0, 0],
  [10, undefined, 0],
])('from %s to %s is %s%% less', (before, now, percent) =>
  expect(discountPercentOf(tier(2, before, now))).toBe(percent),
);
