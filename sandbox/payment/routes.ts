/*
 * Turns carts into orders, serves the page on which they are paid, and settles them by the card or
 * button that the page posts. Both ways of ordering lead to the same page, which finds the order
 * by its payId. The page, an order with nothing to pay and the CyberSource return share
 * completePayment, which acts only on an open payment, so points and coupons are not spent twice
 * for one order. The app then learns the result from a URL that depends on the order's state.
 */
import { randomInt } from 'node:crypto';
import { readFileSync } from 'node:fs';
import type { Context } from 'hono';
import { html } from 'hono/html';
import { APP_SCHEMA, K7_SCHEMA } from '../../App/config/schemas';
import type { Members } from '../account/members';
import type { Hosts } from '../app';
import bank from '../bank-offers/data.json';
import { bankPointRoutes } from '../bank-offers/routes';
import { billOf } from '../cart/bill';
import { problemsOf } from '../cart/carts';
import { refuse } from '../cart/lines';
import { TOO_LATE_TO_ADD, type Carts } from '../cart/routes';
import { slotsFor } from '../cart/timeslots';
import { canSpend, spend } from '../coupons/wallet';
import { isOutOfReach } from '../delivery/addressBook';
import { inLanguage, languageOf } from '../language';
import { orderRecord, type OrderBook, type Order } from '../orders/orderBook';
import { sendImage } from '../product/media';
import { moneyRecord } from '../product/record';
import { page } from '../web-view/page';
import data from './data.json';
import { paymentMethods, paymentOf, PAYMENT_ICON_SIZE, paymentIconPicture } from './modes';

const earlierPayments = new Map(Object.entries(data.payments));
/**
 * A card number leads to the same outcomes as the page's buttons. The type includes undefined
 * because a typed number may not be listed.
 */
const outcomesByCard: Readonly<Record<string, string | undefined>> = data.cards;
const OLDER_END = '/rest/v1/hybris/cart/paymentSubmit';
const LINK = 'lmtuat://zuvar/';
/**
 * By pay mode, the path of the app link that ends the payment. An empty path still marks a wallet,
 * but one whose last page has no link, so test for undefined or with "in", not for truthiness.
 */
const WALLETS: Readonly<Record<string, string | undefined>> = {
  Octopus: 'octopusPaySuccess',
  EftPayMe: 'paymeSuccess',
  EftWechatPay: 'wechatPaySuccess',
  AirPay: '',
};

/** Places orders and takes payments. An order only counts as paid if it is paid here. */
export function paymentRoutes({ app, commerce }: Hosts, members: Members, orderBook: OrderBook, { all }: Carts) {
  // Paths on shop are below the schema's prefix. The pages that a browser opens, such as /pay and
  // /checkout, are registered on commerce itself, without it.
  const shop = commerce.basePath(K7_SCHEMA);
  bankPointRoutes(commerce, members, orderBook);

  shop.post(
    '/users/current/orders',
    members.only((c, member) => {
      const { cartId = '', deliverySlotId, amountToPay, saveToken, maskedCardNo } = c.req.query();
      const cart = all.find(cartId, member);
      // Covers both a cart that isn't found and one without products.
      if (!cart?.lines.length) return refuse(c, { msgCode: 'E111033' });
      const problems = problemsOf(cart);
      if (problems.length) return refuse(c, ...problems);
      if (cart.mode.type.startsWith('HOME') && !cart.address) return refuse(c, { msgCode: 'E111035' });
      // The address may have been edited since it was chosen.
      if (cart.mode.type === 'HOME_EXPRESS' && isOutOfReach(cart.address)) return refuse(c, { msgCode: 'E140004' });
      // Products that are added to an order are delivered with it.
      if (cart.order && !orderBook.tie(cart, cart.order)) return refuse(c, { msgCode: TOO_LATE_TO_ADD });
      // A cart that is tied to an earlier order takes over that order's slot, and the requested
      // one is ignored. Otherwise the requested slot must still be available; without a request,
      // the first available one is taken.
      const slot = cart.order
        ? orderBook.find(member, cart.order)?.slot
        : slotsFor(cart).find(({ id, status }) => status === 'AVAILABLE' && (!deliverySlotId || id === deliverySlotId));
      if (!slot) return refuse(c, { msgCode: 'E119002' });
      const language = languageOf(c);
      // The check is skipped if the app sends no amount. A sent "0" is a non-empty string, so it
      // is compared too.
      if (amountToPay && Number(amountToPay) !== billOf(cart).due) return refuse(c, { msgCode: 'E111037' });
      const order = orderBook.place(cart, member, slot);
      order.keepsCard = saveToken === 'true';
      // Only shown as the placeholder of the card field; it is not submitted with the form.
      order.savedCard = maskedCardNo;
      // With nothing to pay, for example when points cover the whole bill, no page is needed. This
      // comes before the answer is built, so that the answer describes the order after the
      // attempt.
      if (billOf(cart).due === 0) completePayment(order);
      return c.json({ ...orderRecord(order, language), ...paymentOf(order, c) });
    }),
  );

  // The older platform places the order and returns the payment URL in a single answer.
  shop.post('/cart/checkout/:till', (c) => {
    const member = members.ofDevice(c.req.header('x-session-token'));
    const [cart] = member ? all.ofMember(member, 'STANDARD') : [];
    if (!member || !cart?.lines.length) return c.json({ status: 'FAIL' });
    // A line counts as sold out if it asks for more than the stock: 3 pieces with 2 in stock, but
    // not 2 with 2. If the cart only has other problems, the answer is FAIL with an empty list.
    const soldOut = cart.lines.filter(({ product, quantity }) => product.stock < quantity);
    if (soldOut.length || problemsOf(cart).length)
      return c.json({
        status: 'FAIL',
        outOfStockEntries: soldOut.map(({ product: { code }, quantity }) => ({ product: { code }, quantity })),
      });
    const slot = slotsFor(cart).find(({ status }) => status === 'AVAILABLE');
    // Object.assign changes the placed order itself and returns it. The mark later selects the
    // older result URL and rules out a wallet's app link.
    const order = Object.assign(orderBook.place(cart, member, slot), { isOlder: true });
    const { origin } = new URL(c.req.url);
    return c.json({ status: 'SUCCESS', orderNo: order.number, url: `${origin}/till/${order.payId}` });
  });
  // Some banks' pages are opened by a form with POST.
  commerce.on(['GET', 'POST'], '/till/:payment', (c) => c.redirect(`/pay/${c.req.param('payment')}`, 303));

  /**
   * Completes a payment, unless the member's points or coupons were spent on another order. Products that are not part
   * of the order move to a new cart, so that the order can still be found by the old one.
   */
  function completePayment(order: Order) {
    // A page can be posted twice, and a released order can still have its page open. Neither may
    // spend anything.
    if (order.payment !== 'open') return;
    // Calculated once, before anything is settled or spent, so that the check and the spending use
    // the same amounts.
    const bill = billOf(order.cart);
    if (!canSpend(order.owner, bill)) {
      order.payment = 'over';
      return;
    }
    orderBook.settle(order);
    spend(order.cart, order.owner, bill);
    const cart = all.byGuid(order.cart.guid);
    if (!cart) return;
    // Compares the product objects themselves, not their codes, so both carts must refer to the
    // same objects of the catalogue.
    const findLine = (product: unknown) => order.cart.lines.find((line) => line.product === product);
    // Subtracts what was ordered from what is in the cart now. If 5 pieces are in the cart and 3
    // were ordered, 2 move on; if all 3 of 3 were ordered, the line is dropped unless donated
    // pieces are left over.
    const deliveredLines = cart.lines
      .map((line) => ({
        ...line,
        quantity: line.quantity - (findLine(line.product)?.quantity ?? 0),
        donation: line.donation - (findLine(line.product)?.donation ?? 0),
      }))
      .filter(({ quantity, donation }) => quantity > 0 || donation > 0);
    all.openNext(cart, order.owner).lines = deliveredLines;
  }

  /** Saves the card for later payments, with only its first and last digits. */
  function saveCard({ owner, cart }: Order, number: string) {
    // 4111111111111111 becomes 411111******1111. The number must come without spaces, or they
    // would count as digits. Cards that agree in these ten digits are taken for the same card and
    // saved once.
    const cardNumber = `${number.slice(0, 6)}******${number.slice(-4)}`;
    if (owner.cards?.some((card) => card.cardNumber === cardNumber)) return;
    // The platform numbers the cards.
    const id = String(randomInt(1e9));
    // Only the first card that a member saves becomes the default.
    const card = { id, tokenPk: `card-${id}`, cardNumber, defaultPayment: !owner.cards?.length, expired: false };
    const paymentMode = { code: cart.payMode ?? '' };
    owner.cards = [...(owner.cards ?? []), { ...card, paymentMode, availableProgramsList: [] }];
  }

  // Every state but "paid" gives the failure URL, including a payment that is still open.
  function resultOf({ number, payment, isOlder }: Order) {
    const isPaid = payment === 'paid';
    if (isOlder) return `${OLDER_END}?status=${isPaid ? 'success' : 'failure'}&orderId=${number}`;
    return isPaid ? `/checkout/orderConfirmation/${number}` : `/checkout?errorCode=${data.refusal}`;
  }

  const words = (c: Context) => inLanguage(data.words, languageOf(c)) as Record<keyof typeof data.words, string>;
  const sendPage = (c: Context, body: ReturnType<typeof html>) => c.html(page(languageOf(c), words(c).title, body));

  commerce.get('/medias/payment/:name', (c) =>
    sendImage(c, paymentIconPicture(c.req.param('name').replace('.svg', '')), PAYMENT_ICON_SIZE),
  );
  // Browsers request it when the page opens in a tab of its own.
  commerce.get('/favicon.ico', (c) => c.body(readFileSync('native/favicon.png'), 200, { 'Content-Type': 'image/png' }));
  // The script replaces the current page instead of adding to the history, so the browser's back
  // button doesn't return to the page that opened the payment.
  commerce.get('/pay-session.js', (c) => {
    c.header('Content-Type', 'text/javascript');
    return c.body('const PaymentSession = { open: (session) => location.replace(session) };');
  });
  commerce.get('/pay/:payment', (c) => {
    const order = orderBook.byPayment(c.req.param('payment'));
    if (!order) return c.notFound();
    // Reloading the page of a finished payment shows its result instead of a form.
    if (order.payment !== 'open') return c.redirect(resultOf(order), 303);
    const texts = words(c);
    // A wallet has no card field, so the pressed button alone decides the outcome.
    const isWallet = (order.cart.payMode ?? '') in WALLETS;
    return sendPage(
      c,
      html`<h1>${texts.title}</h1>
        <p class="payee">${texts.payee} <strong>Larchmart</strong></p>
        <p class="amount">${moneyRecord(billOf(order.cart).due).formattedValue}</p>
        <form method="post">
          ${
            isWallet
              ? ''
              : html`<label
                    >${texts.card}
                    <input
                      name="card"
                      placeholder="${order.savedCard ?? ''}"
                      inputmode="numeric"
                      autocomplete="off"
                      list="cards"
                  /></label>
                  <datalist id="cards">
                    ${Object.keys(outcomesByCard).map((card) => html`<option value="${card}"></option>`)}
                  </datalist>`
          }
          <button name="outcome" value="pay">${texts.pay}</button>
          <fieldset>
            <legend>${texts.outcomes}</legend>
            ${(['refuse', 'cancel', 'timeOut', 'never'] as const).map(
              (outcome) => html`<button name="outcome" value="${outcome}">${texts[outcome]}</button>`,
            )}
            <p>${texts.about}</p>
          </fieldset>
        </form>`,
    );
  });
  commerce.post('/pay/:payment', async (c) => {
    const order = orderBook.byPayment(c.req.param('payment'));
    if (!order) return c.notFound();
    const form = new URLSearchParams(await c.req.text());
    const pressed = form.get('outcome') ?? 'pay';
    const card = form.get('card')?.replaceAll(' ', '');
    // A card number only matters with the "pay" button; the other buttons win over it. An unlisted
    // number is refused, while an empty or missing one leaves the button's "pay" in force.
    const paymentOutcome = pressed === 'pay' && card ? (outcomesByCard[card] ?? 'refuse') : pressed;
    // Has to be read before completePayment changes the state. It keeps a repeated post of a paid
    // order from saving a card again.
    const isOpen = order.payment === 'open';
    // "never" takes the payment but doesn't lead back to the app, which has to find out by asking
    // for the order. After "refuse", "cancel" or "timeOut" the payment stays open, so it can be
    // tried again.
    if (paymentOutcome === 'pay' || paymentOutcome === 'never') completePayment(order);
    if (isOpen && order.payment === 'paid' && card) {
      if (order.keepsCard) saveCard(order, card);
      // Points have to pay at least this much.
      order.takesBankPoints = bank.cards.includes(card) && billOf(order.cart).due >= bank.least;
    }
    const texts = words(c);
    // Undefined means a redirect to the result: for pay modes that aren't wallets, and for any
    // order of the older platform.
    const wallet = order.isOlder ? undefined : WALLETS[order.cart.payMode ?? ''];
    // A link instead of a redirect: a browser that follows an app link asks which app to open, and accepts no clicks
    // meanwhile.
    const statusText = html`<p>${order.payment === 'paid' ? texts.paid : texts.notPaid}</p>`;
    if (paymentOutcome === 'timeOut') c.status(504);
    if (paymentOutcome === 'never' || paymentOutcome === 'timeOut') return sendPage(c, statusText);
    if (wallet === undefined) return c.redirect(resultOf(order), 303);
    // Inside an iframe, a click posts the link to the parent window and returns false, which stops
    // the browser from following it. In a window of its own, the link opens as usual.
    return sendPage(
      c,
      wallet
        ? html`${statusText}<a
              href="${LINK}${wallet}?payId=${order.payId}"
              onclick="if (parent !== window) return parent.postMessage(this.href, '*'), false"
              >${texts.back}</a
            >`
        : statusText,
    );
  });

  // Has to be registered before the route with :provider, which matches this path too and would
  // answer first without completing the payment.
  shop.post('/checkout/payment/CyberSource/return', async (c) => {
    const { orderId = '', encryptedPayload } = await c.req.json<{ orderId?: string; encryptedPayload?: unknown }>();
    const caller = members.caller(c);
    // Finds the order among the caller's own. Without a valid login there is no order, and the
    // answer is the refusal URL.
    const order = caller && caller !== 'expired' ? orderBook.find(caller, orderId) : undefined;
    if (order && encryptedPayload) completePayment(order);
    return c.redirect(order ? resultOf(order) : `/checkout?errorCode=${data.refusal}`, 303);
  });
  // Only reports a result and completes nothing. Payments listed in the data file lead straight to
  // their order's confirmation, before the order book is searched.
  shop.post('/checkout/payment/:provider/return', (c) => {
    const payId = c.req.query('payId') ?? '';
    const before = earlierPayments.get(payId);
    if (before) return c.redirect(`/checkout/orderConfirmation/${before}`, 303);
    const order = orderBook.byPayment(payId);
    return c.redirect(order ? resultOf(order) : `/checkout?errorCode=${data.refusal}`, 303);
  });
  // In a browser the app can't read the iframe's URL, so the page posts it to the app.
  const end = html`Larchmart
    <script>
      parent.postMessage(location.href, '*');
    </script>`;
  commerce.get(OLDER_END, (c) => c.html(end));
  commerce.get('/checkout/*', (c) => c.html(end));
  commerce.get('/checkout', (c) => c.html(end));

  shop.post(
    '/users/:user/release/:order',
    members.only((c, member) => {
      const order = orderBook.find(member, c.req.param('order') ?? '');
      if (!order || order.payment === 'paid') return refuse(c, { msgCode: 'E110019' });
      // From here on completePayment ignores the order, and its page redirects to the failure URL.
      // Releasing it again changes nothing and gives the same answer.
      order.payment = 'over';
      return c.json({});
    }),
  );
  shop.get(
    '/users/:user/dbsPayWithPoints',
    members.only((c) => c.json({})),
  );
  app.post(`${APP_SCHEMA}/paymentImage/list`, (c) => c.json({ data: paymentMethods(languageOf(c)) }));
}
