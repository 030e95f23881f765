import type { MultiBuyTier } from '@/services/product/pageRecords';

export interface ShownTier extends MultiBuyTier {
  /** Whether it is for members only. */
  isCfb: boolean;
}
const ROOM = 3;

const pricesOf = ({ basePrice, avgDiscountedPrice }: MultiBuyTier) => {
  const before = basePrice?.value;
  const now = avgDiscountedPrice?.value;
  return typeof before === 'number' && typeof now === 'number' ? { before, now } : undefined;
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
  const own = forMembers.filter(isOffer);
  return (own.length ? own : forAll.filter(isOffer)).slice(0, ROOM).map((tier) => ({ ...tier, isCfb: own.length > 0 }));
}

/**
 * The discount in percent. Calculated in cents, because rounding errors in dollars could lower it by a whole percent.
 */
export function discountPercentOf(tier: MultiBuyTier) {
  const prices = pricesOf(tier);
  if (!prices) return 0;
  const before = Math.round(prices.before * 100);
  const now = Math.round(prices.now * 100);
  return before > 0 ? Math.floor(((before - now) * 100) / before) : 0;
}
