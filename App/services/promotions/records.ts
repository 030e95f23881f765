import type { PriceValue } from '@/services/cart/records';

/** What a flash sale gives for one product. Nothing of it is there for a product that takes no part. */
export interface FlashSale {
  startDate?: string;
  endDate?: string;
  /** Pieces that the sale began with, and those that are left. */
  totalQuota?: number;
  remainingQuota?: number;
  flashSalePriceData?: PriceValue;
}
