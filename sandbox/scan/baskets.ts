import { randomUUID } from 'node:crypto';
import type { Receipts } from '../orders/receipts';
import { findByBarcode } from '../product/barcodes';
import { findProduct, type Product } from '../product/catalogue';
import { IN_STORE_BUYER, lineTotal } from '../product/deals';

export interface Basket {
  number: string;
  lines: Map<Product, number>;
  /** The products that the bank was asked to charge for. Later changes to the basket don't affect them. */
  asked?: Map<Product, number>;
  isPaid: boolean;
}
interface Shopper {
  /** The last one is the current basket. */
  baskets: Basket[];
  /** The number of a basket that was paid after the last scan. */
  paid?: string;
  /** When the last product was scanned. */
  scanned?: string;
  /** The number of the store that they are in. */
  store?: string;
}

export const basketItemCount = ({ lines }: Basket) => [...lines.values()].reduce((sum, quantity) => sum + quantity, 0);
export const basketLineCost = (product: Product, quantity: number) => lineTotal(product, quantity, IN_STORE_BUYER);
export const basketTotal = ({ lines }: Basket) =>
  [...lines].reduce((sum, [product, quantity]) => sum + basketLineCost(product, quantity), 0);

/** The baskets that members fill in the stores. A basket belongs to the member, whichever token they use. */
export function createBaskets(receipts: Pick<Receipts, 'add'>) {
  const shoppers = new Map<string, Shopper>();
  const tokens = new Map<string, Shopper>();
  const newBasket = (): Basket => ({ number: randomUUID().slice(0, 8), lines: new Map(), isPaid: false });
  /** A quantity of 0 removes the product. */
  const setQuantity = ({ lines }: Basket, product: Product, quantity: number) =>
    quantity > 0 ? lines.set(product, quantity) : lines.delete(product);
  const currentBasket = ({ baskets }: Shopper) => baskets.at(-1) as Basket;
  return {
    current: currentBasket,
    register(member: string) {
      const shopper = shoppers.get(member) ?? { baskets: [newBasket()] };
      shoppers.set(member, shopper);
      const token = randomUUID();
      tokens.set(token, shopper);
      return token;
    },
    shopperOf: (token?: string) => tokens.get(token ?? ''),
    add(shopper: Shopper, code: string, at?: string) {
      const basket = currentBasket(shopper);
      const product = findByBarcode(code) ?? findProduct(code);
      // Browsers may retry a request whose answer was lost.
      if (product && (!at || at !== shopper.scanned)) {
        shopper.scanned = at;
        setQuantity(basket, product, (basket.lines.get(product) ?? 0) + 1);
        shopper.paid = undefined;
      }
      return product !== undefined;
    },
    change(shopper: Shopper, code: string, quantity: number) {
      const product = findProduct(code);
      if (product) setQuantity(currentBasket(shopper), product, quantity);
    },
    /** Called when the bank confirms a payment. A second confirmation changes nothing. */
    pay(number: string) {
      for (const [member, shopper] of shoppers) {
        const basket = shopper.baskets.find((one) => one.number === number);
        if (!basket?.asked || basket.isPaid) continue;
        const nextBasket = newBasket();
        for (const [product, quantity] of basket.lines)
          setQuantity(nextBasket, product, quantity - (basket.asked.get(product) ?? 0));
        Object.assign(basket, { lines: basket.asked, isPaid: true });
        receipts.add(member, basket, shopper.store);
        shopper.paid = number;
        shopper.baskets.push(nextBasket);
      }
    },
  };
}
