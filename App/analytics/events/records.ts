// Records contain only the fields that events need. Any field may be missing.

export interface Money {
  value?: number;
  currencyIso?: string;
}

export interface Product {
  code?: string;
  productCode?: string;
  baseProduct?: string;
  name?: string;
  productName?: string;
  zuduPrice?: Money;
  zuduOldPrice?: Money;
  zuduMarkDownPrice?: Money;
  price?: Money;
  priceData?: Money;
  basePriceWithDiscount?: Money;
  flashSalePrice?: { flashSalePriceData?: Money };
  masterBrand?: { code?: string; name?: string };
  zuduBrandName?: string;
  igcBrandName?: string;
  brandData?: { name?: string };
  lmtCategoriesName?: string;
  categoryNameLevels?: readonly CategoryLevel[];
  contentSizeUnit?: string;
  defaultVariantCode?: string;
  promotionFirstTag?: string;
  promotionFirstTagStartDate?: string | number;
  isFreeGift?: boolean;
  stock?: { stockLevelStatus?: string; stock_level?: string | number; stockLevel?: string | number };
  quantity?: number;
  itemIndex?: string | number;
  /** An advertised product. `cm` is its click tracking URL. */
  isMaterialProduct?: boolean;
  cm?: string;
}
export interface CategoryLevel {
  level?: number | string;
  name?: string;
  gtmName?: string;
}

export interface CartEntry {
  product?: Product;
  quantity?: number;
  totalPrice?: Money;
  basePrice?: Money;
  basePriceWithDiscount?: Money;
}
/** Lists contain either plain products or entries with a product. */
export type ProductOrEntry = Product & CartEntry;

export interface GiftEntry {
  gwpMessageEntity?: { product?: Product };
}

export interface Voucher {
  type?: string;
  voucherType?: string;
  description?: string;
  voucherCode?: string;
}
interface Purchase {
  cartUsage?: string;
  entries?: readonly CartEntry[];
  amountToPay?: Money;
  appliedVoucherDetails?: readonly Voucher[];
  paymentMode?: { name?: string };
}
export interface Cart extends Purchase {
  totalPrice?: Money;
  deliveryMode?: { type?: string; deliveryCost?: Money };
  deliveries?: readonly { entries?: readonly CartEntry[] }[];
  iwaCouponInfos?: readonly Voucher[];
}
export interface Order extends Purchase {
  displayCode?: string;
  trimmedCode?: string;
  amountToPayWithoutDelivery?: Money;
  deliveryCost?: Money;
  deliveryType?: string;
  totalTax?: Money;
  extraLoyaltyPointEarned?: Money;
}

/** The list in which the shopper found a product. */
export interface ItemListRef {
  item_list_id?: string;
  item_list_name?: string;
}
export interface PromotionItem {
  promotion_id?: string;
  promotion_name?: string;
  creative_name?: string;
  creative_slot?: string;
}
export type ItemListData = Required<ItemListRef & PromotionItem>;
/** The older format of a list, which some screens still use. */
export interface EventListParams {
  itemlistName?: string;
  itemlistId?: string;
}
export type AnyItemListRef = ItemListRef & EventListParams;

/** The advertising slot in which a product or promotion was shown. */
export interface VantroParams extends ItemListRef {
  isVantro?: boolean;
  creative_slot?: string;
  promotion_name?: string;
}

export interface Position {
  index?: number | string;
  quantity?: number;
  discount?: number;
}
export interface Quantity {
  quantity?: number;
  /** The value of the added or removed items. */
  value?: number;
}
