import type { DateSlot, PickupStore, PriceValue } from '@/services/cart/records';
import type { Product, ProductPromotion } from './records';

// What a product's page reads beside the product itself. Any field may be missing.

/** The recommendation service knows products by their codes alone. */
export interface Recommendations {
  recommendation_id?: string;
  recommends?: readonly { base_product_code?: string }[];
}

export interface AffinitySellList {
  products?: readonly { code?: string }[];
}

export interface DeliveryMethods {
  zuduSupportedDeliveryMethods?: readonly string[];
  deliveryMethodDays?: readonly { code?: string; days?: number }[];
  /** From this amount on, the supplier delivers free of charge. */
  supplierDeliveryThreshold?: PriceValue;
}
export interface DeliverySlots {
  dateSlots?: readonly DateSlot[];
}

export interface Promotions {
  zuduPromotions?: readonly ProductPromotion[];
}

/** A number of pieces that cost less together. */
export interface MultiBuyTier {
  id?: string;
  code?: string;
  quantity?: number;
  basePrice?: PriceValue;
  avgDiscountedPrice?: PriceValue;
  totalRewardAmount?: PriceValue;
}
export interface MultiBuy {
  zuduMultiBuyDatas?: readonly MultiBuyTier[];
  zuduMemberMultiBuyDatas?: readonly MultiBuyTier[];
}

/** An offer that a product opens, with products of its own. */
export interface RedemptionOffer {
  code?: string;
  description?: string;
  longDescription?: string;
  promotionImage?: { url?: string };
}
/** What a product costs together with the one of the page, and what both cost alone. */
export interface BoughtTogether {
  redemptionProduct?: Product;
  salesPrice?: number;
  price?: number;
}
/** What is offered as a reward with a product. */
export interface RewardItem {
  id?: string;
  itemCode?: string;
  name?: string;
  url?: string;
  retailPrice?: number;
  desc?: string;
}
/** Products that a promotion gives for points or for less. */
export interface RedemptionList {
  redemptionInfoProducts?: readonly BoughtTogether[];
  products?: readonly Product[];
  otherRedemptions?: readonly RedemptionOffer[];
  totalProductCount?: number;
}

/** The terms of a voucher, as HTML. */
export interface VirtualProductTerms {
  howToUse?: string;
  tnC?: string;
  flashSaleTnC?: string;
}

/** A step of the path that leads to a product; the address of a category ends in its code. */
export interface Breadcrumb {
  name?: string;
  url?: string;
  linkClass?: string;
}

export interface StockStore extends PickupStore {
  geoPoint?: { latitude?: number; longitude?: number };
  stockStatus?: string;
  /** Added by the app when it knows where the shopper is: in kilometres, and as a text. */
  distanceKm?: number | '';
  distanceForSorting?: number;
  formattedDistance?: string;
  /** Its place in the shop's own order, from 1. */
  displayKey?: number;
}
export interface StockAvailability {
  stores?: readonly StockStore[];
  updateTime?: string;
}

export interface BundleLine {
  productCode: string;
  qty: number;
}
export type BundleProduct = Product & { qty: number };

export interface ProductReview {
  id?: string;
  alias?: string;
  rating?: number;
  comment?: string;
  date?: string;
  replies?: readonly { reply?: string; creationTime?: string }[];
}
export interface ReviewQuery {
  /** From 0. */
  currentPage?: number;
  pageSize?: number;
  sort?: string;
  needsTotal?: boolean;
  lang?: string;
}
export interface ReviewPage {
  reviews?: readonly ProductReview[];
  /** Pages count from 0. */
  pagination?: { page?: number; totalPages?: number; totalCount?: number; hasNext?: boolean };
}

/** Something that the member bought, with the review once there is one. */
export interface ProductRatingItem extends ProductReview {
  orderId?: string;
  product?: Product;
}
export interface RatingPage {
  reviews?: readonly ProductRatingItem[];
  pagination?: { page?: number; hasNext?: boolean; totalCount?: number };
}

/** A page that the shop's staff put together from components. */
export interface CmsPage {
  template?: string;
  title?: string;
  contentSlots?: { contentSlot?: readonly CmsSlot[] };
  /** In place of the slots, where the platform leaves them out. */
  components?: CmsSlot['components'];
}
export interface CmsSlot {
  slotId?: string;
  position?: string;
  components?: { component?: readonly CmsComponent[] };
}
export interface CmsComponent {
  uid?: string;
  typeCode?: string;
  [field: string]: unknown;
}
