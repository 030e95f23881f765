interface Stocked {
  price?: unknown;
  stock?: { stockLevelStatus?: string };
}

/** With `needsPrice`, a product without a price also counts as out of stock. */
export const checkIsOutOfStock = ({ price, stock }: Stocked, needsPrice = false) =>
  (needsPrice && !price) || stock?.stockLevelStatus === 'outOfStock';

/** Moves out-of-stock products to the end, and otherwise keeps the order. */
export const sortProductsForOutOfStock = <T extends Stocked>(products: readonly T[] | undefined) =>
  products && [
    ...products.filter((product) => !checkIsOutOfStock(product)),
    ...products.filter((product) => checkIsOutOfStock(product)),
  ];

interface Limited extends Stocked {
  stock?: { stockLevelStatus?: string; stockLevel?: number };
  maxOrderQuantity?: number;
}
/** The maximum quantity per order. A stock level of 0 sets no limit, because availability is checked separately. */
export function getMaxAddToCartQuantity({ stock, maxOrderQuantity = 0 }: Limited = {}) {
  const limit = Math.min(maxOrderQuantity, stock?.stockLevel || Infinity);
  return Math.max(0, limit);
}

/** The limit of a card's stepper. Lists put it into one of two fields. Without either, the cart decides. */
export function getCardLimit(product: Limited & { zuduMaxOrderQuantity?: number }) {
  const maxOrderQuantity = product.maxOrderQuantity ?? product.zuduMaxOrderQuantity;
  return maxOrderQuantity === undefined ? undefined : getMaxAddToCartQuantity({ ...product, maxOrderQuantity });
}
