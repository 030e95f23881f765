export interface Tier {
  quantity: number;
  /** For all pieces together. */
  total: number;
}

export interface Deals {
  /** What one piece costs without any offer. */
  price: number;
  promotionPrice?: number;
  memberPrice?: number;
  tiers: Tier[];
  memberTiers: Tier[];
  /** One piece of the gift's product comes with each order. */
  hasGift: boolean;
  flashSale?: { price: number; quota: number; left: number };
}

/** A number from 0 to 1 that is always the same for the same product and purpose. */
export function seededRandom(code: string, purpose: string) {
  let hash = 0x811c9dc5;
  for (const character of code + purpose) hash = Math.imul(hash ^ character.charCodeAt(0), 0x01000193);
  hash = Math.imul(hash ^ (hash >>> 15), 0x2c1b3c6d);
  return ((hash ^ (hash >>> 13)) >>> 0) / 2 ** 32;
}

/** Prices end in .9, as on every shelf tag in town. */
export const tidy = (price: number) => Math.floor(price) + 0.9;

const multiBuy = (price: number, quantities: number[]): Tier[] =>
  quantities.map((quantity, step) => ({ quantity, total: tidy(price * quantity * (0.9 - step * 0.06)) }));

export const withoutDeals = (price: number): Deals => ({ price, tiers: [], memberTiers: [], hasGift: false });

/** Gives about half of the products an offer, some of them two. */
export function dealsFor(code: string, price: number): Deals {
  const deals = withoutDeals(price);
  if (price < 8) return deals;
  const draw = seededRandom(code, 'deal');
  const reduced = tidy(price * (0.72 + seededRandom(code, 'cut') * 0.14));
  if (draw < 0.14) return { ...deals, promotionPrice: reduced };
  if (draw < 0.2) return { ...deals, promotionPrice: reduced, memberPrice: tidy(reduced * 0.92 - 1) };
  if (draw < 0.26) return { ...deals, memberPrice: reduced };
  if (draw < 0.38) return { ...deals, tiers: multiBuy(price, seededRandom(code, 'tiers') < 0.5 ? [2] : [2, 3]) };
  if (draw < 0.42) return { ...deals, tiers: multiBuy(price, [2]), memberTiers: multiBuy(price * 0.95, [2, 4]) };
  if (draw < 0.46) return { ...deals, hasGift: true };
  if (draw < 0.49) {
    const quota = 60 + Math.floor(seededRandom(code, 'quota') * 140);
    return {
      ...deals,
      flashSale: { price: tidy(price * 0.6), quota, left: Math.floor(quota * seededRandom(code, 'left')) },
    };
  }
  return deals;
}

/** What a price tag strikes through: beside a price for members it is what everybody else pays. */
export const priceBefore = ({ price, promotionPrice = price, memberPrice }: Deals) =>
  memberPrice ? promotionPrice : price;

/** The tiers that count for a shopper, from the smallest up: of those that are as large, the cheapest. */
export const tiersFor = ({ tiers, memberTiers }: Deals, isMember: boolean) =>
  [...tiers, ...(isMember ? memberTiers : [])]
    .toSorted((a, b) => a.quantity - b.quantity || a.total - b.total)
    .filter(({ quantity }, at, sorted) => quantity !== sorted[at - 1]?.quantity);

/** Who buys, as far as prices depend on it. */
export interface Buyer {
  isMember: boolean;
  /** They take it home themselves, from a store. */
  collects?: boolean;
}

/** Members who buy in a store. */
export const IN_STORE: Buyer = { isMember: true, collects: true };

/** What this many pieces cost one shopper: the largest tiers first, the rest at the lowest price of a single piece. */
export function lineTotal(deals: Deals, quantity: number, { isMember, collects = false }: Buyer) {
  const { price, promotionPrice = price, memberPrice = price } = deals;
  // The sale is for home delivery only.
  const flashSale = collects ? undefined : deals.flashSale;
  // What the sale has left is sold at its price, and the rest as usual.
  const inSale = flashSale ? Math.min(quantity, flashSale.left) : 0;
  let rest = quantity - inSale;
  let total = inSale * (flashSale?.price ?? 0);
  for (const offer of tiersFor(deals, isMember).toReversed()) {
    const times = Math.floor(rest / offer.quantity);
    total += times * offer.total;
    rest -= times * offer.quantity;
  }
  return total + rest * Math.min(price, promotionPrice, isMember ? memberPrice : price);
}
