import type { DateSlot, PickupStore, PriceValue } from '@/services/cart/records';
import type { Product, ProductPromotion } from './records';

// Additional records for a product page. Any field may be missing.

/** The recommendation service returns only product codes. */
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
  /** The minimum amount for free delivery by the supplier. */
  supplierDeliveryThreshold?: PriceValue;
}
export interface DeliverySlots {
  dateSlots?: readonly DateSlot[];
}

export interface Promotions {
  zuduPromotions?: readonly ProductPromotion[];
}

/** A quantity discount. */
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

/** A redemption offer that comes with the product. It has its own list of products. */
export interface RedemptionOffer {
  code?: string;
  description?: string;
  longDescription?: string;
  promotionImage?: { url?: string };
}
/** A product offered together with the page's product, with the price of both together and separately. */
export interface BoughtTogether {
  redemptionProduct?: Product;
  salesPrice?: number;
  price?: number;
}
/** A reward offered with a product. */
export interface RewardItem {
  id?: string;
  itemCode?: string;
  name?: string;
  url?: string;
  retailPrice?: number;
  desc?: string;
}
/** Products that a promotion offers for points or at a lower price. */
export interface RedemptionList {
  redemptionInfoProducts?: readonly BoughtTogether[];
  products?: readonly Product[];
  otherRedemptions?: readonly RedemptionOffer[];
  totalProductCount?: number;
}

/** A voucher's terms, as HTML. */
export interface VirtualProductTerms {
  howToUse?: string;
  tnC?: string;
  flashSaleTnC?: string;
}

/** A breadcrumb of the product page. The URL of a category ends with its code. */
export interface Breadcrumb {
  name?: string;
  url?: string;
  linkClass?: string;
}

export interface StoreWithStockStatus extends PickupStore {
  geoPoint?: { latitude?: number; longitude?: number };
  stockStatus?: string;
  /** Added by the app if the shopper's position is known: the distance in kilometres, and as text. */
  distanceKm?: number | '';
  distanceForSorting?: number;
  formattedDistance?: string;
  /** Position in the shop's own sort order, starting at 1. */
  displayKey?: number;
}
export interface StockAvailability {
  stores?: readonly StoreWithStockStatus[];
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
  /** Starts at 0. */
  currentPage?: number;
  pageSize?: number;
  sort?: string;
  needsTotal?: boolean;
  lang?: string;
}
export interface ReviewPage {
  reviews?: readonly ProductReview[];
  /** Page numbers start at 0. */
  pagination?: { page?: number; totalPages?: number; totalCount?: number; hasNext?: boolean };
}

/** A purchased product, with the member's review if there is one. */
export interface ProductRatingItem extends ProductReview {
  orderId?: string;
  product?: Product;
}
export interface RatingPage {
  reviews?: readonly ProductRatingItem[];
  pagination?: { page?: number; hasNext?: boolean; totalCount?: number };
}

/** A page that the shop's staff build from components. */
export interface CmsPage {
  template?: string;
  title?: string;
  contentSlots?: { contentSlot?: readonly CmsSlot[] };
  /** Used if the platform omits `contentSlots`. */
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
