interface Stocked {
  price?: unknown;
  stock?: { stockLevelStatus?: string };
}

/** A product without a price cannot be bought either, where the caller needs one. */
export const checkIsOutOfStock = ({ price, stock }: Stocked, needsPrice = false) =>
  (needsPrice && !price) || stock?.stockLevelStatus === 'outOfStock';

/** Moves sold-out products to the end and keeps the order otherwise. */
export const sortProductsForOutOfStock = <T extends Stocked>(products: readonly T[] | undefined) =>
  products && [
    ...products.filter((product) => !checkIsOutOfStock(product)),
    ...products.filter((product) => checkIsOutOfStock(product)),
  ];

interface Limited extends Stocked {
  stock?: { stockLevelStatus?: string; stockLevel?: number };
  maxOrderQuantity?: number;
}
/** How many pieces one order may take. Stock 0 sets no limit: whether there are any is asked apart. */
export function getMaxAddToCartQuantity({ stock, maxOrderQuantity = 0 }: Limited = {}) {
  const limit = Math.min(maxOrderQuantity, stock?.stockLevel || Infinity);
  return Math.max(0, limit);
}
