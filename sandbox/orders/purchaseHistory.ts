import type { Member } from '../account/members';
import type { Language } from '../language';
import type { Product } from '../product/catalogue';
import { moneyRecord } from '../product/record';
import type { WrittenReviews } from '../product/writtenReviews';
import { codeOf, orderRecord, type OrderBook, type Order } from './orderBook';
import type { Receipt, Receipts } from './receipts';
import { isDone, isCancelledOrFailed } from './steps';

interface Purchase {
  /** The code of the order or the receipt. */
  orderId: string;
  time: number;
  /** Whether the member has received the goods. */
  isThere: boolean;
  lines: readonly { product: Product; quantity: number }[];
  /** The amount paid, and the points earned and redeemed. */
  points: (language: Language) => object;
}

const ONLINE = { EN: 'Online', ZT: '網店' };

const onlinePurchase = (order: Order): Purchase => ({
  orderId: codeOf(order),
  time: order.placed,
  isThere: isDone(order),
  lines: order.cart.lines,
  points(language) {
    const { amountToPay, rewardLoyaltyPoints, redeemLoyaltyPoints } = orderRecord(order, language);
    return {
      basePoint: rewardLoyaltyPoints,
      storeName: ONLINE[language],
      paymentAmount: amountToPay,
      redeemPoint: redeemLoyaltyPoints,
    };
  },
});
const storePurchase = ({ order, sold, lines, store, paid, earned, extra, redeemed }: Receipt): Purchase => ({
  orderId: order,
  time: sold,
  isThere: true,
  lines,
  points: (language) => ({
    basePoint: earned,
    extraPoint: extra,
    storeName: store?.displayName[language],
    paymentAmount: moneyRecord(paid),
    redeemPoint: redeemed,
  }),
});

/** The maximum number of products in a list of purchases. */
const MAX_PRODUCTS = 100;

/** Everything that each member has bought, online and in stores. All data about purchases is based on it. */
export function createPurchaseHistory(orderBook: OrderBook, receipts: Receipts, reviews: WrittenReviews) {
  /** Newest first. */
  const purchasesOf = (member: Member) =>
    [
      ...orderBook
        .ofMember(member)
        .filter((order) => !isCancelledOrFailed(order))
        .map(onlinePurchase),
      ...receipts.ofMember(member).map(storePurchase),
    ].toSorted((a, b) => b.time - a.time);
  /** The products of these purchases, without duplicates, each with the latest purchase that included it. */
  function goodsIn(purchases: readonly Purchase[]) {
    const purchaseByProduct = new Map<Product, Purchase>();
    for (const purchase of purchases)
      for (const { product, quantity } of purchase.lines)
        if (quantity && !purchaseByProduct.has(product)) purchaseByProduct.set(product, purchase);
    return [...purchaseByProduct]
      .slice(0, MAX_PRODUCTS)
      .map(([product, { orderId, time }]) => ({ product, orderId, time }));
  }
  const isRated = (member: Member, wanted: Product) => reviews.by(member).some(({ product }) => product === wanted);
  return {
    purchasesOf,
    goodsOf: (member: Member) => goodsIn(purchasesOf(member)),
    isRated,
    toRate: (member: Member) =>
      goodsIn(purchasesOf(member).filter(({ isThere }) => isThere)).filter(({ product }) => !isRated(member, product)),
  };
}
export type PurchaseHistory = ReturnType<typeof createPurchaseHistory>;
