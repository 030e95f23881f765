import { Hono } from 'hono';
import { cors } from 'hono/cors';
import type { Members } from './account/members';
import { account } from './account/routes';
import { advertising } from './advertising/routes';
import { analytics } from './analytics/routes';
import { cardOffer } from './bank-offers/cardOffer';
import { base } from './base/routes';
import { brands } from './brands/routes';
import { buyItAgain } from './buy-it-again/routes';
import { carts } from './cart/routes';
import { categories } from './category/routes';
import { checkout } from './checkout/routes';
import { visitorsClock } from './clock';
import { coupons } from './coupons/routes';
import { stamps } from './coupons/stamps';
import { addressBook } from './delivery/addressBook';
import { delivery } from './delivery/routes';
import { streetSearch } from './delivery/streets';
import { introduction } from './express/introduction';
import { express } from './express/routes';
import { failures } from './failures';
import { filters } from './filters/routes';
import { flagshipStores } from './flagship/routes';
import { forms } from './forms/routes';
import { home } from './home/routes';
import { news } from './news/routes';
import { orders } from './orders/routes';
import { payments } from './payment/routes';
import { products } from './product/routes';
import { createWrittenReviews } from './product/writtenReviews';
import { promotions } from './promotions/routes';
import { scanAndGo } from './scan/routes';
import { scanning } from './scan/scanning';
import { updates } from './updates/routes';
import { visiting } from './visitor';
import { waitingRoom } from './waiting-room/routes';
import { webPages } from './web-view/routes';
import { wishlists } from './wishlist/routes';

/** The two servers that the app talks to: its own back end, and the commerce platform. */
export interface Hosts {
  app: Hono;
  commerce: Hono;
}

/** Each sandbox is a separate shop, with its own members, carts and orders. */
export function createSandbox(): Hosts & { members: Members; clock: ReturnType<typeof visitorsClock> } {
  const app = new Hono();
  const commerce = new Hono();
  const clock = visitorsClock();
  for (const host of [app, commerce]) {
    host.onError((error) => {
      throw error;
    });
    host.use(visiting, clock.runs);
    host.use(
      cors({
        origin: (origin) => origin,
        credentials: true,
        exposeHeaders: ['Date', 'Server', 'queue-location'],
        maxAge: 600,
      }),
    );
  }
  app.use(failures((code) => ({ errorCode: code, message: `Asked for ${code}` })));
  commerce.use(failures((code) => ({ errors: [{ msgCode: code, message: `Asked for ${code}` }] })));

  const hosts = { app, commerce };
  const members = account(hosts);
  addressBook(hosts, members);
  advertising(hosts);
  base(hosts);
  brands(hosts);
  cardOffer(hosts, members);
  const reviews = createWrittenReviews();
  const { book, receipts, past } = orders(hosts, members, reviews);
  analytics(hosts, members, past);
  buyItAgain(hosts, members, past);
  const shoppingCarts = carts(hosts, members, book);
  checkout(hosts, members, shoppingCarts);
  coupons(hosts, members);
  stamps(hosts, members);
  delivery(hosts);
  streetSearch(hosts);
  introduction(hosts);
  express(hosts);
  filters(hosts);
  flagshipStores(hosts);
  forms(hosts, members);
  promotions(hosts);
  home(hosts);
  news(hosts, members, book);
  payments(hosts, members, book, shoppingCarts);
  products(hosts, members, shoppingCarts, past, reviews);
  categories(hosts);
  scanAndGo(hosts, receipts);
  scanning(hosts);
  updates(hosts);
  waitingRoom(hosts);
  wishlists(hosts, members, shoppingCarts);
  webPages(hosts, members);
  return { ...hosts, members, clock };
}
