import { type FastStore, openFastStore } from '@/platform/storage';
import { stripBpPrefix } from '@/utils/cart/ids';
import { allInBackground } from '../client/allInBackground';
import { setSelectionLog as log } from '../client/FAClient';
import { FAScreenState } from '../client/FAScreenState';
import { browseEvents } from '../events/browse';
import { reportUxcamRemoval } from '../events/cart';
import { ADD_TO_CART, BEGIN_CHECKOUT, PURCHASE, REMOVE_FROM_CART, VIEW_CART } from '../events/FAEventNames';
import {
  currentCart,
  itemFieldsOf,
  lowercase,
  lowercaseList,
  cartChangeItem,
  indexOrZero,
  shoppingMode,
  unitPrice,
} from '../events/items';
import { purchaseOf, recommendationOf } from '../events/orders';
import type { Cart, CartEntry, ItemListRef, Order } from '../events/records';
import { reportAdClick } from '../events/selectAndAdd';
import { convertShippingTier } from '../facts/delivery';
import { getAnalyticsParameters, getItemName, NOT_SET } from '../facts/product';
import type { ProductEvents } from '../mmkvStorageLogger';
import {
  filterRecordsToKeep,
  getItemListDataBaseOnRecord,
  createListMemory,
  listFoundIn,
  isRecordOfProduct,
  isRecordOfVariant,
  type ProductLogRecord,
} from './listMemory';

interface ProductLogger extends ProductEvents {
  /** Deletes outdated entries once a day. */
  clearMmkvProductOutdatedRecords(): void;
}

/** Remembers on the device where each product was found, so that later events for the same product can include it. */
export function createMmkvProductLogger(storage: FastStore = openFastStore()): ProductLogger {
  const { read, write, clearOutdated } = createListMemory(storage);

  const logger: ProductLogger = allInBackground({
    clearMmkvProductOutdatedRecords: clearOutdated,

    didSelectProducts(product, list, position) {
      const { brandName, productName, productId, item_variant } = getAnalyticsParameters(product);
      const item_id = stripBpPrefix(productId);
      const selected = {
        item_id,
        item_name: getItemName(brandName, productName),
        ...lowercaseList(list),
        item_variant,
      };
      const others = read().filter((record) => record.product?.item_id !== item_id);
      write([...others, { timestamp: Date.now(), product: selected }]);
      browseEvents.sendFaSelectItemEventlog(product, list, position);
    },

    didViewProducts(product, list, index) {
      const found = getItemListDataBaseOnRecord(read(), getAnalyticsParameters(product));
      const { item_list_id = found.item_list_id, item_list_name = found.item_list_name } = list ?? {};
      browseEvents.sendViewItemLog(product, { item_list_id, item_list_name }, index);
    },

    didAddToCartEvent(product, quantity, index, list, skipSelect, vantroParams, useGivenList) {
      if (skipSelect !== true) {
        logger.didSelectProducts(product, list, { index: index ?? 0 });
        reportAdClick(product, vantroParams);
      }
      const parameters = getAnalyticsParameters(product);
      const sourceList = useGivenList ? (list ?? {}) : getItemListDataBaseOnRecord(read(), parameters, list);
      log(ADD_TO_CART, {
        currency: parameters.currency,
        value: parameters.productPrice,
        eventLabel: shoppingMode(),
        items: [cartChangeItem(product, sourceList, index, quantity)],
      });
    },

    didViewCart(cart = currentCart()) {
      if (!cart) return;
      const records = read();
      const items = (cart.entries ?? []).map((entry, index) => {
        const { code, contentSizeUnit } = entry.product ?? {};
        const isSame = contentSizeUnit ? isRecordOfVariant(contentSizeUnit) : isRecordOfProduct(code);
        const item = entryItem(entry, index, listFoundIn(records.find(isSame)));
        return { ...item, price: entry.basePriceWithDiscount?.value || item.price };
      });
      log(VIEW_CART, { ...totalOf(cart), eventLabel: shoppingMode(cart), items });
    },

    didBeginToCheckoutWithProducts(cart) {
      if (typeof cart !== 'object' || !cart.entries?.length) return;
      const records = read();
      const eventLabel = shoppingMode(cart);
      const items = cart.entries.map((entry, index) => {
        const found = getItemListDataBaseOnRecord(records, getAnalyticsParameters(entry.product));
        const additional = { item_list_id: eventLabel, item_list_name: eventLabel };
        return entryItem(entry, index, eventLabel === 'additional' ? additional : found);
      });
      log(BEGIN_CHECKOUT, { ...totalOf(cart), eventLabel, items });
    },

    didPurchaseProducts(order) {
      FAScreenState.isNative = false;
      if (!order) return;
      const records = read();
      const entries = order.entries ?? [];
      const codes = entries.map(({ product }) => stripBpPrefix(product?.code));
      const ids = entries.map(({ product }) => stripBpPrefix(product?.baseProduct ?? product?.code));
      write(filterRecordsToKeep(records, ids, codes));
      const items = entries.map((entry, index) => purchasedItem(entry, index, order, records));
      log(PURCHASE, { ...purchaseOf(order), eventLabel: orderLabel(order), items });
    },

    didRemoveProductFromCart(product, index, removedQuantity, removedValue, quantityBefore = 0, list, useGivenList) {
      const records = read();
      const parameters = getAnalyticsParameters(product);
      const sourceList = useGivenList ? (list ?? {}) : getItemListDataBaseOnRecord(records, parameters, list);
      if (quantityBefore - removedQuantity <= 0)
        write(filterRecordsToKeep(records, [stripBpPrefix(parameters.productId)], [parameters.item_variant]));
      log(REMOVE_FROM_CART, {
        currency: parameters.currency,
        value: removedValue || parameters.productPrice,
        eventLabel: shoppingMode(),
        items: [
          {
            ...cartChangeItem(product, sourceList, index, product.quantity),
            coupon: '',
            item_brand: parameters.brandName || NOT_SET,
          },
        ],
      });
      reportUxcamRemoval(product, removedQuantity, sourceList);
    },
  } satisfies ProductLogger);
  return logger;
}

function entryItem({ product, quantity }: CartEntry, index: number, list: ItemListRef) {
  const parameters = getAnalyticsParameters(product);
  return {
    ...itemFieldsOf(parameters),
    item_id: parameters.productId,
    item_brand: lowercase(parameters.item_brand),
    index: indexOrZero(index),
    ...list,
    quantity,
    currency: product?.price?.currencyIso ?? '',
  };
}

const totalOf = ({ totalPrice, amountToPay }: Cart) => ({
  currency: totalPrice?.currencyIso,
  value: amountToPay?.value,
});

function orderLabel(order: Order) {
  if (shoppingMode(order) === 'additional') return 'additional';
  return convertShippingTier(order.deliveryType) === 'HDE' ? 'express' : 'standard';
}

function purchasedItem(entry: CartEntry, index: number, order: Order, records: readonly ProductLogRecord[]) {
  const parameters = getAnalyticsParameters(entry.product);
  const { productId, currency, discount, item_variant, promotion_id, promotion_name } = parameters;
  const recommendation_id = shoppingMode(order) === 'additional' && recommendationOf(productId);
  return {
    ...itemFieldsOf(parameters),
    item_id: productId,
    item_brand: lowercase(parameters.item_brand),
    currency,
    discount,
    index: indexOrZero(index),
    item_variant,
    ...getItemListDataBaseOnRecord(records, parameters),
    promotion_id,
    promotion_name,
    quantity: entry.quantity,
    price: unitPrice(entry),
    ...(recommendation_id && { recommendation_id }),
  };
}
