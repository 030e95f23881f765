import bundles from './bundles.json';
import { findProduct, type Product } from './catalogue';
import { lineTotal, charmPrice, type Buyer } from './deals';

const SHARE = 0.88;
const sets: Readonly<Record<string, Readonly<Record<string, number>>>> = bundles;

/** The products in a set; empty for an unknown one. */
export const bundleItems = (name: string) =>
  Object.entries(sets[name] ?? {}).flatMap(([code, quantity]) => {
    const product = findProduct(code);
    return product ? [{ product, quantity }] : [];
  });

/** The price of a set, and of its products when bought separately. */
export function bundlePrice(name: string) {
  const before = bundleItems(name).reduce((sum, { product, quantity }) => sum + product.price * quantity, 0);
  return { before, now: charmPrice(before * SHARE) };
}

interface Bought {
  product: Product;
  quantity: number;
}

/** How much less the complete sets in a cart cost than the same products with their own offers. */
export const bundleSavings = (lines: readonly Bought[], buyer: Buyer) =>
  Object.keys(sets).map((name) => {
    const pieces = bundleItems(name);
    const quantityInCart = (wanted: Product) => lines.find(({ product }) => product === wanted)?.quantity ?? 0;
    const whole = Math.min(...pieces.map(({ product, quantity }) => Math.floor(quantityInCart(product) / quantity)));
    const alone = pieces.reduce((sum, { product, quantity }) => sum + lineTotal(product, quantity * whole, buyer), 0);
    return { name, amount: Math.max(0, alone - whole * bundlePrice(name).now) };
  });
