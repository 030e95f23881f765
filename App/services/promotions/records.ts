import type { PriceValue } from '@/services/cart/records';

interface Period {
  startDate?: string;
  endDate?: string;
}
export interface FlashSale extends Period {
  /** Codes, with "BP_". */
  products?: readonly string[];
}
/** A word that has to do with a product, and all products that have. */
export interface HashTag {
  original?: string;
  display?: string;
  products?: readonly string[];
}
export interface HashTags {
  tags_en?: readonly HashTag[];
  tags_zh_hk?: readonly HashTag[];
  recommendation_id?: string;
  category_code?: string;
  product_code?: string;
}

/** What one product costs in it, and how many pieces are left at that price. */
export interface FlashSaleDetail extends Period {
  totalQuota?: number;
  remainingQuota?: number;
  flashSalePriceData?: PriceValue;
}
