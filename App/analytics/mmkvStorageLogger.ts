import type { AnyList, Cart, ItemListRef, Order, Position, Product, VantroParams } from './events/records';

type Index = number | string;

/** Reports a product's way from the list where it was found to the purchase. */
export interface ProductEvents {
  didSelectProducts(product: Product, list?: ItemListRef, position?: Position, vantroParams?: VantroParams): void;
  didViewProducts(product: Product, list?: ItemListRef, index?: Index, vantroParams?: VantroParams): void;
  /**
   * Reports the selection first, unless `skipSelect` says that this has been done. The list is the one that the product
   * was found in, or with `useGivenList` the given one.
   */
  didAddToCartEvent(
    product: Product,
    quantity?: number,
    index?: Index,
    list?: AnyList,
    skipSelect?: boolean,
    vantroParams?: VantroParams | null,
    useGivenList?: boolean,
  ): void;
  /** Without an argument the current cart is meant. */
  didViewCart(cart?: Cart): void;
  didBeginToCheckoutWithProducts(cart?: Cart | number): void;
  didPurchaseProducts(order?: Order): void;
  didRemoveProductFromCart(
    product: Product,
    index: Index | undefined,
    removedQuantity: number,
    removedValue?: number,
    quantityBefore?: number,
    list?: AnyList,
    useGivenList?: boolean,
  ): void;
}

let logger: ProductEvents | undefined;
/**
 * The one logger that remembers lists, absent until the app has made it: call this each time, and do not keep the
 * result.
 */
export const getMmkvStorageLogger = () => logger;
export const setMmkvStorageLogger = (made: ProductEvents) => void (logger = made);
