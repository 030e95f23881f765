/*
 * Turns a checkout answer into the fields of the summary, as an object to be merged over the
 * previous one. A key that is present replaces the old value, even with undefined, while a key
 * that is left out keeps it. Discounts, points and stamps become rows of label and text, and
 * deliveries are ranked and sorted in a copy, so the answer itself is not changed. Whether the
 * order can be delivered is decided from the answer, not from the summary.
 */
import { I18n } from '@/i18n';
import type { CartEntry, CheckoutPageInfo, DeliveryPart, PickupStore, PriceValue } from '@/services/cart/records';

/** A line of the summary. */
export interface SummaryRow {
  desc?: string;
  value?: string;
}
export interface CheckoutSummary {
  grossFee?: number;
  /**
   * Promotions without a message, or with reward points, are left out; one without a formatted
   * amount shows "$0.00". An answer without promotions gives an empty list, which clears the
   * earlier rows.
   */
  promotionList?: readonly SummaryRow[];
  voucherDiscountList?: readonly SummaryRow[];
  cashleafPointList?: readonly SummaryRow[];
  earnEstampList?: readonly SummaryRow[];
  spentEstampList?: readonly SummaryRow[];
  ecouponList?: readonly unknown[];
  goodsList?: readonly CartEntry[];
  /**
   * `order` is the rank from `orderOf`. Sorting is stable, so parts of equal rank keep the order
   * of the answer.
   */
  deliveries?: readonly (DeliveryPart & { order: number })[];
  /**
   * Left out when the answer has no store, because an undefined value would overwrite the earlier
   * store in a merge.
   */
  iwaStoreData?: PickupStore;
  cashOrCreditPaidPrice?: PriceValue;
  /**
   * `checkoutSummary` sets neither this field nor the pick-up fields below it, so a merge leaves
   * them as they were.
   */
  ccSelectTimeslot?: boolean;
  ccNoValidTime?: boolean;
  isSelfPickTimeslotsAvailable?: boolean;
  formattedPickupTime?: string;
  pickUpDate?: string;
  pickUpTimeslot?: string;
  /**
   * Admits the fields that are copied by name, whose keys the compiler knows only as strings.
   */
  [field: string]: unknown;
}

/** Copied even if they are missing: what the latest answer lacks no longer applies. */
const COPIED_FIELDS = [
  'totalPriceWithoutShippingFee',
  'voucherDiscount',
  'subTotalCart',
  'totalItems',
  'totalPrice',
  'orderDiscounts',
  'cashOrCreditPaidPrice',
  'deliveryCost',
  'deliveryAddress',
  'subTotal',
  'receivedOffer',
  'rounding',
  'subtotal',
  'wineIndition',
  'ccStartTime',
  'ccEndTime',
  'hkExpressPickupDate',
  'hkExpressPickupTimeslot',
  'selectedTimeslot',
  'outOfStockEntries',
  'insufficientEntries',
  'homeDeliveryConflictItems',
  'selfPickConflictItems',
  'hKEStorePickConflictItems',
  'ageRestriction',
];

/** The shop's own goods first, then each supplier's, and vouchers last. */
const ORDER: Readonly<Record<string, number>> = { CONSIGNMENT: 1, SUPPLIER: 2, SUPPLIER_VIRTUAL: 3 };
/**
 * A SUPPLIER part with the flag is looked up as SUPPLIER_VIRTUAL and gets 3. A type that the table
 * lacks gets 10 and goes last.
 */
const orderOf = ({ type = '', supplierVirtualProduct }: DeliveryPart) =>
  ORDER[supplierVirtualProduct === true ? `${type}_VIRTUAL` : type] ?? 10;

/**
 * Earned points come before redeemed ones. A total of 0 gives no row, so the list can be empty.
 */
const pointRows = ({ totalEarnedPoints, redeemPointsAsMoney }: CheckoutPageInfo): SummaryRow[] => [
  ...(totalEarnedPoints
    ? [{ desc: I18n.t('cart$.earned'), value: `${totalEarnedPoints}${I18n.t('cart$.earnedUnit')}` }]
    : []),
  ...(redeemPointsAsMoney ? [{ desc: I18n.t('cart$.redeemed'), value: redeemPointsAsMoney.formattedValue }] : []),
];

/**
 * The changes that a new answer makes to the summary. The chosen pick-up time and store stay until they are replaced.
 */
export const checkoutSummary = (answer: CheckoutPageInfo): CheckoutSummary => ({
  ...Object.fromEntries(COPIED_FIELDS.map((field) => [field, answer[field]])),
  promotionList:
    answer.receivedPromotions
      ?.filter(({ message, rewardPoints }) => message && rewardPoints === undefined)
      .map(({ message, rewardAmount }) => ({ desc: message, value: rewardAmount?.formattedValue || '$0.00' })) ?? [],
  voucherDiscountList: answer.voucherDiscount
    ? [{ desc: I18n.t('cart$.eVoucher'), value: answer.voucherDiscount.formattedValue }]
    : [],
  cashleafPointList: pointRows(answer),
  earnEstampList:
    answer.earnEstampList?.map(({ name, point }) => ({ desc: name, value: `${point}${I18n.t('cart$.eStampUnit')}` })) ??
    [],
  spentEstampList:
    answer.spentEstampList?.map(({ unit, pointInString }) => ({ desc: unit, value: pointInString })) ?? [],
  ecouponList: answer.voucherInfos ?? [],
  goodsList: answer.entries,
  deliveries: answer.deliveries
    ?.map((part) => ({ ...part, order: orderOf(part) }))
    .toSorted((a, b) => a.order - b.order),
  ...(answer.iwaStoreData && { iwaStoreData: answer.iwaStoreData }),
});

/** Only deliveries by the shop itself need a timeslot that is still available. */
export const canBeDelivered = ({ deliveries, selectedTimeslot }: CheckoutPageInfo) =>
  deliveries?.some(({ type }) => type === 'CONSIGNMENT') ? selectedTimeslot?.deliveryAvailable : true;
