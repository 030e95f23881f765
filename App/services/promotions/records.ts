import type { PriceValue } from '@/services/cart/records';
import type { CmsComponent } from '@/services/product/pageRecords';
import type { Product } from '@/services/product/records';
import type { BrandRecord } from '@/services/product/searchRecords';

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

/** What one product costs in the flash sale, and how many pieces are left at that price. */
export interface FlashSaleDetail extends Period {
  totalQuota?: number;
  remainingQuota?: number;
  flashSalePriceData?: PriceValue;
}

/** Products of the app's own back end, page by page from 1. */
export interface ProductPage {
  success?: boolean;
  data?: readonly Product[];
  pageNo?: number;
  pageSize?: number;
  totalCount?: number;
}
/** What is said above a promotion's products. */
export interface PromotionInfo {
  name?: string;
  url?: string;
  promoDesc?: string;
  promoTerms?: string;
}
export interface TopicInfo {
  coverImageUrl?: string;
  description?: string;
}
/** Several products for one price. */
export interface BundleOffer {
  bundleName?: string;
  imageUrl?: string;
  promoPrice?: number;
  normalPrice?: number;
  currency?: string;
  /** 1 when it can be bought. */
  stockStatus?: number;
  items?: readonly ({
    itemCode?: string;
    quantity?: number;
    brandName?: string;
    name?: string;
    itemSizeUnit?: string;
  } | null)[];
}
export interface BundleInfo {
  terms?: string;
  /** `color` is a place in the bundles' own palette. */
  bundleGroups?: readonly { name?: string; color?: number; bundles?: readonly BundleOffer[] }[];
}
/** A brand as its own page shows it. */
export interface BrandDetail {
  brandCode?: string;
  name?: string;
  brandDesc?: string;
  url?: string;
  bgImage?: { url?: string };
  pictureEffect?: string;
  /** `queryStr` is JSON: a list that begins with the topic's `id` and `name`. */
  topics?: readonly { queryStr?: string; title?: Readonly<Record<string, string>> }[];
}
/** A brand's own store within the shop. */
export interface FlagshipStore {
  code?: string;
  name?: string;
  webUrl?: string;
  logoUrl?: string;
}
/** What the platform knows of a brand beside its name. */
export interface BrandWebRecord extends BrandRecord {
  bgImage?: { url?: string };
  category?: { gtmName?: string };
  flagshipStores?: readonly FlagshipStore[];
  flagshipStore?: { webUrl?: string };
}

/** What editors put onto the page of a promotion. Which fields there are depends on the kind. */
export interface PromotionComponent extends CmsComponent {
  media?: { url?: string };
  urlLink?: string;
  title?: string;
  /** HTML, or a film's address. */
  content?: string;
  /** The page that lists all of a row's products. */
  searchQuery?: string;
  // Ids of further components, and codes, with blanks between them.
  banners?: string;
  bundleprice?: string;
  nestedComponents?: string;
  productCodes?: string;
  categoryCodes?: string;
}
