import type { AnyItemListRef, Cart, ItemListRef, Order, Position, Product, VantroParams } from './events/records';

type Index = number | string;

/** Reports a product's events, from the list where it was found to the purchase. */
export interface ProductEvents {
  didSelectProducts(product: Product, list?: ItemListRef, position?: Position, vantroParams?: VantroParams): void;
  didViewProducts(product: Product, list?: ItemListRef, index?: Index, vantroParams?: VantroParams): void;
  /**
   * Reports the selection first, unless `skipSelect` is set because that has already happened. The product is
   * attributed to the list where it was found or, with `useGivenList`, to the given one.
   */
  didAddToCartEvent(
    product: Product,
    quantity?: number,
    index?: Index,
    list?: AnyItemListRef,
    skipSelect?: boolean,
    vantroParams?: VantroParams | null,
    useGivenList?: boolean,
  ): void;
  /** The default is the current cart. */
  didViewCart(cart?: Cart): void;
  didBeginToCheckoutWithProducts(cart?: Cart | number): void;
  didPurchaseProducts(order?: Order): void;
  didRemoveProductFromCart(
    product: Product,
    index: Index | undefined,
    removedQuantity: number,
    removedValue?: number,
    quantityBefore?: number,
    list?: AnyItemListRef,
    useGivenList?: boolean,
  ): void;
}

let logger: ProductEvents | undefined;
/**
 * The logger with list attribution, or undefined until the app has created it. Call this each time instead of keeping
 * the result.
 */
export const getMmkvStorageLogger = () => logger;
export const setMmkvStorageLogger = (made: ProductEvents) => {
  logger = made;
};
