import type { CartWsDTO } from '@/services/cart/records';

type Measured = Pick<CartWsDTO, 'appliedPromotions' | 'earnedEStamps' | 'appliedVouchers' | 'rewardLoyaltyPoints'>;

const CLOSED = 560;
/** Free space above the sheet. */
const SPACE_ABOVE = 100;
const sectionHeight = (rows = 0, head: number, row: number) => (rows ? head + row * rows : 0);

/**
 * The height of the summary's sheet. If it does not fit, `overflow` returns the excess instead. A `maximum` of 0 means
 * no limit.
 */
export function calcHeight(cart: Measured, isExpanded = true, overflow = false, maximum = 800) {
  const { appliedPromotions, earnedEStamps, appliedVouchers, rewardLoyaltyPoints } = cart;
  const openHeight =
    sectionHeight(appliedPromotions?.length, 37, 20) +
    sectionHeight(earnedEStamps?.entries?.length, 32, 38) +
    sectionHeight(appliedVouchers?.length, 37, 20) +
    sectionHeight(rewardLoyaltyPoints ? String(rewardLoyaltyPoints).length : 0, 40, 20);
  const height = isExpanded ? CLOSED + openHeight : CLOSED;
  const maxHeight = maximum - SPACE_ABOVE;
  if (!maximum || height <= maxHeight) return height;
  return overflow ? height - maxHeight : maxHeight;
}
