import { I18n, type TextKey } from '@/i18n';
import type { CartEntry, CartWsDTO } from '@/services/cart/records';
import type { Order } from '@/services/orders/records';
import AppStore from '@/store/AppStore';
import { groupDigits } from '@/utils/text';

/** Whether fewer items were delivered than paid for. Vouchers are not packed, so they cannot be missing. */
export const isShortshipItemOrNot = ({ purchasedFulfilledQty, purchasedQuantity = 0, product }: CartEntry) =>
  (purchasedFulfilledQty ?? -1) >= 0 &&
  purchasedQuantity > 0 &&
  purchasedFulfilledQty !== purchasedQuantity &&
  !product?.zuduIsVirtualProduct;

interface Lines {
  entries?: readonly CartEntry[];
}
const shortshipped = ({ entries }: Lines) => entries?.filter(isShortshipItemOrNot) ?? [];
const isGift = ({ isGwp, totalPrice }: CartEntry) => isGwp === true || totalPrice?.value === 0;

export const isShortshipItemExist = (order: Lines) => shortshipped(order).length > 0;
export const isShortshipItemExistGift = (order: Lines) => shortshipped(order).some(isGift);
export const getShortshipItemTotal = (order: Lines) => shortshipped(order).length;

/** The price reduction for missing items, such as "-$12.50". */
export function getShortshipItemPrice(order: Order) {
  const lines = shortshipped(order);
  if (!lines.length) return 0;
  let cents = 0;
  for (const { purchasedFulfilledAmount, purchasedTotalPrice } of lines) {
    const { value: supplied = -1 } = purchasedFulfilledAmount ?? {};
    const { value: paid = 0 } = purchasedTotalPrice ?? {};
    if (supplied >= 0 && paid > 0) cents += Math.round((supplied - paid) * 100);
  }
  return `${cents < 0 ? '-' : ''}$${groupDigits((Math.abs(cents) / 100).toFixed(2))}`;
}

/** Whether items can still be added to an order that has been placed. */
export const isEnableAdditionalOrder = (order: Order) =>
  AppStore.getState().base.buConfig?.ORDER?.ENABLE_ADDITIONAL_ORDER === true &&
  order.eligibleForAdditionalOrder === true &&
  Boolean(order.additionalOrderCutoffTime) &&
  !order.childOrderCode &&
  !order.parentOrderCode;

const RECEIPTS: Readonly<Record<string, TextKey | undefined>> = {
  MEMBER: 'checkout_receipt_einvocie',
  CHARITY: 'checkout_receipt_donate',
  MOBILE: 'checkout_receipt_phone_barcode',
  CITIZEN_DIGITAL_CERTIFICATE: 'checkout_receipt_citizen_dc',
  PAPER: 'checkout_receipt_paper_invocie',
};
export const getInvoiceDisplay = ({ invoiceOption }: CartWsDTO) =>
  I18n.textOf(RECEIPTS[invoiceOption?.carrierType ?? '']);

/** The tags whose ids are in a comma-separated text. */
export function processDeliveryCommentTags<Tag extends { id: string | number }>(tags: readonly Tag[], ids?: string) {
  const named = ids?.split(',').map((id) => id.trim()) ?? [];
  return tags.filter(({ id }) => named.includes(String(id)));
}

export const expressOrderInBlueStyle = (flag: boolean, routeName: string, text: string) =>
  !flag || (routeName === 'OrderHistoryList' && text !== '');
