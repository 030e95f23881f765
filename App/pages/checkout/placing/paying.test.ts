import { afterAll, beforeAll, expect, it, vi } from 'vitest';
import type { PopupOptions } from '@/components/popup/Popup';
import { EnvConfig } from '@/config/EnvConfig';
import type { RouteParams } from '@/navigation/params';
import type { CartWsDTO } from '@/services/cart/records';
import type { Order, PlacedOrder } from '@/services/orders/records';
import { createSandbox } from '../../../../sandbox/app';
import { createRandomGenerator } from '../../../../sandbox/damageResponse';
import { fakeTime } from '../../../../tests/fakeTime';
import { createFlakyConnection } from '../../../../tests/flakyConnection';
import { deviceStorage } from '../../../../tests/memory';
import { CHAN } from '../../../../tests/session';
import { loadTab, type Tab } from '../../../../tests/tab';
import type { CheckoutSnapshot } from './order';

// Only one tab of a browser can order at a time.
vi.mock('@/platform/tabs', () => {
  let last: Promise<unknown> = Promise.resolve();
  return {
    withTabLock<Answer>(_: string, work: () => Promise<Answer>) {
      const mine = last.then(work);
      last = mine.catch(() => undefined);
      return mine;
    },
  };
});

const PRODUCTS = ['301000', '601100', '201800'];
/** A bank's page, a wallet opened by a page, and two wallets opened directly, one of which never returns to the app. */
const MODES = ['CreditCardFulleNETS2', 'EftPayMe', 'Octopus', 'AirPay'];

let random = () => 0;
const chance = (share: number) => share > 0 && random() < share;
const pick = <T>(list: readonly T[]) => list[Math.floor(random() * list.length)] as T;

let shop = createSandbox();
const tunnel = createFlakyConnection(
  async (request) => (request.url.startsWith(EnvConfig.APP_URL) ? shop.app : shop.commerce).fetch(request),
  () => random(),
);
/** Number of requests in flight. */
let waiting = 0;
async function reach(request: Request) {
  // Most problems occur around the payment.
  const trouble = tunnel.isCalm ? 0 : request.url.includes('/current/orders') ? 0.15 : 0.02;
  // A busy server rejects some requests.
  if (chance(trouble)) request.headers.set('X-Sandbox-Failure', `status=${pick([403, 429, 500, 503])}`);
  waiting += 1;
  try {
    const answer = await tunnel.fetch(request);
    if (!chance(trouble)) return answer;
    tunnel.journal.push('The answer was lost');
    throw new TypeError('fetch failed');
  } finally {
    waiting -= 1;
  }
}

/** Runs all pending work that doesn't wait for a timer. Reading a response takes several ticks. */
async function breathe() {
  for (let step = 0; step < 5 || tunnel.busy; step++) await new Promise((resolve) => setImmediate(resolve));
}
const { until, pass, calmly } = fakeTime(tunnel, breathe);

/** The access token of the member's other phone, which has a reliable connection. */
let token = '';
async function ask<T>(method: string, path: string, body?: object) {
  const headers = { Authorization: `bearer ${token}`, 'Content-Type': 'application/json' };
  const url = `${EnvConfig.HybrisK7Schema}/users/current${path}`;
  const answer = await shop.commerce.request(url, { method, headers, body: body && JSON.stringify(body) });
  return (await answer.json()) as T;
}
const currentCart = async () =>
  (await ask<{ carts?: CartWsDTO[] }>('GET', '/carts?fields=FULL&cartUsages=STANDARD')).carts?.[0] ?? {};
/** All orders paid since the trip began. */
const paidOrders = async () =>
  (await ask<{ orders: Order[] }>('GET', '/orders?pageSize=100')).orders.filter(({ code = '' }) =>
    /4200\d{3}$/.test(code),
  );

/** The quantity of each product that has been put into the cart. */
let wanted: Record<string, number> = {};
async function put(code = pick(PRODUCTS), quantity = 1 + Math.floor(random() * 2)) {
  tunnel.journal.push(`cart: ${code}, ${quantity}`);
  wanted[code] = (wanted[code] ?? 0) + quantity;
  const { code: cart = '' } = await currentCart();
  await ask('POST', `/carts/${cart}/entries`, { product: { code }, quantity });
}
async function choose(payMode = pick(MODES)) {
  tunnel.journal.push(`way to pay: ${payMode}`);
  await ask('PUT', `/carts/${(await currentCart()).code}/paymentmodes`, { payMode });
}

/** Tabs are slow to load, so the trips share them. */
const loaded: Tab[] = [];
let free: Tab[] = [];
let tabs: Tab[] = [];
let faults: string[] = [];
let thanked: string[] = [];
/** Tabs that are still handling a press on the order button. */
let running: Tab[] = [];
/** The order that each tab showed at its last press. */
const shown = new Map<Tab, CheckoutSnapshot>();
/** Open payment pages of wallet apps, with the tab that opened them. */
let wallets: { url: string; tab: Tab; order?: CheckoutSnapshot }[] = [];

const contents = ({ entries = [], amountToPay }: CartWsDTO) =>
  JSON.stringify([entries.map(({ product, quantity }) => [product?.code, quantity]), amountToPay?.value]);

/** Messages that could make a shopper who has paid pay again. */
const failures = ({ I18n, mapHybrisErrorCodeToMessage }: Tab['app'], isOrdering: boolean) => [
  I18n.t('payment.paymentFailed'),
  I18n.t('checkout$.cartGoneMessage'),
  mapHybrisErrorCodeToMessage('E110019'),
  // Changing a cart that another tab has just paid for gives this error too.
  isOrdering && mapHybrisErrorCodeToMessage('E111033'),
];
const unthanked = async () =>
  (await paidOrders()).filter(({ displayCode = '' }) => !thanked.includes(displayCode)).map(({ code }) => code);

function say(tab: Tab, options: PopupOptions) {
  const { content } = options as { content?: unknown };
  tunnel.journal.push(`said: ${String(content)}`);
  if (failures(tab.app, running.includes(tab)).includes(String(content)))
    void unthanked().then(
      (orders) => orders.length && faults.push(`"${String(content)}", but ${orders.join()} is paid`),
    );
  // The note about a wallet app stays open until the shopper gives up waiting.
  const isNote = content === tab.app.I18n.t('payment.payInApp');
  setTimeout(() => (isNote ? options.onCancel : options.onOk)?.((done) => done?.()), (isNote ? 9000 : 1000) * random());
}

async function openCheckout(tab: Tab) {
  const { AppStore, CartActions } = tab.app;
  const dispatch = AppStore.dispatch;
  await calmly(() => new Promise<void>((onFinally) => void dispatch(CartActions.getLatestCart({ onFinally }))));
  await calmly(
    () =>
      new Promise<void>(
        (end) =>
          void dispatch(
            CartActions.getTimeslotList(
              {},
              () => end(),
              () => end(),
            ),
          ),
      ),
  );
  tab.open('Checkout');
}

async function openTab() {
  const tab = free.pop();
  if (!tab) return;
  const { app } = tab;
  vi.stubEnv('NODE_ENV', 'production');
  const { store } = app.createAppStore(app.reducers, app.rootWorker, []);
  vi.unstubAllEnvs();
  app.setAppStore(store);
  app.setLocalErrorMessageList();
  Object.assign(tab, {
    isOpen: true,
    isCovered: false,
    screens: [],
    fetch: reach,
    say: (options: PopupOptions) => say(tab, options),
    onApp: (url: string) => void wallets.push({ url, tab, order: shown.get(tab) }),
    onScreen({ name, params }: Tab['screens'][number]) {
      tunnel.journal.push(`screen: ${name}`);
      if (name !== 'CheckoutSuccess') return;
      thanked.push((params as RouteParams['CheckoutSuccess']).checkoutOrderNumber);
      app.AppStore.dispatch(app.CartActions.getLatestCart());
    },
  } satisfies Partial<Tab>);
  vi.spyOn(app.CheckoutPaymentApi, 'postNotifyFromPayment').mockImplementation(async ({ pspCode, linkData }) => {
    const url = `${EnvConfig.HYBRIS_K7_URL}${EnvConfig.HybrisK7Schema}/checkout/payment/${pspCode}/return?${linkData}`;
    const answer = await reach(new Request(url, { method: 'POST' }));
    return new URL(answer.headers.get('Location') ?? '', url).href;
  });
  store.dispatch(app.BaseActions.setTokens({ access_token: token }));
  store.dispatch(app.BaseActions.setProfileInfo({ uid: CHAN.username }));
  store.dispatch(app.AccountActions.setAccountInitFinished());
  tabs.push(tab);
  await openCheckout(tab);
}
function close(tab: Tab) {
  tab.isOpen = false;
  tabs = tabs.filter((one) => one !== tab);
}

function press(tab: Tab) {
  const order = tab.app.takeCheckoutSnapshot();
  const { loadCheckoutApi, loadingApi } = tab.app.AppStore.getState().cart;
  // The button is disabled while something loads.
  if (!order.cart.entries?.length || tab.isCovered || loadCheckoutApi || loadingApi) return;
  tunnel.journal.push(`press: ${contents(order.cart)}, ${order.payMode}`);
  shown.set(tab, order);
  running.push(tab);
  // The cart is changed on another phone meanwhile.
  if (chance(0.25)) setTimeout(() => void (chance(0.3) ? put() : choose()), 4000 * random());
  const nothing = () => undefined;
  const stage = {
    async finishRemark() {
      await new Promise((resolve) => setTimeout(resolve, 3000 * random()));
      return true;
    },
    async askForTerms() {
      // The terms cover the page.
      tab.isCovered = true;
      await new Promise((resolve) => setTimeout(resolve, 3000 * random()));
      tab.isCovered = false;
      return true;
    },
    showOutOfStockSheet: nothing,
    scrollToPaymentMethod: nothing,
    scrollToDelivery: nothing,
    couponVoucherLargerHandler: nothing,
    askForRecipient: nothing,
    chooseAddress: nothing,
  };
  const end = () => running.splice(running.indexOf(tab), 1);
  tab.app
    .runPlaceOrderChecks(stage)
    .catch((error) => tab.isOpen && faults.push(String(error)))
    .finally(end);
}

/** The shopper pays, or doesn't. Reports a fault if the paid order is not what the app showed. */
async function payAt(url: string, order?: CheckoutSnapshot) {
  // When two payments run at once, one may be reported as failed.
  await until(() => waiting === 0);
  const outcome = pick(['pay', 'pay', 'pay', 'never', 'refuse', 'cancel', 'timeOut']);
  const before = await paidOrders();
  const answer = await shop.commerce.request(url, { method: 'POST', body: new URLSearchParams({ outcome }) });
  const paid = (await paidOrders()).find(({ code }) => !before.some((one) => one.code === code));
  tunnel.journal.push(`bank: ${outcome}, ${paid?.code}`);
  if (paid && order && (contents(paid) !== contents(order.cart) || paid.paymentMode?.code !== order.payMode))
    faults.push(`${paid.code} has ${contents(paid)}, ${paid.paymentMode?.code}`);
  const location = answer.headers.get('Location');
  return { page: location ? new URL(location, url).href : await answer.text(), isTold: outcome !== 'never' };
}
const payIdIn = (page: string) => /payId=[\w-]+/.exec(page)?.[0] ?? '';

async function payOnPage(tab: Tab) {
  const screen = tab.screens.at(-1);
  const params = screen?.params as RouteParams['CheckoutPaymentGateway'];
  const { page, isTold } = await payAt(params.paymentGatewayModel.urlStr, shown.get(tab));
  if (!isTold || !tab.isOpen || tab.screens.at(-1) !== screen) return;
  if (payIdIn(page)) void tab.app.paymentReturn('EFT', payIdIn(page));
  else tab.app.includesValueToCheckoutThankyouPage(page, { route: { params } });
}
async function payInApp() {
  const wallet = pick(wallets);
  wallets = wallets.filter((one) => one !== wallet);
  const { page, isTold } = await payAt(wallet.url, wallet.order);
  const tab = wallet.tab.isOpen ? wallet.tab : tabs[0];
  if (!tab || chance(0.3)) return;
  const { AppStore, BaseActions, paymentReturn } = tab.app;
  AppStore.dispatch(BaseActions.appResumeFromBackground());
  if (isTold && payIdIn(page)) void paymentReturn('Octopus', payIdIn(page));
}

/** The shopper's next action, depending on the open screen. */
async function act(tab: Tab) {
  const { name, params } = tab.screens.at(-1) ?? {};
  const { leaveGateway, leavePayment } = tab.app;
  if (free.length > 1 && chance(0.06)) {
    tunnel.journal.push('reload');
    close(tab);
    await openTab();
  } else if (wallets.length && chance(0.6)) await payInApp();
  else if (name === 'CheckoutPaymentGateway') {
    if (chance(0.8)) await payOnPage(tab);
    else {
      tunnel.journal.push('turn back');
      leavePayment((params as { orderData: PlacedOrder }).orderData);
      leaveGateway();
      if (chance(0.5)) await openCheckout(tab);
    }
  } else if (name === 'MaintainPage') tab.goBack();
  else if (name === 'CheckoutSuccess' || chance(0.1)) {
    // The shopper buys something else, or has only browsed.
    if (chance(0.5)) await put();
    await openCheckout(tab);
  } else if (chance(0.15) && !tab.isCovered) {
    const mode = pick(MODES);
    tunnel.journal.push(`chosen on the page: ${mode}`);
    void tab.app.onSelect(mode);
  } else press(tab);
}

const STEPS = 8;
async function trip(seed: number) {
  random = createRandomGenerator(seed);
  for (const tab of tabs) close(tab);
  free = [...loaded];
  Object.assign(tunnel, { isCalm: chance(0.2), journal: [], inVain: [] });
  [faults, thanked, wallets, wanted, running] = [[], [], [], {}, []];
  shown.clear();
  deviceStorage.clear();
  shop = createSandbox();
  token = shop.members.issue(shop.members.members[0]).access_token;
  await ask('POST', '/carts', {});
  await put();
  await choose();
  await openTab();
  if (chance(0.3)) await openTab();
  for (let step = 0; step < STEPS; step++) {
    if (chance(0.08)) await put();
    if (chance(0.08)) await choose();
    await act(pick(tabs));
    await pass((chance(0.3) ? 12_000 : 2500) * random());
  }
  tunnel.isCalm = true;
  await pass(60_000);
}

/** Wrong or double payments, missing or false thank-you pages, and tabs that are stuck. */
async function findFaults() {
  const blocked = tabs.filter((tab) => tab.isCovered || running.includes(tab)).length;
  // The shopper opens the app once more.
  for (const tab of tabs) close(tab);
  await openTab();
  await pass(20_000);
  const orders = await paidOrders();
  const paid: Record<string, number> = {};
  for (const { product, quantity = 0 } of orders.flatMap(({ entries = [] }) => entries))
    paid[product?.code ?? ''] = (paid[product?.code ?? ''] ?? 0) + quantity;
  return {
    blocked,
    faults,
    notThanked: await unthanked(),
    thankedInVain: thanked.filter((number) => !orders.some(({ displayCode }) => displayCode === number)),
    paidTwice: Object.entries(paid).filter(([code, quantity]) => quantity > (wanted[code] ?? 0)),
  };
}
const NONE = { blocked: 0, faults: [], notThanked: [], thankedInVain: [], paidTwice: [] };

beforeAll(async () => {
  for (let count = 0; count < 5; count++) loaded.push(await loadTab());
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'setInterval', 'clearInterval', 'Date'] });
}, 60_000);
afterAll(() => void vi.useRealTimers());

// To replay a failing seed, run `SEED=17 npx vitest run paying`. `TRIPS=2000` sets the number of trips.
const { SEED, TRIPS = process.env.CI ? 300 : 25 } = process.env;
const seeds = SEED ? [Number(SEED)] : Array.from({ length: Number(TRIPS) }, (_, index) => index + 1);

it('orders what was shown, charges it once and opens the thank-you page, whatever happens on the way', async () => {
  for (const seed of seeds) {
    await trip(seed);
    expect(await findFaults(), `Seed ${seed}:\n${tunnel.journal.join('\n')}`).toEqual(NONE);
  }
}, 600_000);
