/*
 * Turns browsing actions such as seeing a list, opening or selecting a product, wishing, sharing
 * or looking for a store into analytics events. Product facts come from getAnalyticsParameters,
 * are shaped into items and go to `log` with the event name. The shared state is the `fa` slice of
 * the store: navStateForViewItem keeps or clears the remembered list as the route changes, and
 * sendFaViewItemListEvent fills it. The list event therefore has to follow the navigation to its
 * screen, or that navigation could clear what it stored.
 */
import AppStore from '@/store/AppStore';
import FaActions from '@/store/fa/slice';
import { stripBpPrefix } from '@/utils/cart/ids';
import { setSelectionLog as log } from '../client/FAClient';
import { getAnalyticsParameters, getItemName, NOT_SET } from '../facts/product';
import {
  ADD_TO_WISH_LIST,
  FIND_PRODUCT_INSTORE,
  PRODUCT_REVIEW_EVENT,
  SELECT_ITEM,
  SHARE,
  STOCK_NOTIFYME,
  VIEW_ITEM,
  VIEW_ITEM_LIST,
} from './FAEventNames';
import {
  currentCart,
  getItemsForFAListEventLog,
  itemFieldsOf,
  categoryLevels,
  lowercase,
  lowercaseLevels,
  lowercaseList,
  ownCategoryLevels,
  indexOrZero,
  previousPage,
  shoppingMode,
} from './items';
import type { ItemListRef, ProductOrEntry, Position, Product } from './records';

/**
 * The name fills both `event` and `eventAction`. Senders spread this first, so fields listed after
 * it win if a key occurs twice.
 */
export const interactionEvent = (name: string) => ({ event: name, eventCategory: 'Interaction', eventAction: name });

/** Maximum number of products in the event for the wishlist page's suggestions. */
const FIRST_PAGE = 8;

/**
 * Routes are matched exactly, including case. A route in neither this set nor DETAIL_SCREENS makes
 * navStateForViewItem forget the list.
 */
const BROWSING_SCREENS = new Set(['Category', 'PromotionBrand', 'Search']);
const DETAIL_SCREENS = new Set(['ProductListing', 'ProductDetail']);

/**
 * Whatever is left after taking out the three fields below is treated as the list's own id and
 * name.
 */
interface ShownList extends ItemListRef {
  /**
   * An element is either a product itself or an entry that holds one under `product`.
   */
  products?: readonly ProductOrEntry[];
  /** The position of the first product, if they continue a list. */
  firstIndex?: number;
  /**
   * If it is empty or absent, previousPage() supplies the value.
   */
  previousRouteName?: string;
}

/**
 * The list is spread after the item fields, so its id and name win. The discount is the one passed
 * in, not the one in `parameters`, which lets callers report a discount of their own.
 */
const viewedItem = (product: Product, list: ItemListRef, { index, discount }: Position) => {
  const parameters = getAnalyticsParameters(product);
  return {
    ...itemFieldsOf(parameters),
    ...list,
    discount,
    index: indexOrZero(index),
    item_category5: parameters.item_category5,
    quantity: 1,
  };
};
/**
 * Currency and value come from the product's raw price, not from getAnalyticsParameters, and are
 * undefined for a product without a price.
 */
const viewOf = (product: Product) => ({
  currency: product.price?.currencyIso,
  value: product.price?.value,
  stock_level: lowercase(product.stock?.stockLevelStatus, 'notavailable'),
});

export const browseEvents = {
  /** Products remain attributed to the last list while the shopper moves between lists and products. */
  navStateForViewItem(_previousRouteName: string | undefined, routeName = '') {
    // Returning before any dispatch is what keeps the list: going from Category to ProductDetail
    // leaves fromRoute at 'Category' and the list name and id as they were.
    if (DETAIL_SCREENS.has(routeName)) return;
    const isBrowsing = BROWSING_SCREENS.has(routeName);
    AppStore.dispatch(FaActions.setFromRoute(isBrowsing ? routeName : ''));
    // A browsing screen keeps the old list until its own list event overwrites it; other screens
    // go on to clear it.
    if (isBrowsing) return;
    AppStore.dispatch(FaActions.setItemListName(''));
    AppStore.dispatch(FaActions.setItemListId(''));
  },
  sendFaViewItemListEvent(products: readonly Product[], listName?: string, listId?: string) {
    // `||` also replaces an empty string, so a list with the id '' is stored and sent as NOT_SET.
    const item_list_name = listName || NOT_SET;
    const item_list_id = listId || NOT_SET;
    // sendAddToCartEventLog reads these two values later, when its caller names no list in the
    // older format.
    AppStore.dispatch(FaActions.setItemListName(item_list_name));
    AppStore.dispatch(FaActions.setItemListId(item_list_id));
    log(VIEW_ITEM_LIST, { items: getItemsForFAListEventLog(products, VIEW_ITEM_LIST), item_list_name, item_list_id });
  },
  sendGeneralViewItemListEventLog({ products, firstIndex = 0, previousRouteName, ...list }: ShownList) {
    if (!products?.length) return;
    // Positions continue from firstIndex: with 20, the first two products get 20 and 21.
    const items = products.map((element, index) => {
      const product = element.product ?? element;
      const parameters = getAnalyticsParameters(product);
      // An entry's total comes before its unit price and the product's price. The amount is only
      // used when productPrice is zero or missing, but the currency is taken from here in either
      // case.
      const money = element.totalPrice ?? element.price ?? product.price;
      return {
        ...itemFieldsOf(parameters),
        index: indexOrZero(firstIndex + index),
        price: parameters.productPrice || money?.value || 0,
        currency: money?.currencyIso ?? '',
        item_category5: parameters.item_category5,
      };
    });
    log(VIEW_ITEM_LIST, {
      ...interactionEvent(VIEW_ITEM_LIST),
      previous_page: previousRouteName || previousPage(),
      ...lowercaseList(list, ''),
      items,
    });
  },
  sendViewItemListEventLog(products: readonly Product[] | undefined, listName: string) {
    // Only a missing list is skipped; an empty array still sends an event with no items.
    if (!products) return;
    const items = products.slice(0, FIRST_PAGE).map((product, index) => {
      const parameters = getAnalyticsParameters(product);
      return {
        item_id: parameters.productId,
        item_name: parameters.productName,
        item_brand: parameters.item_brand,
        index: indexOrZero(index),
        ...categoryLevels(parameters, 3),
        item_category5: parameters.item_category5,
        item_variant: parameters.item_variant,
        price: parameters.productPrice,
        currency: product.price?.currencyIso ?? '',
      };
    });
    // The name doubles as the id, and both keep the case in which they were passed.
    const list = { item_list_name: listName, item_list_id: listName };
    log(VIEW_ITEM_LIST, { ...interactionEvent(VIEW_ITEM_LIST), items, ...list, previous_page: previousPage() });
  },
  /** For lists whose products are not known: the list was shown, or one of its products was selected. */
  sendFaPureViewItemListEvent: (item_list_name: string, item_list_id: string) =>
    log(VIEW_ITEM_LIST, { item_list_id, item_list_name, previous_page: previousPage() }),
  sendFAPureSelectEventlog: (item_list_name: string, item_list_id: string) =>
    log(SELECT_ITEM, { item_list_id, item_list_name }),

  sendViewItemLog(product: Product, list?: ItemListRef, index?: number | string) {
    // Only the discount is needed here, because viewedItem derives the remaining facts from the
    // product itself.
    const { discount } = getAnalyticsParameters(product);
    log(VIEW_ITEM, { ...viewOf(product), items: [viewedItem(product, lowercaseList(list), { index, discount })] });
  },
  // Unlike sendViewItemLog, this reports the discount in `position` and does not work one out from
  // the product.
  sendGeneralViewItemLog: (product: Product, list: ItemListRef, position: Position) =>
    log(VIEW_ITEM, { ...viewOf(product), items: [viewedItem(product, lowercaseList(list, ''), position)] }),
  // Without a position the item counts as the first in its list, with a quantity of 1.
  sendFaSelectItemEventlog(product: Product, list?: ItemListRef, { index = 0, quantity = 1 }: Position = {}) {
    const parameters = getAnalyticsParameters(product);
    const { discount, productPrice: price, defaultVariantCode, item_category5 } = parameters;
    // The categories are left out on purpose of this selection: ownCategoryLevels adds them from
    // the product below.
    const { item_id, item_name, item_brand } = itemFieldsOf(parameters);
    const item = {
      item_id,
      item_name,
      item_brand,
      discount,
      index,
      quantity,
      price,
      item_variant: stripBpPrefix(defaultVariantCode),
      item_category5,
      ...ownCategoryLevels(product),
    };
    log(SELECT_ITEM, { ...lowercaseList(list), items: [item] });
  },

  sendAddToWishEventLog(product: Product, item_list_id?: string, item_list_name?: string) {
    const parameters = getAnalyticsParameters(product);
    log(ADD_TO_WISH_LIST, {
      ...interactionEvent(ADD_TO_WISH_LIST),
      eventLabel: shoppingMode(),
      value: product.price?.value ?? '',
      currency: product.price?.currencyIso ?? '',
      items: [
        {
          ...itemFieldsOf(parameters),
          index: indexOrZero(product.itemIndex),
          ...lowercaseList({ item_list_id, item_list_name }, ''),
          quantity: 1,
          item_variant: parameters.item_variant,
        },
      ],
    });
  },
  // Sent even without a product, whereas the next two methods send nothing in that case.
  sendNotifyMeEventLog: (product?: Product) => log('notify_me', { item_id: stripBpPrefix(product?.code) }),
  sendStockNotifyMeLog(product?: Product, label?: string) {
    if (!product) return;
    const parameters = getAnalyticsParameters(product);
    // productId can still carry its prefix, as in 'BP_101', so it is stripped here.
    log(STOCK_NOTIFYME, {
      item_id: stripBpPrefix(parameters.productId),
      item_name: getItemName(parameters.item_brand, parameters.productName),
      item_brand: lowercase(parameters.item_brand),
      ...lowercaseLevels(parameters),
      eventLabel: label || NOT_SET,
    });
  },
  sendFindProductInStoreLog(product?: Product, list?: ItemListRef) {
    if (!product) return;
    const parameters = getAnalyticsParameters(product);
    // item_id and item_brand must stay below the spread. They replace the values from
    // itemFieldsOf, so the id is sent as 'BP_101' and not as '101'.
    log(FIND_PRODUCT_INSTORE, {
      ...itemFieldsOf(parameters),
      item_id: parameters.productId,
      item_brand: lowercase(parameters.item_brand),
      currency: parameters.currency,
      value: parameters.productPrice,
      eventLabel: shoppingMode(),
      stock_level: lowercase(product.stock?.stockLevelStatus),
      ...lowercaseList(list, ''),
    });
  },

  sendProductReviewEventLog({ itemCode = '', itemName = '' }: { itemCode?: string; itemName?: string }) {
    // The item code serves as label and id alike; missing values are sent as empty strings.
    const details = { eventLabel: itemCode, item_id: itemCode, item_name: itemName };
    log(PRODUCT_REVIEW_EVENT, { ...interactionEvent('ProductReviewEvent'), ...details });
  },
  sendGeneralShareEventLog({
    method,
    content_type,
    item_id,
  }: {
    method: string;
    /**
     * The value 'cart' switches item_id to the product codes of the current cart.
     */
    content_type: string;
    /**
     * Ignored when content_type is 'cart'.
     */
    item_id?: string;
  }) {
    // An entry without a product leaves a gap in the joined text: '101', undefined and '103'
    // become '101||103'. Without a cart or entries the result is undefined.
    const codes = currentCart()?.entries?.map(({ product }) => product?.code);
    log(SHARE, { method, content_type, item_id: content_type === 'cart' ? codes?.join('|') : item_id });
  },
};
