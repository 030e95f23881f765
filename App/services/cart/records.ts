import type { Address } from '@/services/account/records';
import type { VoucherInfo } from '@/services/coupons/records';
import type { HybrisError } from '@/services/http/options';

// The platform leaves out what a cart does not have, so every field may be missing.

/** Money, with the text that the platform shows it as. */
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

/** What carts and orders tell about a product. */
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
  /** The supplier's pages in the web shop. */
  flagshipStore?: { webUrl?: string };
  flagshipStores?: readonly { webUrl?: string }[];
  zuduSupportedDeliveryMethod?: readonly string[];
  zuduSupportedDeliveryMethods?: readonly string[];
  /** The code to add, where it is another one. */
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
  /** The product itself is the offer. */
  isRedemption?: boolean;
}

/** An offer that a few more pieces would qualify for. */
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
  /** Its place in the cart; the lines behind a removed one move up. */
  entryNumber?: number;
  product?: CartProduct;
  quantity?: number;
  basePrice?: PriceValue;
  basePriceWithDiscount?: PriceValue;
  totalPrice?: PriceValue;
  /** The price of all pieces, before discounts on the whole cart. */
  totalBasePrice?: PriceValue;
  purchasedQuantity?: number;
  purchasedTotalPrice?: PriceValue;
  /** Pieces that are given to the food bank. */
  donationQuantity?: number;
  donationTotalPrice?: PriceValue;
  /** Orders only: what was really supplied. */
  purchasedFulfilledQty?: number;
  purchasedFulfilledAmount?: PriceValue;
  /** Delivered by a supplier, on the same day. */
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

/** One of the parties that deliver a cart, and its delivery fee. */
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
  /** A store's numbers, with a blank between them. */
  phone?: string;
}

export interface PickupStore {
  /** The id that the platform is given back. */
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

/** What is in force for the cart. */
export type AppliedVoucher = VoucherInfo;

/** A free gift that the shopper may choose. */
export interface GiftChoice {
  promoNumber?: string | number;
  gwpMessageEntity?: {
    product?: CartProduct;
    quantity?: number;
    haveStock?: boolean;
    selected?: boolean;
    /** What the offer says about itself. */
    longMessage?: string;
  };
}

/** A cart, or an order as far as it looks like one. */
export interface CartWsDTO {
  /** Names the cart in a member's paths. */
  code?: string;
  /** Names the cart in a guest's paths. */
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
  /** Pieces in the line now. */
  quantity?: number;
  /** Negative when pieces were taken out. */
  quantityAdded?: number;
  /** Sent only when the change took effect. */
  totalItems?: number;
  entry?: CartEntry;
}
export interface CartModifications {
  cartModifications?: readonly CartModification[];
}

/** The app's summary of one line of a batch add. */
export type BatchAddOutcome =
  | { outcome: 'added' | 'none' }
  | { outcome: 'error'; errorMessageCode: 'maxOrderQuantityExceeded' | 'fail' };

/** Why a cart cannot be ordered, with the line concerned. */
export interface CartValidationError extends HybrisError {
  msgArgs?: { entry?: readonly { key?: string; value?: string | number }[] };
  reasonCode?: string;
}

export interface TimeSlot {
  id?: string;
  startDate?: string;
  endDate?: string;
  /** The day that it counts against. */
  quotaDate?: string;
  formattedQuotaDate?: string;
  name?: string;
  quota?: number;
  /** "AVAILABLE" when it can be chosen */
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
  /** Of several that are in force together, the uids are joined by "-". */
  uid?: string;
  /** The bank, or the group that the offer is in. */
  name?: string;
  /** What shoppers read. */
  name2?: string;
  description?: string;
  promotionText?: string;
  type?: string;
  /** The component is a picture without a function. */
  isBanner?: boolean;
  banner?: { url?: string };
  isMemberDay?: boolean;
  enabled?: boolean;
  needEnrollment?: boolean;
  isEnrolled?: boolean;
  /** The programme that a card has to be signed up for. */
  subClubProgramName?: string;
  /** Codes of payment modes; if there are none, all are accepted. */
  supportedPaymentModesCode?: readonly string[];
  supportedBanks?: readonly { supportedCards?: readonly { bankIdentificationNumber?: string }[] }[];
  [field: string]: unknown;
}
export interface ReceivedLine {
  desc?: string;
  value?: string;
}
/** What a cart brings. */
export interface ReceivedOffers {
  promotionList?: readonly ReceivedLine[];
  estampList?: readonly ReceivedLine[];
  ecouponList?: readonly ReceivedLine[];
  cashleafPointList?: readonly ReceivedLine[];
}

export interface BankOffers {
  bankDayPromotions?: readonly BankOfferRecord[];
  [field: string]: unknown;
}

export interface PaymentModeRecord {
  code?: string;
  /** The offer cannot be used for this cart. */
  dimmed?: boolean;
  description?: string;
  /** The first digits of cards that bring the staff discount, joined by commas. */
  staffDiscountValidBin?: string;
  /** The card can be kept for the next time. */
  tokenEnabled?: boolean;
}

/** How much of a cart each delivery method could bring. */
export interface StockFulfillment {
  stockFulfilmentList?: readonly {
    deliveryMode?: string;
    avaliableItemQty?: number;
    /** Joined by commas. */
    productCodes?: string;
  }[];
}

/** The summary of a cart that is about to be ordered. */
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

/** A shared cart. Both lists are shown alike. */
export interface SharedList {
  includeProductList?: readonly CartEntry[];
  excludeProductList?: readonly CartEntry[];
}

/** What the shop suggests to add to a placed order. */
export interface OrderSuggestions {
  /** Codes of products. */
  suggestionItems?: readonly string[];
  /** Which recommendation has named each of them. */
  suggestionSources?: readonly unknown[];
}
