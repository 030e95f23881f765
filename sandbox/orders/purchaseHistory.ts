import type { Member } from '../account/members';
import type { Language } from '../language';
import type { Product } from '../product/catalogue';
import { money } from '../product/record';
import type { ReviewsWritten } from '../product/written';
import { codeOf, orderRecord, type OrderBook, type Order } from './orderBook';
import type { Receipt, Receipts } from './receipts';
import { isDone, isOff } from './steps';

interface Purchase {
  /** The order's code, or that of the receipt. */
  orderId: string;
  time: number;
  /** The member has received the goods. */
  isThere: boolean;
  lines: readonly { product: Product; quantity: number }[];
  /** What was paid, and the points that it brought or took. */
  points: (language: Language) => object;
}

const ONLINE = { EN: 'Online', ZT: '網店' };

const ordered = (order: Order): Purchase => ({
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
const fromStore = ({ order, sold, lines, store, paid, earned, extra, redeemed }: Receipt): Purchase => ({
  orderId: order,
  time: sold,
  isThere: true,
  lines,
  points: (language) => ({
    basePoint: earned,
    extraPoint: extra,
    storeName: store?.displayName[language],
    paymentAmount: money(paid),
    redeemPoint: redeemed,
  }),
});

/** As many as one list of the app holds. */
const MOST = 100;

/** What each member has bought, online and in the stores: everything that the shop says about it is based on this. */
export function createPurchaseHistory(book: OrderBook, receipts: Receipts, reviews: ReviewsWritten) {
  /** The newest comes first. */
  const purchasesOf = (member: Member) =>
    [
      ...book
        .ofMember(member)
        .filter((order) => !isOff(order))
        .map(ordered),
      ...receipts.ofMember(member).map(fromStore),
    ].toSorted((a, b) => b.time - a.time);
  /** The goods of some purchases, each of them once, with the latest that it came with. */
  function goodsIn(purchases: readonly Purchase[]) {
    const goods = new Map<Product, Purchase>();
    for (const purchase of purchases)
      for (const { product, quantity } of purchase.lines)
        if (quantity && !goods.has(product)) goods.set(product, purchase);
    return [...goods].slice(0, MOST).map(([product, { orderId, time }]) => ({ product, orderId, time }));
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
