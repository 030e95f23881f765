/*
 * Reports the steps of the checkout, from its start through delivery and payment to the initiated
 * purchase. The senders take the cart or payment choice from their caller, and only the shipping
 * event falls back to the current cart. Voucher codes pass through codeOf before they are sent, by
 * way of voucherCodes or firstCoupon, so a new event with coupons should use one of these too.
 */
import { HIDDEN } from '@/utils/redact';
import { setSelectionLog as log } from '../client/FAClient';
import { convertShippingTier, type DeliveryChange, getChangeDeliveryModeParam } from '../facts/delivery';
import { NOT_SET } from '../facts/product';
import {
  ADD_PAYMENT_INFO,
  ADD_SHIPPING_INFO,
  BEGIN_CHECKOUT,
  CHECKOUT_SUMMARY,
  CONFIRM_TIMESLOT_EVENT,
  PAYMENT_URL,
  PURCHASE_INITIATE,
  SELECT_DELIVERY,
} from './FAEventNames';
import { currentCart, getItemsForFAListEventLog, shoppingMode } from './items';
import type { Cart, CartEntry, Voucher } from './records';

const checkout = (name: string) => ({ event: name, eventCategory: 'Checkout', eventAction: name });
/**
 * Coupons are identified by their code. An e-voucher's code is as good as cash and may still be unspent, so it is
 * hidden.
 */
const codeOf = ({ type, voucherType, voucherCode }: Voucher) =>
  type === 'VOUCHER' && voucherType !== 'PROMOTION' ? HIDDEN : voucherCode;
/**
 * An e-voucher followed by the coupon TEN gives '*|TEN'; no vouchers give an empty string.
 */
export const voucherCodes = (vouchers: readonly Voucher[] = []) => vouchers.map(codeOf).join('|');
/**
 * Only the first voucher is reported, as in 'Ten off - TEN'. A missing or empty list gives
 * NOT_SET.
 */
export const firstCoupon = ({ appliedVoucherDetails: [first] = [] }: Pick<Cart, 'appliedVoucherDetails'>) =>
  first ? `${first.description} - ${codeOf(first)}` : NOT_SET;

interface PaymentChoice {
  coupon?: readonly Voucher[];
  currency?: string;
  value?: number;
  items?: readonly CartEntry[];
  payMode?: string;
}
/**
 * Shared by the payment and summary events. Callers pass the whole choice, but payMode is not
 * copied, so sendAddPaymentInfoEventLog adds it separately.
 */
const paymentOf = ({ coupon, currency, value, items = [] }: PaymentChoice) => ({
  currency,
  value,
  coupon: voucherCodes(coupon),
  items: items.map(({ product, quantity = 0 }) => ({
    item_name: `${product?.masterBrand?.name ?? ''} ${product?.name ?? ''}`,
    item_id: product?.masterBrand?.code ?? '',
    price: product?.price?.value ?? 0,
    item_brand: product?.masterBrand?.name ?? '',
    quantity,
  })),
});

interface PaymentPage {
  url?: string;
  memberID?: string;
  paymentMethod?: string;
  isSaveCard?: boolean;
}

export const checkoutEvents = {
  /** Some callers pass only an amount, which is not enough to report a checkout. */
  sendBeginCheckoutEventLog(cart?: Cart | number) {
    // An amount such as 99 stops at the type check. A cart with an empty entries array still
    // passes.
    if (typeof cart !== 'object' || !cart.entries) return;
    const eventLabel = shoppingMode(cart);
    // For other carts this is `false`, and spreading `false` into the items below adds nothing.
    const list = eventLabel === 'additional' && { item_list_name: 'additionalorder', item_list_id: 'additionalorder' };
    log(BEGIN_CHECKOUT, {
      currency: cart.totalPrice?.currencyIso,
      value: cart.amountToPay?.value,
      eventLabel,
      items: getItemsForFAListEventLog(cart.entries, 'cartData').map((item) => ({ ...item, ...list })),
    });
  },
  /** The record that the screens pass may still be empty. */
  sendAddShippingInfoEventLog(shippingTier: string, _: unknown, given?: Cart) {
    // totalPrice is the sign of a filled record; an object without it gives way to the current
    // cart.
    const cart = given?.totalPrice ? given : currentCart();
    // The entries of the first delivery take precedence over those of the cart, and only that
    // delivery is reported. Missing amounts are sent as empty strings, not as 0.
    log(ADD_SHIPPING_INFO, {
      ...checkout(ADD_SHIPPING_INFO),
      shipping_tier: shippingTier,
      eventLabel: shippingTier,
      currency: cart?.totalPrice?.currencyIso ?? '',
      value: cart?.totalPrice?.value ?? '',
      coupon: voucherCodes(cart?.iwaCouponInfos),
      items: (cart?.deliveries?.[0]?.entries ?? cart?.entries ?? []).map(({ product = {}, quantity = '' }) => ({
        item_name: product.name ?? '',
        item_id: product.code ?? '',
        item_brand: product.igcBrandName ?? '',
        item_category: product.lmtCategoriesName ?? '',
        quantity,
      })),
    });
  },
  sendAddPaymentInfoEventLog(choice: PaymentChoice) {
    const { payMode = '' } = choice;
    log(ADD_PAYMENT_INFO, {
      ...checkout(ADD_PAYMENT_INFO),
      eventLabel: payMode,
      payment_type: payMode,
      ...paymentOf(choice),
    });
  },
  sendCheckoutSummaryEventLog: (choice: PaymentChoice) =>
    log(CHECKOUT_SUMMARY, { ...checkout(CHECKOUT_SUMMARY), ...paymentOf(choice) }),
  sendPurchaseInitiateEventLog(cart?: Cart) {
    if (!cart) return;
    const { amountToPay, deliveryMode, paymentMode } = cart;
    // The label knows just two values here, so an additional order counts as 'standard', while
    // sendBeginCheckoutEventLog labels it 'additional'.
    log(PURCHASE_INITIATE, {
      currency: amountToPay?.currencyIso,
      value: amountToPay?.value ?? 0,
      shipping: deliveryMode?.deliveryCost?.value ?? 0,
      shipping_tier: convertShippingTier(deliveryMode?.type),
      coupon: firstCoupon(cart),
      payment_type: paymentMode?.name ?? '',
      eventLabel: shoppingMode(cart) === 'express' ? 'express' : 'standard',
    });
  },

  sendSelectDeliveryEventLog: (change: DeliveryChange) => log(SELECT_DELIVERY, getChangeDeliveryModeParam(change)),
  sendEnterDeliveryPageEventLog: () => log('enter_delivery_page'),
  sendConfirmTimeslotEventLog: () => log(CONFIRM_TIMESLOT_EVENT),
  sendSelectDistrictEventLog: (district?: string, region?: string) =>
    log('select_district', { district, region_name: region }),
  sendChangeStoreEventLog: (storeOrDistrict?: string) => log('change_store', { eventLabel: storeOrDistrict }),
  // Cuts at the first '?' or '#', so '/pay?id=1#top' is sent as '/pay'. The other fields pass
  // through unchanged.
  sendPaymentURLEventLog: ({ url = '', ...payment }: PaymentPage) =>
    // The query string can contain a session of the payment service.
    log(PAYMENT_URL, { url: url.replace(/[?#].*$/, ''), ...payment }),
};
