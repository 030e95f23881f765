import type { Address } from '@/services/account/records';
import type { VoucherInfo } from '@/services/coupons/records';
import type { HybrisError } from '@/services/http/options';

// The platform omits empty fields, so any field may be missing.

/** An amount of money, with the platform's formatted text. */
export interface PriceValue {
  value?: number;
  formattedValue?: string;
  currencyIso?: string;
}
interface Named {
  code?: string;
  name?: string;
}
interface Picture {
  format?: string;
  url?: string;
}

export type CartUsage = 'STANDARD' | 'EXPRESS' | 'ADDITIONAL_ORDER';

/** The product fields in carts and orders. */
export interface CartProduct {
  /** Without "BP_" in carts. */
  code?: string;
  name?: string;
  zuduProductName?: string;
  masterBrand?: Named & { category?: Named & { url?: string } };
  images?: readonly Picture[];
  imageMap?: readonly { key?: string; value?: Picture }[];
  zuduPrice?: PriceValue;
  zuduMarkDownPrice?: PriceValue;
  zuduMarkDownMemPrice?: PriceValue;
  stock?: { stockLevelStatus?: string; stockLevel?: number };
  maxOrderQuantity?: number;
  zuduMaxOrderQuantity?: number;
  contentSizeUnit?: string;
  promotionFirstTag?: string;
  zuduIsVirtualProduct?: boolean;
  zuduIsDonate?: boolean;
  zuduIsAdultOnly?: boolean;
  fastestDeliveryDate?: string;
  /** The supplier's store in the web shop. */
  flagshipStore?: { webUrl?: string };
  flagshipStores?: readonly { webUrl?: string }[];
  zuduSupportedDeliveryMethod?: readonly string[];
  zuduSupportedDeliveryMethods?: readonly string[];
  /** The variant's code, to add instead of the product's own. */
  deafultVariantCode?: string;
  /** The product cannot be delivered on the same day as the others. */
  deliveryDayConflict?: boolean;
  zuduCountryDeliveryModeMap?: readonly { value?: { zoneDeliveryModes?: readonly { type?: string }[] } }[];
}

export interface AppliedPromotion {
  promoNumber?: string | number;
  message?: string;
  longMessage?: string;
  couponCode?: string;
  amount?: PriceValue;
  /** A redemption: the product costs less because it is bought with others. */
  isRedemption?: boolean;
}

/** An offer that the cart would qualify for with a few more items. */
export interface MissedOffer {
  promoNumber?: string | number;
  promotionCode?: string;
  title?: string;
  description?: string;
  message?: string;
  messages?: readonly string[];
}

export interface Supplier extends Named {
  remarks?: string;
  supplierIcon?: { url?: string };
}

/** A line of a cart or an order. */
export interface CartEntry {
  /** Its index in the cart; removing a line shifts the ones after it. */
  entryNumber?: number;
  product?: CartProduct;
  quantity?: number;
  basePrice?: PriceValue;
  basePriceWithDiscount?: PriceValue;
  totalPrice?: PriceValue;
  /** The price for the whole quantity, before discounts on the cart. */
  totalBasePrice?: PriceValue;
  purchasedQuantity?: number;
  purchasedTotalPrice?: PriceValue;
  /** The quantity donated to the food bank. */
  donationQuantity?: number;
  donationTotalPrice?: PriceValue;
  /** Orders only: the quantity that was actually supplied. */
  purchasedFulfilledQty?: number;
  purchasedFulfilledAmount?: PriceValue;
  /** Delivered by the supplier, not by the shop. */
  isSDD?: boolean;
  supplier?: Supplier;
  appliedPromotions?: readonly AppliedPromotion[];
  missedOfferMessages?: readonly MissedOffer[];
  selectedInCart?: boolean;
  userAddedQuantity?: number;
  autoAddedQuantity?: number;
  isGwp?: boolean;
  stampStatus?: unknown;
  /** Removed lines only. */
  freegift?: boolean;
  reasonCode?: string;
}

/** One of the parties that deliver the cart, with its delivery fee. */
export interface ConsignmentDelivery {
  supplier?: Supplier;
  rozoravoDelivery?: boolean;
  deliveryCharge?: PriceValue;
  freeDeliveryThreshold?: PriceValue;
  awayFreeDeliveryAmount?: PriceValue;
  name?: string;
}

export interface CartAddress extends Address {
  firstName?: string;
  lastName?: string;
  mobileNumber?: string;
  mobileNumberCountryCode?: string;
  country?: { isocode?: string };
  town?: string;
  formattedAddress?: string;
  displayAddress1?: string;
  displayAddress2?: string;
  displayAddress3?: string;
  displayAddress4?: string;
  displayPostalCode?: string;
  streetName?: string;
  /** A store's phone numbers, separated by spaces. */
  phone?: string;
}

export interface PickupStore {
  /** The store's ID in requests. */
  name?: string;
  displayName?: string;
  zuduStoreNumber?: string;
  address?: CartAddress;
  zuduPayCollect?: boolean;
  pickupExpressEligible?: boolean;
  zuduSelfPickIsland?: boolean;
  markerLogo?: { url?: string };
}

export interface DeliveryMode extends Named {
  type?: string;
  deliveryCost?: PriceValue;
}
export interface DeliveryModes {
  zoneDeliveryModeValues?: readonly { deliveryMode?: DeliveryMode }[];
}

/** A coupon, voucher or promotion code that is applied to the cart. */
export type AppliedVoucher = VoucherInfo;

/** A free gift that the shopper can choose. */
export interface GiftChoice {
  promoNumber?: string | number;
  gwpMessageEntity?: {
    product?: CartProduct;
    quantity?: number;
    haveStock?: boolean;
    selected?: boolean;
    /** The offer's description. */
    longMessage?: string;
  };
}

/** A cart. Orders share most of its fields. */
export interface CartWsDTO {
  /** Identifies a member's cart in request paths. */
  code?: string;
  /** Identifies a guest's cart in request paths. */
  guid?: string;
  cartUsage?: string;
  sddCartType?: string;
  needTimeSlot?: boolean;
  patchToCCE?: boolean;
  removedEntries?: readonly CartEntry[];

  deliveryMode?: DeliveryMode;
  deliveryAddress?: CartAddress | null;
  pickupStore?: PickupStore;
  selectedDistrict?: string;
  selectedZone?: Named;
  zone?: Named;
  orderCountry?: { isocode?: string };
  consignmentDeliveries?: readonly ConsignmentDelivery[];
  deliveryItemsQuantity?: number;
  awayFreeDeliveryAmount?: PriceValue;
  freeDeliveryProgressBar?: Readonly<Record<string, unknown>>;
  deliveryRemark?: string;
  deliveryCost?: PriceValue;

  entries?: readonly CartEntry[];
  totalUnitCount?: number;
  totalItems?: number;
  outOfStockProducts?: { entries?: readonly CartEntry[] };
  gwpPrintMessages?: readonly GiftChoice[];

  subTotal?: PriceValue;
  totalPrice?: PriceValue;
  totalPriceWithoutPromotions?: PriceValue;
  amountToPay?: PriceValue;
  cashOrCreditPaidPrice?: PriceValue;
  orderDiscounts?: PriceValue;
  productDiscounts?: PriceValue;
  cashDiscount?: PriceValue;
  zuduVoucherAmount?: PriceValue;
  savedPrice?: PriceValue;
  savedPriceWithoutDeliveryCost?: PriceValue;
  totalTax?: PriceValue;
  taxes?: readonly { code?: string; percentValue?: number }[];
  zuduTotalReferencePriceData?: PriceValue;
  giftCardPaidAmount?: readonly { amount?: PriceValue }[];
  smallAmountCharge?: PriceValue;
  plasticBagCharge?: PriceValue;
  /** The amount taken off by rounding down. */
  rounding?: PriceValue;
  staffDiscount?: PriceValue;
  voucherDiscountList?: readonly unknown[];

  appliedPromotions?: readonly AppliedPromotion[];
  receivedPromotions?: readonly unknown[];
  appliedVoucherDetails?: readonly AppliedVoucher[];
  appliedVouchers?: readonly AppliedVoucher[];
  appliedBankDayPromotions?: readonly BankOfferRecord[];
  pointPromotions?: readonly { externalReferenceId?: string | number; amount?: PriceValue }[];
  rewardLoyaltyPoints?: number;
  extraLoyaltyPointEarned?: { value?: number };
  redeemLoyaltyPoints?: number;
  payWithPoints?: number;
  payWithPointsMoneyValue?: PriceValue;
  redeemLoyaltyMoney?: PriceValue;
  earnedEStamps?: { entries?: readonly { name?: string; balance?: string | number }[] };

  paymentMode?: Named;
  paymentAddress?: CartAddress;
  paymentInfo?: Readonly<Record<string, unknown>>;
  useEnrolledCard?: boolean;
  invoiceOption?: { carrierType?: string };
  [field: string]: unknown;
}

/** The result of adding or changing one line. */
export interface CartModification {
  statusCode?: string;
  /** The line's new quantity. */
  quantity?: number;
  /** Negative if the quantity was reduced. */
  quantityAdded?: number;
  /** Only present if the change took effect. */
  totalItems?: number;
  entry?: CartEntry;
}
export interface CartModifications {
  cartModifications?: readonly CartModification[];
}

/** The result for one line of a batch add. */
export type BatchAddOutcome =
  | { outcome: 'added' | 'none' }
  | { outcome: 'error'; errorMessageCode: 'maxOrderQuantityExceeded' | 'fail' };

/** Why the order can't be placed, with the line affected. */
export interface CartValidationError extends HybrisError {
  msgArgs?: { entry?: readonly { key?: string; value?: string | number }[] };
  reasonCode?: string;
}

export interface TimeSlot {
  id?: string;
  startDate?: string;
  endDate?: string;
  /** The day whose delivery quota the slot uses. */
  quotaDate?: string;
  formattedQuotaDate?: string;
  name?: string;
  quota?: number;
  /** "AVAILABLE" if it can be chosen. */
  status?: string;
  isFull?: boolean;
  deliveryAvailable?: boolean;
  /** Added by the app. */
  displayTime?: string;
}
/** The slots of one day. */
export interface DateSlot {
  key?: string;
  value?: { slots?: readonly TimeSlot[] };
}

export interface BankOfferRecord {
  /** If several offers apply together, their IDs are joined by "-". */
  uid?: string;
  /** The bank's name, or that of the offer's group. */
  name?: string;
  /** The offer's title. */
  name2?: string;
  description?: string;
  promotionText?: string;
  type?: string;
  /** True for a plain banner, which is not an offer. */
  isBanner?: boolean;
  banner?: { url?: string };
  isMemberDay?: boolean;
  enabled?: boolean;
  needEnrollment?: boolean;
  isEnrolled?: boolean;
  /** The programme that the card has to be enrolled in. */
  subClubProgramName?: string;
  /** Codes of the accepted payment modes; if there are none, all are accepted. */
  supportedPaymentModesCode?: readonly string[];
  supportedBanks?: readonly { supportedCards?: readonly { bankIdentificationNumber?: string }[] }[];
  [field: string]: unknown;
}
export interface ReceivedOfferLine {
  desc?: string;
  value?: string;
}
/** The rewards that a cart earns. */
export interface ReceivedOffers {
  promotionList?: readonly ReceivedOfferLine[];
  estampList?: readonly ReceivedOfferLine[];
  ecouponList?: readonly ReceivedOfferLine[];
  cashleafPointList?: readonly ReceivedOfferLine[];
}

export interface BankOffers {
  bankDayPromotions?: readonly BankOfferRecord[];
  [field: string]: unknown;
}

export interface PaymentModeRecord {
  code?: string;
  /** The payment mode can't be used for this cart. */
  dimmed?: boolean;
  description?: string;
  /** Comma-separated number prefixes of the cards that get the staff discount. */
  staffDiscountValidBin?: string;
  /** The card can be saved for later payments. */
  tokenEnabled?: boolean;
}

/** How much of the cart is available with each delivery method. */
export interface StockFulfillment {
  stockFulfilmentList?: readonly {
    deliveryMode?: string;
    avaliableItemQty?: number;
    /** Comma-separated. */
    productCodes?: string;
  }[];
}

/** The summary of a cart at the checkout. */
export interface CheckoutPageInfo {
  deliveryAddress?: CartAddress;
  billingAddress?: CartAddress;
  receivedPromotions?: readonly { message?: string; rewardPoints?: number | null; rewardAmount?: PriceValue }[];
  voucherDiscount?: PriceValue;
  totalEarnedPoints?: number;
  redeemPointsAsMoney?: PriceValue;
  earnEstampList?: readonly { name?: string; point?: number }[];
  spentEstampList?: readonly { unit?: string; pointInString?: string }[];
  voucherInfos?: readonly unknown[];
  entries?: readonly CartEntry[];
  deliveries?: readonly DeliveryPart[];
  selectedTimeslot?: TimeSlot;
  supplier?: readonly unknown[];
  iwaStoreData?: PickupStore;
  selfPickTimeslotsErrorCode?: string;
  [field: string]: unknown;
}
export interface DeliveryPart {
  type?: string;
  supplierVirtualProduct?: boolean;
  [field: string]: unknown;
}

/** A shared cart. Both lists are displayed in the same way. */
export interface SharedList {
  includeProductList?: readonly CartEntry[];
  excludeProductList?: readonly CartEntry[];
}

/** Suggested products to add to a placed order. */
export interface OrderSuggestions {
  /** Product codes. */
  suggestionItems?: readonly string[];
  /** The recommendation source of each suggested product. */
  suggestionSources?: readonly unknown[];
}
