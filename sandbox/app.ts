/*
 * Builds the two Hono servers of a sandbox and connects all areas of the shop to them. Both
 * servers first get the same middleware for errors, the visitor, the clock and cross-origin
 * access, then each gets failures in its own format, and the routes come last. Several route
 * functions return state, such as members, the order book and carts, which later ones take as
 * arguments. That dependency fixes much of the order of the calls.
 */
import { Hono } from 'hono';
import { cors } from 'hono/cors';
import type { Members } from './account/members';
import { accountRoutes } from './account/routes';
import { advertisingRoutes } from './advertising/routes';
import { analyticsRoutes } from './analytics/routes';
import { cardOfferRoutes } from './bank-offers/cardOffer';
import { baseRoutes } from './base/routes';
import { brandRoutes } from './brands/routes';
import { buyItAgainRoutes } from './buy-it-again/routes';
import { cartRoutes } from './cart/routes';
import { categoryRoutes } from './category/routes';
import { checkoutRoutes } from './checkout/routes';
import { visitorsClock } from './clock';
import { couponRoutes } from './coupons/routes';
import { stampRoutes } from './coupons/stamps';
import { addressBookRoutes } from './delivery/addressBook';
import { deliveryRoutes } from './delivery/routes';
import { streetSearchRoutes } from './delivery/streets';
import { expressIntroductionRoutes } from './express/introduction';
import { expressRoutes } from './express/routes';
import { failures } from './failures';
import { filterRoutes } from './filters/routes';
import { flagshipStoreRoutes } from './flagship/routes';
import { formRoutes } from './forms/routes';
import { homeRoutes } from './home/routes';
import { newsRoutes } from './news/routes';
import { orderRoutes } from './orders/routes';
import { portOf, shopOriginFor } from './origins';
import { paymentRoutes } from './payment/routes';
import { productRoutes } from './product/routes';
import { createWrittenReviews } from './product/writtenReviews';
import { promotionPageRoutes } from './promotions/routes';
import { scanAndGoRoutes } from './scan/routes';
import { scanningRoutes } from './scan/scanning';
import { updateRoutes } from './updates/routes';
import { withVisitor } from './visitor';
import { waitingRoomRoutes } from './waiting-room/routes';
import { webPageRoutes } from './web-view/routes';
import { wishlistRoutes } from './wishlist/routes';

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
    // Hono would otherwise turn an error into a response with status 500. Throwing it again makes
    // the request itself reject, which is how a lost connection shows in tests that run in memory.
    host.onError((error) => {
      throw error;
    });
    // Registered first, so that everything after it, including the failures and all routes, runs
    // inside these two.
    host.use(withVisitor, clock.runs);
    // This comes before the failures, so that a requested error also carries the headers and a
    // browser lets the app read it. For a request to the commerce platform on port 8081, the
    // origin's port must be 8081 - 1 = 8080.
    host.use(
      cors({
        // Only the app may read responses. Only its port is checked, because `sandboxUrl` in the settings may use another
        // name for this computer.
        origin: (origin, c) =>
          portOf(origin) === portOf(c.req.url) - (host === commerce ? 1 : 0) ? origin : undefined,
        credentials: true,
        exposeHeaders: ['Date', 'Server', 'queue-location'],
        maxAge: 600,
      }),
    );
  }
  // Both calls must stay above the routes, since a route that is registered earlier would answer
  // without passing through the failures.
  app.use(failures((code) => ({ errorCode: code, message: `Asked for ${code}` }), shopOriginFor));
  commerce.use(
    failures(
      (code) => ({ errors: [{ msgCode: code, message: `Asked for ${code}` }] }),
      (c) => new URL(c.req.url).origin,
    ),
  );

  const hosts = { app, commerce };
  const members = accountRoutes(hosts);
  addressBookRoutes(hosts, members);
  advertisingRoutes(hosts);
  baseRoutes(hosts);
  brandRoutes(hosts);
  cardOfferRoutes(hosts, members);
  // Orders and products get the same object, so both work on one set of reviews.
  const reviews = createWrittenReviews();
  // All three results are needed further down: `past` for analytics, buying again and products,
  // `book` for carts, news and payment, and `receipts` for scan and go.
  const { book, receipts, past } = orderRoutes(hosts, members, reviews);
  analyticsRoutes(hosts, members, past);
  buyItAgainRoutes(hosts, members, past);
  // Checkout, payment, products, the wishlist and web pages must all get this one object, or they
  // would see different carts.
  const shoppingCarts = cartRoutes(hosts, members, book);
  checkoutRoutes(hosts, members, shoppingCarts);
  couponRoutes(hosts, members);
  stampRoutes(hosts, members);
  deliveryRoutes(hosts);
  streetSearchRoutes(hosts);
  expressIntroductionRoutes(hosts);
  expressRoutes(hosts);
  filterRoutes(hosts);
  flagshipStoreRoutes(hosts);
  formRoutes(hosts, members);
  promotionPageRoutes(hosts);
  homeRoutes(hosts);
  newsRoutes(hosts, members, book);
  paymentRoutes(hosts, members, book, shoppingCarts);
  productRoutes(hosts, members, shoppingCarts, past, reviews);
  categoryRoutes(hosts);
  scanAndGoRoutes(hosts, receipts);
  scanningRoutes(hosts);
  updateRoutes(hosts);
  waitingRoomRoutes(hosts);
  wishlistRoutes(hosts, members, shoppingCarts);
  webPageRoutes(hosts, members, shoppingCarts);
  // Members and the clock are returned along with the servers, so that a caller can reach the
  // state behind the routes.
  return { ...hosts, members, clock };
}
