import { FAClient } from '@/analytics/client/FAClient';
import AppStore from '@/store/AppStore';
import {
  ADD_PAYMENT_INFO,
  ADD_SHIPPING_INFO,
  ADD_TO_CART,
  BEGIN_CHECKOUT,
  CHECKOUT_SUMMARY,
  CONFIRM_TIMESLOT_EVENT,
  ORDER_PLACED_EVENT,
  PAYMENT_URL,
  PURCHASE,
  PURCHASE_INITIATE,
  REMOVE_FROM_CART,
  SELECT_DELIVERY,
  SELECT_ITEM,
  VIEW_CART,
  VIEW_ITEM,
  VIEW_ITEM_LIST,
} from './FAEventNames';
import {
  currentCart,
  getItemsForFAListEventLog,
  itemOf,
  levels,
  lower,
  movedItem,
  place,
  previousPage,
  shoppingMode,
  unitPrice,
} from './items';
import { getGeneralItemListData } from './lists';
import { bareCode, getAnalyticsParameters, NOT_SET } from './product';
import type {
  AnyList,
  Cart,
  CartEntry,
  GiftEntry,
  ListPair,
  Money,
  Order,
  Product,
  Quantity,
  Voucher,
} from './records';

const log = FAClient.setSelectionLog;

/** A list in the older form; anything else is no list here. */
const olderList = ({ itemlistId, itemlistName }: AnyList = {}): ListPair | undefined =>
  itemlistId && itemlistName ? { item_list_id: itemlistId, item_list_name: itemlistName } : undefined;

const TIERS: Readonly<Record<string, string>> = {
  HOME: 'HDS',
  HD: 'HDS',
  'HomeExpressDelivery-zuvar': 'HDE',
  HOME_EXPRESS: 'HDE',
  PICKUP_EXPRESS: 'CCE',
  PICKUP_IN_STORE: 'CCS',
};
export const convertShippingTier = (deliveryType = '') => TIERS[deliveryType] ?? '';

export interface DeliveryChange {
  /** The new delivery mode. */
  shipping_tier?: string;
  original_tier?: string;
  comeFrom?: string;
}
const ORIGINS: Readonly<Record<string, string>> = {
  Checkout: 'Checkout',
  cart: 'cart',
  homePage: 'homepage top button',
};
export function getChangeDeliveryModeParam({ shipping_tier, original_tier, comeFrom = '' }: DeliveryChange) {
  const tier = (type?: string) => (type === 'PICKUP_MIXED' ? 'CCS' : convertShippingTier(type));
  return {
    shipping_tier: tier(shipping_tier),
    original_tier: tier(original_tier),
    eventLabel: ORIGINS[comeFrom] ?? 'cart pick up date',
  };
}

const checkout = (name: string) => ({ event: name, eventCategory: 'Checkout', eventAction: name });
const codesOf = (vouchers: readonly Voucher[] = []) => vouchers.map(({ voucherCode }) => voucherCode).join('|');
const firstCoupon = ({ appliedVoucherDetails: [first] = [] }: Pick<Cart, 'appliedVoucherDetails'>) =>
  first ? `${first.description} - ${first.voucherCode}` : NOT_SET;

/** What both the plain purchase event and that of the list attribution say of an order. */
export const purchaseOf = (order: Order) => ({
  currency: order.amountToPay?.currencyIso,
  transaction_id: order.displayCode ?? '',
  value: order.amountToPay?.value ?? 0,
  shipping: order.deliveryCost?.value ?? 0,
  shipping_tier: convertShippingTier(order.deliveryType),
  coupon: firstCoupon(order),
  tax: order.totalTax?.value ?? 0,
  payment_type: order.paymentMode?.name ?? '',
  loyalty_point: order.extraLoyaltyPointEarned?.value ?? 0,
});

type Sources = readonly { key?: string; value?: readonly string[] }[];
export const getFirstSourceByKey = (productCode: string, suggestionSources: Sources = []) =>
  suggestionSources.find(({ key }) => key === productCode)?.value?.[0] ?? null;
/** Which recommendation put a product into an additional order. */
export const recommendationOf = (productCode: string) =>
  getFirstSourceByKey(productCode, (AppStore.getState().cart as { suggestionSources?: Sources }).suggestionSources);

function orderedItem(entry: CartEntry, index: number) {
  const parameters = getAnalyticsParameters(entry.product);
  const { code = '', name = '', zuduBrandName = '' } = entry.product ?? {};
  return {
    item_id: code,
    item_name: name,
    item_brand: zuduBrandName,
    index: place(index),
    ...levels(parameters, 3),
    item_variant: parameters.item_variant,
    price: unitPrice(entry),
    currency: parameters.currency,
    quantity: entry.quantity,
  };
}

interface PaymentChoice {
  coupon?: readonly Voucher[];
  currency?: string;
  value?: number;
  items?: readonly CartEntry[];
  payMode?: string;
}
const paymentOf = ({ coupon, currency, value, items = [] }: PaymentChoice) => ({
  currency,
  value,
  coupon: codesOf(coupon),
  items: items.map(({ product, quantity = 0 }) => ({
    item_name: `${product?.masterBrand?.name ?? ''} ${product?.name ?? ''}`,
    item_id: product?.masterBrand?.code ?? '',
    price: product?.price?.value ?? 0,
    item_brand: product?.masterBrand?.name ?? '',
    quantity,
  })),
});

const giftOf = ({ gwpMessageEntity }: GiftEntry, index: number) => ({
  ...itemOf(getAnalyticsParameters(gwpMessageEntity?.product)),
  price: 0,
  index: place(index),
});
const giftList = () => {
  const { item_list_id, item_list_name } = getGeneralItemListData('cartPageFreeGift');
  return { item_list_id, item_list_name };
};

export const cartEvents = {
  sendAddToCartEventLog(
    product?: Product,
    { quantity, value = 0 }: Quantity = {},
    list?: AnyList,
    index?: number | string,
  ) {
    const { itemListId, itemListName } = AppStore.getState().fa;
    const from = olderList(list) ?? { item_list_id: itemListId, item_list_name: itemListName };
    log(ADD_TO_CART, {
      currency: getAnalyticsParameters(product).currency,
      value,
      eventLabel: shoppingMode(),
      items: [movedItem(product, from, index, quantity)],
    });
  },
  sendRemoveFromCartEventLog(
    removed?: Product | readonly CartEntry[],
    { quantity, value = 0 }: Quantity = {},
    list?: AnyList,
    index?: number | string,
  ) {
    const lines = Array.isArray(removed)
      ? (removed as readonly CartEntry[])
      : [{ product: removed as Product, quantity }];
    const from = olderList(list) ?? { item_list_id: NOT_SET, item_list_name: NOT_SET };
    const items = lines.map((line) => {
      const { productName, item_brand } = getAnalyticsParameters(line.product);
      const item = movedItem(line.product, from, index, line.quantity);
      return { ...item, ...from, item_name: productName, item_brand, coupon: '' };
    });
    const { currency } = getAnalyticsParameters(lines.at(-1)?.product);
    log(REMOVE_FROM_CART, { currency, value, eventLabel: shoppingMode(), items });
  },
  sendRemoveFromCartFromHomePageEventLog({ defaultVariantCode = '', name = '', price, ...product }: Product) {
    log(REMOVE_FROM_CART, {
      event: REMOVE_FROM_CART,
      eventCategory: 'Interaction',
      eventAction: REMOVE_FROM_CART,
      eventLabel: defaultVariantCode,
      item_name: name,
      item_id: defaultVariantCode,
      price: price?.value ?? '',
      item_brand: product.brandData?.name ?? '',
      item_category: product.lmtCategoriesName ?? '',
      value: price?.value ?? '',
      quantity: 1,
      currency: price?.currencyIso ?? '',
    });
  },
  sendViewCartLog(cart = currentCart()) {
    if (!cart) return;
    const items = getItemsForFAListEventLog(cart.entries, 'cartData');
    log(VIEW_CART, {
      value: items.length ? cart.amountToPay?.value : 0,
      currency: cart.amountToPay?.currencyIso ?? 'HKD',
      eventLabel: shoppingMode() === 'express' ? 'express' : 'standard',
      items,
    });
  },
  /** Some callers know only an amount: that is no checkout to report. */
  sendBeginCheckoutEventLog(cart?: Cart | number) {
    if (typeof cart !== 'object' || !cart.entries) return;
    const eventLabel = shoppingMode(cart);
    const list = eventLabel === 'additional' && { item_list_name: 'additionalorder', item_list_id: 'additionalorder' };
    log(BEGIN_CHECKOUT, {
      currency: cart.totalPrice?.currencyIso,
      value: cart.amountToPay?.value,
      eventLabel,
      items: getItemsForFAListEventLog(cart.entries, 'cartData').map((item) => ({ ...item, ...list })),
    });
  },
  sendAddShippingInfoEventLog(shippingTier: string, _: unknown, cart?: Cart) {
    log(ADD_SHIPPING_INFO, {
      ...checkout(ADD_SHIPPING_INFO),
      shipping_tier: shippingTier,
      eventLabel: shippingTier,
      currency: cart?.totalPrice?.currencyIso ?? '',
      value: cart?.totalPrice?.value ?? '',
      coupon: codesOf(cart?.iwaCouponInfos),
      items: (cart?.deliveries?.[0]?.entries ?? []).map(({ product = {}, quantity = '' }) => ({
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
  sendPurchaseEventLog(order?: Order) {
    if (!order) return;
    const eventLabel = shoppingMode(order);
    const items = (order.entries ?? []).map((entry, index) => {
      const item = orderedItem(entry, index);
      const { discount, promotion_id, promotion_name } = getAnalyticsParameters(entry.product);
      return {
        ...item,
        discount,
        item_list_id: '',
        item_list_name: '',
        promotion_id,
        promotion_name,
        ...(eventLabel === 'additional' && { recommendation_id: recommendationOf(item.item_id) ?? '' }),
      };
    });
    log(PURCHASE, { ...purchaseOf(order), eventLabel, items });
  },
  sendOrderPlacedEventEventLog(order?: Order) {
    if (!order) return;
    const valueOf = (money?: Money) => money?.value ?? 0;
    log(ORDER_PLACED_EVENT, {
      event: ORDER_PLACED_EVENT,
      orderPlaced: {
        orderNumber: order.trimmedCode,
        entry: (order.entries ?? []).map((entry) => {
          const { code = '', name = '', masterBrand, zuduBrandName = '' } = entry.product ?? {};
          return {
            brandCode: masterBrand?.code ?? '',
            brandName: zuduBrandName,
            id: code,
            name,
            price: unitPrice(entry),
            quantity: entry.quantity,
            variant: code,
          };
        }),
        deliveryCost: valueOf(order.deliveryCost),
        totalPrice: valueOf(order.amountToPay),
        totalPriceWithoutDelivery: valueOf(order.amountToPayWithoutDelivery),
      },
    });
  },

  sendCartFreeGiftViewItemListLog: (gifts: readonly GiftEntry[]) =>
    log(VIEW_ITEM_LIST, {
      items: gifts.map((gift, index) => ({ ...giftOf(gift, index), currency: 'HKD' })),
      ...giftList(),
      previous_page: previousPage(),
    }),
  sendCartFreeGiftSelectItemEventLog: (gift: GiftEntry, index: number) =>
    log(SELECT_ITEM, { ...giftList(), items: [{ ...giftOf(gift, index), index }] }),

  sendAdditionalOrderItemSelectedListEvent(cart?: Cart) {
    if (!cart) return;
    const list = 'additionalorder_selecteditems';
    log(VIEW_ITEM_LIST, { item_list_id: list, item_list_name: list, items: (cart.entries ?? []).map(orderedItem) });
  },
  sendAdditionalOrderViewItemLog(detail: Product, listName: string, listId: string) {
    const parameters = getAnalyticsParameters(detail);
    const { zuduPrice, price, priceData } = detail;
    log(VIEW_ITEM, {
      currency: parameters.currency,
      value: parameters.productPrice,
      items: [
        {
          item_name: parameters.productName,
          item_id: parameters.productId,
          item_brand: parameters.item_brand,
          ...levels(parameters, 3),
          item_variant: parameters.item_variant,
          price: (zuduPrice ?? price ?? priceData)?.value ?? 0,
          item_list_name: listName,
          item_list_id: listId,
        },
      ],
    });
  },

  sendSelectDeliveryEventLog: (change: DeliveryChange) => log(SELECT_DELIVERY, getChangeDeliveryModeParam(change)),
  sendEnterDeliveryPageEventLog: () => log('enter_delivery_page'),
  sendConfirmTimeslotEventLog: () => log(CONFIRM_TIMESLOT_EVENT),
  sendSelectDistrictEventLog: (district?: string, region?: string) =>
    log('select_district', { district, region_name: region }),
  sendChangeStoreEventLog: (storeOrDistrict?: string) => log('change_store', { eventLabel: storeOrDistrict }),
  sendPaymentURLEventLog: ({ url = '', ...payment }: PaymentPage) =>
    // What follows the path can be a session of the payment service.
    log(PAYMENT_URL, { url: url.replace(/[?#].*$/, ''), ...payment }),
  sendClickBuyitAgainEventLog: () => log('click_buy_it_again'),
};

interface PaymentPage {
  url?: string;
  memberID?: string;
  paymentMethod?: string;
  isSaveCard?: boolean;
}
