export interface Tier {
  quantity: number;
  /** The price of the whole quantity. */
  total: number;
}

export interface Deals {
  /** The price of one item without offers. */
  price: number;
  promotionPrice?: number;
  memberPrice?: number;
  tiers: Tier[];
  memberTiers: Tier[];
  /** Whether it comes with a free gift, one for each order. */
  hasGift: boolean;
  flashSale?: { price: number; quota: number; left: number };
  /** For every `buy` items that are paid for, `get` more are free. */
  freeItems?: { buy: number; get: number };
}

/** A pseudorandom number from 0 to 1, always the same for the same product and purpose. */
export function seededRandom(code: string, purpose: string) {
  let hash = 0x811c9dc5;
  for (const character of code + purpose) hash = Math.imul(hash ^ character.charCodeAt(0), 0x01000193);
  hash = Math.imul(hash ^ (hash >>> 15), 0x2c1b3c6d);
  return ((hash ^ (hash >>> 13)) >>> 0) / 2 ** 32;
}

/** Prices end in .9, as is usual in shops. */
export const charmPrice = (price: number) => Math.floor(price) + 0.9;

const multiBuy = (price: number, quantities: number[]): Tier[] =>
  quantities.map((quantity, step) => ({ quantity, total: charmPrice(price * quantity * (0.9 - step * 0.06)) }));

export const noDeals = (price: number): Deals => ({ price, tiers: [], memberTiers: [], hasGift: false });

/** Gives about half of the products an offer, some of them two. */
export function dealsFor(code: string, price: number): Deals {
  const deals = noDeals(price);
  if (price < 8) return deals;
  const draw = seededRandom(code, 'deal');
  const reduced = charmPrice(price * (0.72 + seededRandom(code, 'cut') * 0.14));
  if (draw < 0.14) return { ...deals, promotionPrice: reduced };
  if (draw < 0.2) return { ...deals, promotionPrice: reduced, memberPrice: charmPrice(reduced * 0.92 - 1) };
  if (draw < 0.26) return { ...deals, memberPrice: reduced };
  if (draw < 0.38) return { ...deals, tiers: multiBuy(price, seededRandom(code, 'tiers') < 0.5 ? [2] : [2, 3]) };
  if (draw < 0.42) return { ...deals, tiers: multiBuy(price, [2]), memberTiers: multiBuy(price * 0.95, [2, 4]) };
  if (draw < 0.46) return { ...deals, hasGift: true };
  if (draw < 0.49) {
    const quota = 60 + Math.floor(seededRandom(code, 'quota') * 140);
    return {
      ...deals,
      flashSale: { price: charmPrice(price * 0.6), quota, left: Math.floor(quota * seededRandom(code, 'left')) },
    };
  }
  return deals;
}

/** The crossed-out price. Beside a member price, it is the price for everyone else. */
export const crossedOutPrice = ({ price, promotionPrice = price, memberPrice }: Deals) =>
  memberPrice ? promotionPrice : price;

/** The tiers that apply to a shopper, in ascending order. Of tiers with the same quantity, only the cheapest. */
export const tiersFor = ({ tiers, memberTiers }: Deals, isMember: boolean) =>
  [...tiers, ...(isMember ? memberTiers : [])]
    .toSorted((a, b) => a.quantity - b.quantity || a.total - b.total)
    .filter(({ quantity }, at, sorted) => quantity !== sorted[at - 1]?.quantity);

/** The details of a buyer that affect prices. */
export interface Buyer {
  isMember: boolean;
  /** Whether they collect the goods at a store. */
  collects?: boolean;
}

/** A member who buys in a store. */
export const IN_STORE_BUYER: Buyer = { isMember: true, collects: true };

/**
 * The price of a quantity for one buyer: the largest tiers first, then the lowest price of a single item for the rest.
 */
export function lineTotal(deals: Deals, quantity: number, { isMember, collects = false }: Buyer) {
  const { price, promotionPrice = price, memberPrice = price } = deals;
  // The sale is for home delivery only.
  const flashSale = collects ? undefined : deals.flashSale;
  // The sale price only applies to the quantity that is left in the sale.
  const inSale = flashSale ? Math.min(quantity, flashSale.left) : 0;
  let remainingQuantity = quantity - inSale;
  let total = inSale * (flashSale?.price ?? 0);
  for (const offer of tiersFor(deals, isMember).toReversed()) {
    const times = Math.floor(remainingQuantity / offer.quantity);
    total += times * offer.total;
    remainingQuantity -= times * offer.quantity;
  }
  return total + remainingQuantity * Math.min(price, promotionPrice, isMember ? memberPrice : price);
}
