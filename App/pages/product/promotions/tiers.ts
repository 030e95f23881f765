import type { MultiBuyTier } from '@/services/product/pageRecords';

export interface ShownTier extends MultiBuyTier {
  /** Whether it is for members only. */
  isCfb: boolean;
}
const MAX_TIERS = 3;

const pricesOf = ({ basePrice, avgDiscountedPrice }: MultiBuyTier) => {
  const oldPrice = basePrice?.value;
  const currentPrice = avgDiscountedPrice?.value;
  return typeof oldPrice === 'number' && typeof currentPrice === 'number'
    ? { before: oldPrice, now: currentPrice }
    : undefined;
};

function isOffer(tier: MultiBuyTier) {
  if (!((tier.quantity ?? 0) > 1)) return false;
  const prices = pricesOf(tier);
  return !prices || (tier.totalRewardAmount?.value ?? 0) > 0 || prices.now < prices.before;
}

/** The tiers to show: those for members, if there are any, otherwise those for everybody. */
export function tiersToShow(
  forAll: readonly MultiBuyTier[] = [],
  forMembers: readonly MultiBuyTier[] = [],
): readonly ShownTier[] {
  const memberTiers = forMembers.filter(isOffer);
  return (memberTiers.length ? memberTiers : forAll.filter(isOffer))
    .slice(0, MAX_TIERS)
    .map((tier) => ({ ...tier, isCfb: memberTiers.length > 0 }));
}

/**
 * The discount in percent. Calculated in cents, because rounding errors in dollars could lower it by a whole percent.
 */
export function discountPercentOf(tier: MultiBuyTier) {
  const prices = pricesOf(tier);
  if (!prices) return 0;
  const oldCents = Math.round(prices.before * 100);
  const currentCents = Math.round(prices.now * 100);
  return oldCents > 0 ? Math.floor(((oldCents - currentCents) * 100) / oldCents) : 0;
}
