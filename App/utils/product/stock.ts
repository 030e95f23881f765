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
