import { allInBackground } from '../client/allInBackground';
import { getMmkvStorageLogger, type ProductEvents } from '../mmkvStorageLogger';
import { browseEvents } from './browse';
import { cartEvents } from './cart';
import { checkoutEvents } from './checkout';
import { orderEvents } from './orders';
import { selectItemAndAddToCartEvent } from './selectAndAdd';

/** The same events without list attribution: each reports the list that its caller passes. */
const eventsWithoutList: ProductEvents = allInBackground({
  didSelectProducts: (product, list, position) => browseEvents.sendFaSelectItemEventlog(product, list, position),
  didViewProducts: (product, list, index) => browseEvents.sendViewItemLog(product, list, index),
  didAddToCartEvent(product, quantity, index, list, skipSelect, vantroParams) {
    if (skipSelect) cartEvents.sendAddToCartEventLog(product, { quantity }, list, index);
    else selectItemAndAddToCartEvent(product, list, { index }, { quantity }, undefined, vantroParams, index);
  },
  didViewCart: (cart) => cartEvents.sendViewCartLog(cart),
  didBeginToCheckoutWithProducts: (cart) => checkoutEvents.sendBeginCheckoutEventLog(cart),
  didPurchaseProducts: (order) => orderEvents.sendPurchaseEventLog(order),
  didRemoveProductFromCart: (product, index, quantity, value, _quantityBefore, list) =>
    cartEvents.sendRemoveFromCartEventLog(product, { quantity, value }, list, index),
} satisfies ProductEvents);

/** Call this for each event: it returns the logger with list attribution or, until that exists, a plain one. */
export const productEvents = (): ProductEvents => getMmkvStorageLogger() ?? eventsWithoutList;
