import { currentRoute } from '@/navigation/NavigationService';
import AppStore from '@/store/AppStore';
import { stripBpPrefix } from '@/utils/cart/ids';
import { isAdditionalOrder, isExpressMode } from '@/utils/cart/modes';
import {
  getAnalyticsParameters,
  getCategoryNameByLevel,
  getItemName,
  NOT_SET,
  type ProductAnalyticsParameters,
} from '../facts/product';
import type { Cart, CartEntry, ItemListRef, ProductOrEntry, Product } from './records';

export const lowercase = (text?: string, otherwise = '') => (text || otherwise).toLowerCase();
export const indexOrZero = (index?: number | string) => String(index || 0);

export const currentCart = () => AppStore.getState().cart.currentCart as Cart | undefined;
/** The page that the shopper has come from. A new screen may report before the store knows that it is open. */
export function previousPage() {
  const { routeName, prevRouteName } = AppStore.getState().base;
  const here = currentRoute()?.name;
  return (here && here !== routeName ? routeName : prevRouteName) ?? '';
}

/** The shopping mode that is reported with an event. */
export function shoppingMode(cart: Pick<Cart, 'cartUsage'> | undefined = currentCart()) {
  if (isExpressMode(cart)) return 'express';
  return isAdditionalOrder(cart) ? 'additional' : 'standard';
}

const LEVELS = ['item_category', 'item_category2', 'item_category3', 'item_category4'] as const;
export const categoryLevels = (product: ProductAnalyticsParameters, depth: number) =>
  Object.fromEntries(LEVELS.slice(0, depth).map((level) => [level, product[level]]));
export const lowercaseLevels = (product: ProductAnalyticsParameters) =>
  Object.fromEntries(LEVELS.map((level) => [level, lowercase(product[level])]));
/** Only the category levels that the product has. */
export const ownCategoryLevels = ({ categoryNameLevels = [] }: Product) =>
  Object.fromEntries(
    categoryNameLevels.map(({ level }) => [
      `item_category${Number(level) === 1 ? '' : level}`,
      lowercase(getCategoryNameByLevel(categoryNameLevels, Number(level))),
    ]),
  );

export const lowercaseList = (list?: ItemListRef, otherwise = NOT_SET) => ({
  item_list_id: lowercase(list?.item_list_id, otherwise),
  item_list_name: lowercase(list?.item_list_name, otherwise),
});

/** The product fields that nearly every event includes. */
export const itemFieldsOf = (product: ProductAnalyticsParameters) => ({
  item_id: stripBpPrefix(product.productId),
  item_name: getItemName(product.brandName, product.productName),
  item_brand: lowercase(product.brandName),
  price: product.productPrice,
  ...lowercaseLevels(product),
});

/** A product that is added to the cart or removed from it. */
export function cartChangeItem(
  product: Product | undefined,
  list: ItemListRef,
  index?: number | string,
  quantity?: number,
) {
  const parameters = getAnalyticsParameters(product);
  const { productId, discount, item_brand, promotion_id, promotion_name } = parameters;
  return {
    ...itemFieldsOf(parameters),
    item_id: productId,
    item_brand: lowercase(item_brand),
    ...lowercaseList(list),
    discount,
    index: indexOrZero(index),
    promotion_id,
    promotion_name,
    quantity: quantity || 1,
  };
}

/** The price of a single item in the line. */
export function unitPrice({ quantity = 0, totalPrice }: CartEntry) {
  const total = totalPrice?.value ?? 0;
  return quantity > 0 ? Math.abs(Math.round(Math.round(total * 100) / quantity) / 100) : total;
}

const MODES: Readonly<Record<string, (product: ProductAnalyticsParameters, entry: ProductOrEntry) => object>> = {
  additionalOrder: ({ item_category5, item_variant }) => ({ item_category5, item_variant }),
  cartData: (_, { quantity }) => ({ quantity: quantity ?? '1' }),
  generalViewItemList: ({ item_category4 }) => ({ item_category4 }),
};
const PRODUCTS = ({ item_category5 }: ProductAnalyticsParameters) => ({ quantity: '1', item_category5 });

/**
 * The items of a list event. The named modes expect cart entries or similar records, any other value plain products.
 */
export const getItemsForFAListEventLog = (source: readonly ProductOrEntry[] = [], mode?: string) =>
  source.map((element, index) => {
    const entryFields = MODES[mode ?? ''];
    const product = entryFields ? element.product : element;
    const parameters = getAnalyticsParameters(product);
    const fieldsOf = entryFields ?? PRODUCTS;
    return {
      item_id: stripBpPrefix(parameters.productId),
      item_name: parameters.productName,
      item_brand: parameters.item_brand,
      index: String(index),
      price: parameters.productPrice,
      currency: product?.price?.currencyIso ?? '',
      ...categoryLevels(parameters, 3),
      ...fieldsOf(parameters, element),
    };
  });
