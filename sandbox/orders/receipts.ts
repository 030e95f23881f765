import type { Hono } from 'hono';
import type { Member, Members } from '../account/members';
import { chargeFor } from '../cart/bill';
import { DAY, HOUR, localTime, midnight, now } from '../clock';
import { stampsFor } from '../coupons/earned';
import { earn } from '../coupons/wallet';
import { stores, type SandboxStore } from '../delivery/stores';
import { languageOf, type Language } from '../language';
import { stripBpPrefix, type Product } from '../product/catalogue';
import { IN_STORE_BUYER, seededRandom } from '../product/deals';
import { moneyRecord } from '../product/record';
import data from './data.json';
import { sampleProducts } from './earlier';
import type { PurchaseHistory } from './purchaseHistory';

/** Days between two purchases. */
const DAYS_BETWEEN_PURCHASES = 2;
const MONTHS = 7;
const PAGE_SIZE = 10;
/** The number of products that a member buys regularly. */
const USUAL = 30;

export interface Receipt {
  /** The receipt's number, with the prefix "S". */
  order: string;
  sold: number;
  store?: SandboxStore;
  lines: readonly { product: Product; quantity: number }[];
  /** A product that is not sold online. */
  more?: typeof onlyInStores;
  paid: number;
  /** The points earned, extra points from an offer, and points redeemed. */
  earned: number;
  extra: number;
  redeemed: number;
}

const { onlyInStores, members: regulars, latest, long } = data.receipts;
const NUMBERS_APART = 10_000;

/** A member's purchases in stores, in the months before this day. */
function createPastReceipts(today: number, { isNew, profile: { uid } }: Member): Receipt[] {
  const regularIndex = regulars.indexOf(uid);
  if (isNew || regularIndex < 0) return [];
  const usualProducts = sampleProducts(uid, USUAL);
  return Array.from({ length: (MONTHS * 31) / DAYS_BETWEEN_PURCHASES }, (_, index) => {
    const order = `S${latest - index - regularIndex * NUMBERS_APART}`;
    const isLong = index === long.place;
    const count = isLong ? long.lines : 1 + Math.floor(seededRandom(order, 'lines') * 9);
    const goods = new Set(sampleProducts(order, count * 2, isLong ? undefined : usualProducts));
    const lines = [...goods].slice(0, count).map((product, line) => ({
      product,
      // The fifth product was returned.
      quantity: line === 4 ? 0 : 1 + Math.floor(seededRandom(order, `pieces${line}`) * 3),
    }));
    const { value: paid } = moneyRecord(
      lines.reduce((sum, line) => sum + chargeFor({ ...line, donation: 0 }, IN_STORE_BUYER).total, onlyInStores.price),
    );
    const earned = Math.floor(paid);
    return {
      order,
      sold: today - index * DAYS_BETWEEN_PURCHASES * DAY + (9 + (index % 12)) * HOUR + index * 60_000,
      store: stores[index % 3],
      lines,
      more: onlyInStores,
      paid,
      earned,
      extra: index % 5 ? 0 : earned,
      redeemed: paid > 800 ? 500 : 0,
    };
  });
}

/** The receipts of all stores, the newest first. */
export function createReceipts(members: Members) {
  const openedAt = now();
  const today = midnight(0);
  const receiptsByMember = new Map<Member, readonly Receipt[]>();
  /** Created only when they are first needed. */
  function ofMember(member: Member) {
    const memberReceipts =
      receiptsByMember.get(member) ?? createPastReceipts(today, member).filter(({ sold }) => sold < openedAt);
    receiptsByMember.set(member, memberReceipts);
    return memberReceipts;
  }
  return {
    ofMember,
    /** Adds the receipt of a Scan & Go purchase, with its points and stamps. */
    add(memberNumber: string, basket: { number: string; lines: ReadonlyMap<Product, number> }, storeNumber?: string) {
      const owner = members.findByNumber(memberNumber);
      if (!owner) return;
      const charged = [...basket.lines].map(([product, quantity]) => {
        const line = { product, quantity, donation: 0 };
        return { line, total: chargeFor(line, IN_STORE_BUYER).total };
      });
      const { value: paid } = moneyRecord(charged.reduce((sum, { total }) => sum + total, 0));
      const receipt = {
        order: `S${basket.number}`,
        sold: now(),
        store: stores.find(({ zuduStoreNumber }) => zuduStoreNumber === storeNumber),
        lines: charged.map(({ line }) => line),
        paid,
        earned: earn(owner, paid, stampsFor(charged)),
        extra: 0,
        redeemed: 0,
      };
      receiptsByMember.set(owner, [receipt, ...ofMember(owner)]);
    },
  };
}
export type Receipts = ReturnType<typeof createReceipts>;

const lineRecord = ({ code, name }: Pick<Product, 'code' | 'name'>, productQuantity: number, language: Language) => ({
  productName: ` ${name[language]} `,
  productQuantity,
  productNumber: stripBpPrefix(code),
});

function receiptRecord(receipt: Receipt, isRated: (product: Product) => boolean, language: Language) {
  const { order, sold, store, lines, more, paid, earned, extra, redeemed } = receipt;
  return {
    order,
    receiptNum: order.slice(1),
    store: { displayName: store?.displayName[language], zuduStoreNumber: store?.zuduStoreNumber },
    salesDate: localTime(sold),
    salesAmount: moneyRecord(paid),
    earnValue: earned + extra,
    rdmValue: redeemed,
    orders: [
      ...lines.map(({ product, quantity }) => ({
        ...lineRecord(product, quantity, language),
        code: stripBpPrefix(product.code),
        review: isRated(product) ? 'REVIEWED' : 'AVAILABLE_FOR_REVIEW',
      })),
      ...(more ? [lineRecord(more, 1, language)] : []),
    ],
  };
}

/** Members' purchases in stores. */
export function receiptRoutes(shop: Hono, members: Members, receipts: Receipts, { isRated }: PurchaseHistory) {
  shop.get(
    '/storeOrders',
    members.only((c, member) => {
      const { startDate = '', endDate = '', currentPage = '1' } = c.req.query();
      const matchingReceipts = receipts.ofMember(member).filter(({ sold }) => {
        const day = localTime(sold).slice(0, 10);
        return day >= startDate && day <= endDate;
      });
      const page = Number(currentPage);
      return c.json({
        orderHistory: matchingReceipts
          .slice((page - 1) * PAGE_SIZE, page * PAGE_SIZE)
          .map((receipt) => receiptRecord(receipt, (product) => isRated(member, product), languageOf(c))),
        pagination: { page, totalPages: Math.ceil(matchingReceipts.length / PAGE_SIZE) },
      });
    }),
  );
}
