import type { CartEntry, CartProduct, CartWsDTO, PickupStore, PriceValue, TimeSlot } from '@/services/cart/records';
import type { Product } from '@/services/product/records';

export interface OrderProduct extends CartProduct {
  /** The product without its size or colour. */
  baseProduct?: string;
  zuduBrandName?: string;
  igcBrandName?: string;
  lmtContentSizeUnit?: string;
  /** Names of its categories, separated by "、" or ",". */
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

/** A product as older lists of an order name it. */
export interface DeliveredProduct {
  goodsIcon?: string;
  name?: string;
  itemCode?: string;
}

/** An order that is placed: a cart, and what became of it. Lists of orders leave out most of it. */
export interface Order extends CartWsDTO {
  /** Every order in detail has one. */
  type?: string;
  /** The number that the shopper reads; `code` puts "ZUVAR" before it. */
  displayCode?: string;
  trimmedOrderCode?: string;
  trimmedCode?: string;
  /** The back office's code. */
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
  /** A part can be paid with the points of the card that the order was paid with. */
  enableCitiPwp?: boolean;
  orderTrackingInfo?: { mapURL?: string };
  /** What the member has said of the delivery, if they may say anything. */
  surveyDetail?: {
    isSurveyEligible?: boolean;
    /** A longer survey; "{langCode}" in it stands for the language. */
    url?: string;
  } & Omit<SurveyAnswer, 'orderCode'>;
  donationProductCartType?: string;
  /** Where each supplier's vouchers are available as a document, by the supplier's code. */
  virtualProductPDFDataList?: { entry?: readonly { key?: string; value?: string }[] };
  /** The member's later requests; each is loaded by its code. */
  returnRequests?: readonly { trimmedCode?: string; type?: string }[];
  entries?: readonly OrderEntry[];
  orderEntryHistoryDataList?: readonly { productImageUrl?: string; productName?: string }[];
  numberOfReviewableEntries?: number;
  goodsListWithAddressDTOList?: readonly { orderGoodsList?: readonly DeliveredProduct[] }[];
}

/** An order with what its payment needs. One that is paid, or costs nothing, leads to its confirmation. */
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
  /** Kinds of delivery, joined by commas. */
  deliveryModeType?: string;
}

/** The receipt of a purchase in a store. */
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

/** A product of earlier orders. Above 0 `stockStatus` says that it is available. */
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
  /** Their ids, with commas between them. */
  deliveryCommentTag?: string;
  feedback?: string;
}
