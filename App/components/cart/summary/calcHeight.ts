import type { CartWsDTO } from '@/services/cart/records';

type Measured = Pick<CartWsDTO, 'appliedPromotions' | 'earnedEStamps' | 'appliedVouchers' | 'rewardLoyaltyPoints'>;

const CLOSED = 560;
/** Free space above the sheet. */
const ABOVE = 100;
const section = (rows = 0, head: number, row: number) => (rows ? head + row * rows : 0);

/**
 * The height of the summary's sheet. If it does not fit, `overflow` returns the excess instead. A `maximum` of 0 means
 * no limit.
 */
export function calcHeight(cart: Measured, isExpanded = true, overflow = false, maximum = 800) {
  const { appliedPromotions, earnedEStamps, appliedVouchers, rewardLoyaltyPoints } = cart;
  const opened =
    section(appliedPromotions?.length, 37, 20) +
    section(earnedEStamps?.entries?.length, 32, 38) +
    section(appliedVouchers?.length, 37, 20) +
    section(rewardLoyaltyPoints ? String(rewardLoyaltyPoints).length : 0, 40, 20);
  const height = isExpanded ? CLOSED + opened : CLOSED;
  const most = maximum - ABOVE;
  if (!maximum || height <= most) return height;
  return overflow ? height - most : most;
}
