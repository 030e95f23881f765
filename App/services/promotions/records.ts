import type { PriceValue } from '@/services/cart/records';

interface Period {
  startDate?: string;
  endDate?: string;
}
export interface FlashSale extends Period {
  /** Codes, with "BP_". */
  products?: readonly string[];
}
/** What one product costs in it, and how many pieces are left at that price. */
export interface FlashSaleDetail extends Period {
  totalQuota?: number;
  remainingQuota?: number;
  flashSalePriceData?: PriceValue;
}
