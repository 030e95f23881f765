import type { CartEntry, CartProduct, CartWsDTO, PickupStore, PriceValue, TimeSlot } from '@/services/cart/records';
import type { Product } from '@/services/product/records';

export interface OrderProduct extends CartProduct {
  /** Code of the product without its size or colour. */
  baseProduct?: string;
  zuduBrandName?: string;
  igcBrandName?: string;
  lmtContentSizeUnit?: string;
  /** Category names, separated by "、" or ",". */
  lmtCategoriesName?: string;
  regularProductFrontImages?: CartProduct['images'];
  /** "CF_VOUCHER" for a voucher of the loyalty club. */
  virtualProductType?: string;
  zuduIsSDD?: boolean;
  supplierName?: string;
  zuduIsOfflineProduct?: boolean;
}
export interface OrderEntry extends CartEntry {
  product?: OrderProduct;
  gift?: boolean;
  virtualProduct?: boolean;
  donateItem?: boolean;
  donateQuantity?: number;
}

/** A product, with the field names of older order lists. */
export interface DeliveredProduct {
  goodsIcon?: string;
  name?: string;
  itemCode?: string;
}

/** A placed order: a cart with its status. Order lists omit most fields. */
export interface Order extends CartWsDTO {
  /** Always present in order details. */
  type?: string;
  /** The order number that the shopper sees. `code` has the prefix "ZUVAR". */
  displayCode?: string;
  trimmedOrderCode?: string;
  trimmedCode?: string;
  /** The order's code in the back office. */
  boOrderCode?: string;
  eligibleForAdditionalOrder?: boolean;
  additionalOrderCutoffTime?: string;
  childOrderCode?: string;
  parentOrderCode?: string;

  properStatus?: string;
  placed?: string;
  created?: string;
  extractTime?: string;
  shippedDate?: string;
  arrivalDate?: string;
  readyForPickUpDate?: string;
  pickedUpDate?: string;
  deliveryConfirmDate?: string;
  completeDate?: string;
  cancelledDate?: string;

  deliveryType?: string;
  pickupStore?: PickupStore & { smallLogo?: { url?: string }; mapUrl?: string; openingHours?: { code?: string } };
  pickUpTimeSlot?: TimeSlot;
  /** Part of the order can be paid with points of the card that was used for it. */
  enableCitiPwp?: boolean;
  orderTrackingInfo?: { mapURL?: string };
  /** The member's review of the delivery, if they can write one. */
  surveyDetail?: {
    isSurveyEligible?: boolean;
    /** URL of a longer survey. "{langCode}" is replaced by the language. */
    url?: string;
  } & Omit<SurveyAnswer, 'orderCode'>;
  donationProductCartType?: string;
  /** PDF URLs of the vouchers, by supplier code. */
  virtualProductPDFDataList?: { entry?: readonly { key?: string; value?: string }[] };
  /** Return, refund and replacement requests. Their details are loaded by code. */
  returnRequests?: readonly { trimmedCode?: string; type?: string }[];
  entries?: readonly OrderEntry[];
  orderEntryHistoryDataList?: readonly { productImageUrl?: string; productName?: string }[];
  numberOfReviewableEntries?: number;
  goodsListWithAddressDTOList?: readonly { orderGoodsList?: readonly DeliveredProduct[] }[];
}

/** An order with its payment data. If nothing is left to pay, `paymentUrl` leads to the order confirmation. */
export interface PlacedOrder extends Order {
  paymentUrl?: string;
  paymentMode?: { code?: string; name?: string; integrationType?: string };
  authInfoFieldsNameValue?: { entry?: readonly { key?: string; value?: string }[] };
}

export interface Pagination {
  currentPage?: number;
  pageSize?: number;
  totalPages?: number;
  [field: string]: unknown;
}
export interface OrderPage {
  orders?: readonly Order[];
  pagination?: Pagination;
  numOfPages?: number;
}
export interface OrderListQuery {
  statuses?: string;
  currentPage?: number;
  pageSize?: number;
  fields?: string;
  /** Comma-separated delivery types. */
  deliveryModeType?: string;
}

/** The receipt of an in-store purchase. */
export interface PhysicalOrder {
  order?: string;
  receiptNum?: string;
  store?: { displayName?: string; smallLogo?: { downloadUrl?: string } };
  salesDate?: string;
  salesAmount?: PriceValue;
  earnValue?: number;
  rdmValue?: number;
  orders?: readonly {
    productName?: string;
    productQuantity?: number;
    productNumber?: string;
    code?: string;
    review?: unknown;
  }[];
}
export interface PhysicalOrderPage {
  orderHistory?: readonly PhysicalOrder[];
  pagination?: Pagination;
}

export interface ReturnEntry {
  orderEntry?: OrderEntry;
  refundAmount?: PriceValue;
  gift?: boolean;
  virtualProduct?: boolean;
  donateQuantity?: number;
  donateItem?: boolean;
  actualQuantity?: number;
  expectedQuantity?: number;
  writeOffQuantity?: number;
}
/** A request for a return, a refund or a replacement. */
export interface ReturnRequest {
  status?: string;
  trimmedCode?: string;
  creationTime?: string;
  refundMethod?: string;
  totalRefund?: PriceValue;
  returnAddress?: CartWsDTO['deliveryAddress'];
  returnRefund?: { entries?: readonly ReturnEntry[]; totalPrice?: PriceValue };
  returnEntries?: readonly ReturnEntry[];
  writeOffRefund?: { entries?: readonly ReturnEntry[]; totalPrice?: PriceValue };
  compensationRefund?: PriceValue;
  replacementOrderCode?: string;
  pickUpTimeSlot?: TimeSlot;
  reviewDate?: string;
  approveDate?: string;
}

/** A previously ordered product. It is available if `stockStatus` is above 0. */
export interface ReorderItem extends Product {
  itemCode?: string;
  selected?: boolean;
  stockStatus?: number;
}
export interface OrderReviews {
  reviews: readonly {
    rating: number;
    comment?: string;
    productCode: string;
    isShowMyName: false;
    alias?: string;
  }[];
}
export interface DeliveryReview {
  orderCode: string;
  rating: number;
  comment?: string;
}
export interface Consent {
  orderCode: string;
  isConsent: 'Y' | 'N';
}
export interface SurveyAnswer {
  orderCode: string;
  rating?: number | string;
  /** Comma-separated tag IDs. */
  deliveryCommentTag?: string;
  feedback?: string;
}
