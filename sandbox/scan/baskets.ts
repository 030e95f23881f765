import { randomUUID } from 'node:crypto';
import type { Receipts } from '../orders/receipts';
import { findByBarcode } from '../product/barcodes';
import { findProduct, type Product } from '../product/catalogue';

export interface Basket {
  number: string;
  lines: Map<Product, number>;
  isPaid: boolean;
}
interface Shopper {
  /** The last one is being filled. */
  baskets: Basket[];
  /** Paid since the last product was scanned. */
  paid?: string;
  /** When the last product was scanned. */
  scanned?: string;
  /** The number of the store that they are in. */
  store?: string;
}

export const countOf = ({ lines }: Basket) => [...lines.values()].reduce((sum, quantity) => sum + quantity, 0);
export const priceOf = ({ promotionPrice, price }: Product) => promotionPrice ?? price;
export const totalOf = ({ lines }: Basket) =>
  [...lines].reduce((sum, [product, quantity]) => sum + priceOf(product) * quantity, 0);

/** What members scan in the stores. A basket is theirs, whatever token they come with. */
export function createBaskets(receipts: Receipts) {
  const shoppers = new Map<string, Shopper>();
  const tokens = new Map<string, Shopper>();
  const newBasket = (): Basket => ({ number: randomUUID().slice(0, 8), lines: new Map(), isPaid: false });
  const current = ({ baskets }: Shopper) => baskets.at(-1) as Basket;
  return {
    current,
    register(member: string) {
      const shopper = shoppers.get(member) ?? { baskets: [newBasket()] };
      shoppers.set(member, shopper);
      const token = randomUUID();
      tokens.set(token, shopper);
      return token;
    },
    shopperOf: (token?: string) => tokens.get(token ?? ''),
    add(shopper: Shopper, code: string, at?: string) {
      const { lines } = current(shopper);
      const product = findByBarcode(code) ?? findProduct(code);
      // Browsers send a request again whose answer was lost.
      if (product && (!at || at !== shopper.scanned)) {
        shopper.scanned = at;
        lines.set(product, (lines.get(product) ?? 0) + 1);
        shopper.paid = undefined;
      }
      return product !== undefined;
    },
    /** The bank says so; a second time changes nothing. */
    pay(number: string) {
      for (const [member, shopper] of shoppers) {
        const basket = shopper.baskets.find((one) => one.number === number);
        if (!basket || basket.isPaid) continue;
        basket.isPaid = true;
        receipts.add(member, basket, shopper.store);
        shopper.paid = number;
        shopper.baskets.push(newBasket());
      }
    },
  };
}
