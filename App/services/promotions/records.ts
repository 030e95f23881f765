import type { PriceValue } from '@/services/cart/records';
import type { CmsComponent } from '@/services/product/pageRecords';
import type { Product } from '@/services/product/records';
import type { BrandRecord } from '@/services/product/searchRecords';

interface Period {
  startDate?: string;
  endDate?: string;
}
export interface FlashSale extends Period {
  /** Product codes, with "BP_". */
  products?: readonly string[];
}
/** A hashtag, with all products that have it. */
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

/** A product's flash sale price, and the quantity left at that price. */
export interface FlashSaleDetail extends Period {
  totalQuota?: number;
  remainingQuota?: number;
  flashSalePriceData?: PriceValue;
}

/** Products from the app's own back end. Page numbers start at 1. */
export interface ProductPage {
  success?: boolean;
  data?: readonly Product[];
  pageNo?: number;
  pageSize?: number;
  totalCount?: number;
}
/** The texts above a promotion's products. */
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
/** A bundle of products at one price. */
export interface BundleOffer {
  bundleName?: string;
  imageUrl?: string;
  promoPrice?: number;
  normalPrice?: number;
  currency?: string;
  /** 1 if it is available. */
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
  /** `color` is an index into the bundles' own palette. */
  bundleGroups?: readonly { name?: string; color?: number; bundles?: readonly BundleOffer[] }[];
}
/** The details on a brand's page. */
export interface BrandDetail {
  brandCode?: string;
  name?: string;
  brandDesc?: string;
  url?: string;
  bgImage?: { url?: string };
  pictureEffect?: string;
  /** `queryStr` is a JSON list whose first entry has the topic's `id` and `name`. */
  topics?: readonly { queryStr?: string; title?: Readonly<Record<string, string>> }[];
}
/** A brand's own store within the shop. */
export interface FlagshipStore {
  code?: string;
  name?: string;
  webUrl?: string;
  logoUrl?: string;
}
/** Additional brand data from the commerce platform. */
export interface BrandWebRecord extends BrandRecord {
  bgImage?: { url?: string };
  category?: { gtmName?: string };
  flagshipStores?: readonly FlagshipStore[];
  flagshipStore?: { webUrl?: string };
}

/** A component that editors have put on a promotion page. Its fields depend on its type. */
export interface PromotionComponent extends CmsComponent {
  media?: { url?: string };
  urlLink?: string;
  title?: string;
  /** HTML, or the URL of a video. */
  content?: string;
  /** The page that lists all products of a carousel. */
  searchQuery?: string;
  // Space-separated component IDs and codes.
  banners?: string;
  bundleprice?: string;
  nestedComponents?: string;
  productCodes?: string;
  categoryCodes?: string;
}
