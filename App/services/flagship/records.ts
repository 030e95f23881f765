import type { BrandRecord } from '@/services/product/searchRecords';

// Any field may be missing.

/** What a store says of itself. */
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
  /** An address, or a path of the web shop without its language. */
  webUrl?: string;
  /** Addresses, or paths of the media host. */
  bannerUrl?: string;
  logoUrl?: string;
}
/** A supplier's store, which has a server of its own. */
export interface SellerCenterStoreInfo extends StoreRecord {
  /** A picture in Base64, with or without its "data:" in front. */
  logo?: string;
  /** HTML. */
  tnc?: string;
}
export type Store = FlagshipStore & SellerCenterStoreInfo;
