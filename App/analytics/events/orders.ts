/*
 * Reports placed orders, and the products of an additional order, to the analytics client. Order
 * lines pass through one function that builds the item, and the purchase event then adds
 * promotion, list and recommendation fields to its result. The order placed event has its own
 * nested format and builds its entries separately. Recommendations are read from the cart in the
 * store at the moment of the event, so they must still be there when the purchase is reported.
 */
import AppStore from '@/store/AppStore';
import { setSelectionLog as log } from '../client/FAClient';
import { convertShippingTier } from '../facts/delivery';
import { getAnalyticsParameters } from '../facts/product';
import { firstCoupon } from './checkout';
import { ORDER_PLACED_EVENT, PURCHASE, VIEW_ITEM, VIEW_ITEM_LIST } from './FAEventNames';
import { categoryLevels, indexOrZero, shoppingMode, unitPrice } from './items';
import type { Cart, CartEntry, Money, Order, Product } from './records';

/** Order data that both purchase events include, with and without list attribution. */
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
/**
 * Only the first source with a matching key counts, and from it only the first value. No match or
 * an empty value list gives null.
 */
export const getFirstSourceByKey = (productCode: string, suggestionSources: Sources = []) =>
  suggestionSources.find(({ key }) => key === productCode)?.value?.[0] ?? null;
/** The recommendation through which a product was added to an additional order. */
export const recommendationOf = (productCode: string) =>
  getFirstSourceByKey(productCode, (AppStore.getState().cart as { suggestionSources?: Sources }).suggestionSources);

/**
 * The signature fits a map callback, which supplies the index. A line without a product still
 * gives an item, with empty texts for its ID, name and brand. The price is that of one piece: a
 * total of 10 for 3 pieces gives 3.33.
 */
function orderedItem(entry: CartEntry, index: number) {
  const parameters = getAnalyticsParameters(entry.product);
  const { code = '', name = '', zuduBrandName = '' } = entry.product ?? {};
  return {
    item_id: code,
    item_name: name,
    item_brand: zuduBrandName,
    index: indexOrZero(index),
    ...categoryLevels(parameters, 3),
    item_variant: parameters.item_variant,
    price: unitPrice(entry),
    currency: parameters.currency,
    quantity: entry.quantity,
  };
}

export const orderEvents = {
  sendPurchaseEventLog(order?: Order) {
    if (!order) return;
    // The order is passed explicitly, because without an argument the mode would come from the
    // current cart.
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
    // An order without entries is still reported, with an empty item list.
    log(PURCHASE, { ...purchaseOf(order), eventLabel, items });
  },
  // The order number here is the trimmed code, whereas the purchase event identifies the order by
  // its display code.
  sendOrderPlacedEventEventLog(order?: Order) {
    if (!order) return;
    // Missing amounts are reported as 0, so the three totals are numbers even for an incomplete
    // order.
    const valueOf = (money?: Money) => money?.value ?? 0;
    log(ORDER_PLACED_EVENT, {
      event: ORDER_PLACED_EVENT,
      orderPlaced: {
        orderNumber: order.trimmedCode,
        entry: (order.entries ?? []).map((entry) => {
          // The product code fills both the ID and the variant of the entry.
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

  // Nothing is sent without a cart, but a cart without entries sends an empty list. The same text
  // serves as list ID and name.
  sendAdditionalOrderItemSelectedListEvent(cart?: Cart) {
    if (!cart) return;
    const list = 'additionalorder_selecteditems';
    log(VIEW_ITEM_LIST, { item_list_id: list, item_list_name: list, items: (cart.entries ?? []).map(orderedItem) });
  },
  sendAdditionalOrderViewItemLog(detail: Product, listName: string, listId: string) {
    const parameters = getAnalyticsParameters(detail);
    // The item price comes from the first of these records that exists, and is 0 if that record
    // has no value. The event value comes from the product facts instead.
    const { zuduPrice, price, priceData } = detail;
    log(VIEW_ITEM, {
      currency: parameters.currency,
      value: parameters.productPrice,
      items: [
        {
          item_name: parameters.productName,
          item_id: parameters.productId,
          item_brand: parameters.item_brand,
          ...categoryLevels(parameters, 3),
          item_variant: parameters.item_variant,
          price: (zuduPrice ?? price ?? priceData)?.value ?? 0,
          item_list_name: listName,
          item_list_id: listId,
        },
      ],
    });
  },
};
