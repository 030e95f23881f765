import type { BrandRecord } from '@/services/product/searchRecords';

// Any field may be missing.

/** Fields that all stores have. */
interface StoreRecord {
  code?: string;
  name?: string;
  description?: string;
  badge?: {
    /** "SHOP_DELIVERY" for a supplier's store. */
    retailChannel?: string;
    freeDeliveryThreshold?: number;
    /** In days. */
    quickestDeliveryDay?: number;
  };
  includedBrands?: { brands?: readonly BrandRecord[] };
}
/** A brand's own store within the shop. */
export interface FlagshipStore extends StoreRecord {
  isFeatured?: boolean;
  /** A URL, or a path in the web shop without its language prefix. */
  webUrl?: string;
  /** URLs, or paths on the media host. */
  bannerUrl?: string;
  logoUrl?: string;
}
/** A supplier's store, from the seller center's server. */
export interface SellerCenterStoreInfo extends StoreRecord {
  /** A Base64 image, with or without the "data:" prefix. */
  logo?: string;
  /** HTML. */
  tnc?: string;
}
export type Store = FlagshipStore & SellerCenterStoreInfo;
