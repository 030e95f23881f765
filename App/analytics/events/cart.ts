/*
 * Reports what happens to the cart: products added or removed, the cart being viewed, and free
 * gifts being shown or chosen. Adding and removing both build their items with cartChangeItem and
 * accept a list in the older format, but they fall back differently: adding uses the list
 * remembered in the store, removing uses NOT_SET. Removals are also marked in the session
 * recording, line by line.
 */
import AppStore from '@/store/AppStore';
import { setSelectionLog as log } from '../client/FAClient';
import { getAnalyticsParameters, NOT_SET } from '../facts/product';
import { UxcamEvents } from '../uxcam/UxcamEvents';
import { ADD_TO_CART, REMOVE_FROM_CART, SELECT_ITEM, VIEW_CART, VIEW_ITEM_LIST } from './FAEventNames';
import {
  currentCart,
  getItemsForFAListEventLog,
  itemFieldsOf,
  cartChangeItem,
  indexOrZero,
  previousPage,
  shoppingMode,
} from './items';
import { getGeneralItemListData } from './lists';
import type { AnyItemListRef, CartEntry, GiftEntry, ItemListRef, Product, Quantity } from './records';

/** A list in the older format. Other formats are ignored. */
const olderList = ({ itemlistId, itemlistName }: AnyItemListRef = {}): ItemListRef | undefined =>
  itemlistId && itemlistName ? { item_list_id: itemlistId, item_list_name: itemlistName } : undefined;

/** Marks the removal in the session recording. All removals outside the cart's redemption offers get the same label. */
export const reportUxcamRemoval = (
  product: Product | undefined,
  quantity: number | undefined,
  { item_list_name }: ItemListRef,
) =>
  UxcamEvents.removeFromCartEvent(
    product,
    { quantity },
    item_list_name === 'cart_promotion_redemption' ? 'redemption_cart' : 'redemption_cart_bottom_sheet',
  );

/**
 * A gift costs nothing, so the price of its product is overwritten with 0. The spread has to come
 * first for that.
 */
const giftOf = ({ gwpMessageEntity }: GiftEntry, index: number) => ({
  ...itemFieldsOf(getAnalyticsParameters(gwpMessageEntity?.product)),
  price: 0,
  index: indexOrZero(index),
});
/**
 * Passes on the id and name alone, since getGeneralItemListData can return further fields, such as
 * creative_name for a banner.
 */
const giftList = () => {
  const { item_list_id, item_list_name } = getGeneralItemListData('cartPageFreeGift');
  return { item_list_id, item_list_name };
};

export const cartEvents = {
  sendAddToCartEventLog(
    product?: Product,
    { quantity, value = 0 }: Quantity = {},
    list?: AnyItemListRef,
    index?: number | string,
  ) {
    const { itemListId, itemListName } = AppStore.getState().fa;
    // The given list counts only if its older-format id and name are both non-empty. A list with
    // just item_list_id and item_list_name is ignored in favour of the stored one.
    const sourceList = olderList(list) ?? { item_list_id: itemListId, item_list_name: itemListName };
    // `value` is the caller's figure, or 0; it is not multiplied by the quantity.
    log(ADD_TO_CART, {
      currency: getAnalyticsParameters(product).currency,
      value,
      eventLabel: shoppingMode(),
      items: [cartChangeItem(product, sourceList, index, quantity)],
    });
  },
  sendRemoveFromCartEventLog(
    removed?: Product | readonly CartEntry[],
    { quantity, value = 0 }: Quantity = {},
    list?: AnyItemListRef,
    index?: number | string,
  ) {
    // Cart entries bring their own quantities, and the `quantity` argument is then unused. A
    // single product is wrapped as one line with that argument, so the code below handles both
    // alike.
    const lines = Array.isArray(removed)
      ? (removed as readonly CartEntry[])
      : [{ product: removed as Product, quantity }];
    const sourceList = olderList(list) ?? { item_list_id: NOT_SET, item_list_name: NOT_SET };
    const items = lines.map((line) => {
      const { productName, item_brand } = getAnalyticsParameters(line.product);
      const item = cartChangeItem(line.product, sourceList, index, line.quantity);
      // The later fields replace those of cartChangeItem. A list called 'Mine' is thus reported
      // unchanged here, while an added item carries 'mine'.
      return { ...item, ...sourceList, item_name: productName, item_brand, coupon: '' };
    });
    // One currency stands for the whole event, taken from the last line.
    const { currency } = getAnalyticsParameters(lines.at(-1)?.product);
    log(REMOVE_FROM_CART, { currency, value, eventLabel: shoppingMode(), items });
    for (const line of lines) reportUxcamRemoval(line.product, line.quantity, sourceList);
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
    // An empty cart reports 0 whatever its amountToPay says.
    log(VIEW_CART, {
      value: items.length ? cart.amountToPay?.value : 0,
      currency: cart.amountToPay?.currencyIso ?? 'HKD',
      eventLabel: shoppingMode() === 'express' ? 'express' : 'standard',
      items,
    });
  },

  sendCartFreeGiftViewItemListLog: (gifts: readonly GiftEntry[]) =>
    log(VIEW_ITEM_LIST, {
      items: gifts.map((gift, index) => ({ ...giftOf(gift, index), currency: 'HKD' })),
      ...giftList(),
      previous_page: previousPage(),
    }),
  // The plain index comes after the spread and so replaces the one that giftOf converted.
  sendCartFreeGiftSelectItemEventLog: (gift: GiftEntry, index: number) =>
    log(SELECT_ITEM, { ...giftList(), items: [{ ...giftOf(gift, index), index }] }),

  sendClickBuyitAgainEventLog: () => log('click_buy_it_again'),
};
