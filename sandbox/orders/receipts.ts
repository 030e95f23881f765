import type { Hono } from 'hono';
import type { Members } from '../account/members';
import { stores } from '../delivery/stores';
import { languageOf, type Language } from '../language';
import { bareCode } from '../product/catalogue';
import { HOUR, localTime, midnight, now } from '../clock';
import { luck } from '../product/deals';
import { sellingPrice } from '../product/facets';
import { money } from '../product/record';
import data from './data.json';
import { someOf } from './earlier';
import type { Reviewed } from './reviewed';

/** Days between one purchase and the next. */
const EVERY = 2;
const MONTHS = 7;
const PAGE = 10;

function receiptOf(at: number) {
  const sold = midnight(-at * EVERY) + (9 + (at % 12)) * HOUR + at * 60_000;
  const order = `S${data.receipts.latest - at}`;
  const count = at === data.receipts.long.place ? data.receipts.long.lines : 1 + Math.floor(luck(order, 'lines') * 9);
  const lines = [...new Set(someOf(order, count * 2))].slice(0, count).map((product, line) => ({
    product,
    // The last line of some receipts was brought back.
    quantity: line === 4 ? 0 : 1 + Math.floor(luck(order, `pieces${line}`) * 3),
  }));
  return { order, sold, lines, store: stores[at % 3]! };
}

function record({ order, sold, lines, store }: ReturnType<typeof receiptOf>, language: Language, reviewed: Reviewed) {
  const paid = lines.reduce((sum, { product, quantity }) => sum + sellingPrice(product) * quantity, 0);
  const { onlyInStores } = data.receipts;
  return {
    order,
    receiptNum: order.slice(1),
    store: { displayName: store.displayName[language], zuduStoreNumber: store.zuduStoreNumber },
    salesDate: localTime(sold),
    salesAmount: money(paid + onlyInStores.price),
    earnValue: Math.floor(paid),
    rdmValue: paid > 800 ? 500 : 0,
    orders: [
      ...lines.map(({ product, quantity }) => ({
        productName: ` ${product.name[language]} `,
        productQuantity: quantity,
        productNumber: bareCode(product.code),
        code: bareCode(product.code),
        review: reviewed.has(order, product.code) ? 'REVIEWED' : 'AVAILABLE_FOR_REVIEW',
      })),
      { productName: onlyInStores.name[language], productQuantity: 1, productNumber: onlyInStores.number },
    ],
  };
}

/** What members have bought in the stores. */
export function receipts(shop: Hono, members: Members, reviewed: Reviewed) {
  shop.get(
    '/storeOrders',
    members.only((c, member) => {
      const { startDate = '', endDate = '', currentPage = '1' } = c.req.query();
      const all = data.receipts.members.includes(member.profile.uid)
        ? Array.from({ length: (MONTHS * 31) / EVERY }, (_, at) => receiptOf(at))
        : [];
      const found = all.filter(({ sold }) => {
        const day = localTime(sold).slice(0, 10);
        return day >= startDate && day <= endDate && sold < now();
      });
      const page = Number(currentPage);
      return c.json({
        orderHistory: found
          .slice((page - 1) * PAGE, page * PAGE)
          .map((receipt) => record(receipt, languageOf(c), reviewed)),
        pagination: { page, totalPages: Math.ceil(found.length / PAGE) },
      });
    }),
  );
}
