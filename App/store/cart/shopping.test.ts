import { call } from 'typed-redux-saga';
import { afterAll, beforeAll, expect, it, vi } from 'vitest';
import { changePickUpMode, loadTimeslots, revalidateDelivery } from '@/components/cart-list/delivery';
import { quantityEditOf } from '@/components/cart-rows/changeLine';
import { batchAddProduct } from '@/components/cart/batchAddProduct';
import { setPopupOpener } from '@/components/popup/Popup';
import {
  createStepper,
  initialStepperState,
  type Stepper,
  type StepperState,
} from '@/components/stepper/createStepper';
import { EnvConfig } from '@/config/EnvConfig';
import { FeatureFlags } from '@/config/FeatureFlags';
import {
  withEdit,
  withWishlistMoves,
  withoutWishlistMoves,
  withoutRemovals,
  withRemovals,
} from '@/pages/cart/edit/pendingEdits';
import { saveEdits } from '@/pages/cart/edit/saveEdits';
import { DeviceStore } from '@/platform/storage';
import { UserApi } from '@/services/account/UserApi';
import { OathTokenRequestParams } from '@/services/authorization/tokenRequests';
import { CartApi } from '@/services/cart/CartApi';
import type { CartEntry, CartWsDTO } from '@/services/cart/records';
import { http } from '@/services/http/ApiClient';
import { cncDeliveryMode } from '@/utils/cart/modes';
import { checkAlreadyInCart } from '@/utils/cart/products';
import { queue_batchRemove, type QuantityEdit } from '@/utils/cart/removals';
import { isTimeslotAvailable } from '@/utils/cart/timeslots';
import { flushPendingTaps } from '@/utils/lastTaps';
import { createSandbox } from '../../../sandbox/app';
import { createRandomGenerator } from '../../../sandbox/damageResponse';
import { findProduct } from '../../../sandbox/product/catalogue';
import { fakeTime } from '../../../tests/fakeTime';
import { createFlakyConnection } from '../../../tests/flakyConnection';
import { openSandbox } from '../../../tests/sandbox';
import { CHAN, logIn } from '../../../tests/session';
import { setAppStore } from '../AppStore';
import BaseActions from '../base/slice';
import { createAppStore } from '../createAppStore';
import { chooseTimeslot } from '../delivery/chosenTimeslot';
import { reducers } from '../reducers';
import { rootWorker } from '../rootWorker';
import WishListActions from '../wishlist/slice';
import { batchAddProductRequest, sendAdds } from './adding/addQueue';
import type { AddToCartParams } from './adding/addRequest';
import { addSeparately } from './adding/addSeparately';
import { endOfQueue, queueCartChange } from './changing/changes';
import type { OutcomeCallbacks } from './linesSlice';
import { GUEST_CART } from './loading/ownCart';
import { currentCartKey, isExpressNow, quantityOf, stepperSelectors } from './selectors';
import CartActions from './slice';

// There is no screen to show messages on.
vi.mock('@/components/cart/addedToast', () => ({ showAddedToast() {} }));

/**
 * Two without a relevant limit, then one each: three left, two at most, sold out, refused by every cart, in no store.
 */
const PRODUCTS = ['301000', '601100', '301100', '301200', '301300', '301500', '1401000'];
/** On most trips, the first two come with free items. */
const OFFERS = [undefined, { buy: 1, get: 1 }, { buy: 2, get: 1 }, { buy: 3, get: 2 }];

let random = () => 0;
const pick = <T>(list: readonly T[]) => list[Math.floor(random() * list.length)] as T;

/** The shopper changes one product again and again, often while an earlier change is still being sent. */
let favourite = '';
const pickProduct = () => (random() < 0.6 ? favourite : pick(PRODUCTS));

const shop = openSandbox();
const tunnel = createFlakyConnection(
  async (request) => (request.url.startsWith(EnvConfig.APP_URL) ? shop.app : shop.commerce).fetch(request),
  () => random(),
);
/** For batches of taps that go out together, the requests in them. */
const queuedRequests = new WeakMap<object, readonly Asked[]>();
// In development, the store checks every action, which would take most of the time.
vi.stubEnv('NODE_ENV', 'production');
const app = createAppStore(reducers, rootWorker, [
  () => (next) => (action) => {
    if ((action as { type: string }).type === CartActions.batchAddProductRequest().type) {
      // The queued taps are sent at their turn. An edit of the cart can hold it up even while no request is under way.
      const batches = endOfQueue.batches ?? { end: 0 };
      queuedRequests.set(batches, [...requests]);
      const markAsSent = () => queuedRequests.get(batches)?.forEach((request) => (request.isSent = true));
      app.runner.run(queueCartChange, () => call(markAsSent), batches);
    }
    return next(action);
  },
]);
vi.unstubAllEnvs();
setAppStore(app.store);
const dispatch = (action: { type: string }) => app.store.dispatch(action);
const state = () => app.store.getState();
const isMember = () => state().base.isLogin === true;

beforeAll(async () => {
  // Imported in advance: importing takes real time, for which the fake clock does not wait.
  await Promise.all([
    import('../wishlist/sagas'),
    import('../delivery/destinations'),
    import('../delivery/timeslots'),
    import('../delivery/addressBook'),
  ]);
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'setInterval', 'clearInterval', 'Date'] });
  Object.assign(http.defaults, { env: { fetch: tunnel.fetch } });
  setPopupOpener(undefined);
  vi.spyOn(FeatureFlags, 'isEnableFreebieQuantity').mockReturnValue(true);
});
afterAll(() => void vi.useRealTimers());

/** Lets everything that isn't waiting for a timer finish. */
async function finishTasks() {
  do await new Promise((resolve) => setImmediate(resolve));
  while (tunnel.busy);
}
const { until, pass, calmly } = fakeTime(tunnel, finishTasks);

/** A request, with the callbacks that were called for it. */
interface Asked {
  place: string;
  told: string[];
  isExtra?: boolean;
  /** No longer waits for further taps. */
  isSent?: boolean;
  /** Moves the product to a list. */
  isMove?: boolean;
  /** Whose cart was on the screen. */
  user: string;
}
let requests: Asked[] = [];
/** The quantities that the shopper last saw, by cart and product, unless a callback has reported otherwise since. */
let shownQuantities = new Map<string, { quantity: number; by: Asked }>();
/** Members have a second cart for express orders. */
const cartName = () => (isExpressNow(state()) ? 'express' : 'usual');
const placeOf = (code: string) => `${cartName()} ${code}`;

/**
 * How many items the shopper should pay for, by cart and product. Free items may appear between two taps, so each tap
 * counts as the difference between the quantities on the stepper before and after it.
 */
const paidQuantities = new Map<string, number>();
/** Products for which that is unknown, because a change has failed or the shop has changed the cart itself. */
const unpredictable = new Set<string>();
const expectNoQuantities = () => PRODUCTS.forEach((code) => unpredictable.add(placeOf(code)));

function recordRequest(place: string, isExtra = false) {
  const one: Asked = { place, told: [], isExtra, user: currentCartKey(state()).user };
  requests.push(one);
  const record = (outcome: string, quantity?: number) => {
    one.told.push(outcome);
    // A tap is also reported as failed if a later one has replaced it.
    const laterRequests = requests.slice(requests.indexOf(one) + 1);
    const isReplaced = laterRequests.some((later) => later.place === place && later.told[0] === 'success');
    if (outcome === 'failure' ? !isReplaced : quantity !== undefined) unpredictable.add(place);
    const last = shownQuantities.get(place);
    // Items added on top of a refused quantity result in a different total.
    if (last?.by !== one && !(last?.by.isExtra && outcome === 'failure')) return;
    // After a login, it may be the quantity in the member's cart before the guest's is merged into it.
    const isFinal = one.user === currentCartKey(state()).user;
    if (last.by === one && quantity !== undefined && isFinal) shownQuantities.set(place, { quantity, by: one });
    else if (outcome === 'failure' || quantity !== undefined) shownQuantities.delete(place);
  };
  return { one, tell: record, end: () => one.told.push('end') };
}

/**
 * Changes a product's quantity, or adds `extra` items to it, and records the quantity that the shopper sees from then on.
 */
function take(itemCode: string, extra: number, start: (told: ReturnType<typeof recordRequest>) => void) {
  const place = placeOf(itemCode);
  // Items being added to a new cart are not shown yet, nor are those of a guest's cart that is still to be merged. Items
  // being moved to a list are still shown.
  const isUnsure =
    !state().cart.answeredEntries ||
    (isMember() && Boolean(state().cart.guid)) ||
    requests.some(
      (other) =>
        other.place === place && !other.told.length && (other.isMove || !stepperSelectors(itemCode).isLoading(state())),
    );
  // Repeated taps on the product page's add button count as one until they are sent.
  const isRepeated = requests.some((other) => other.place === place && !other.isSent && !other.told.length);
  const shownBefore = quantityOf(state(), itemCode);
  // After a login, the guest's last taps are not shown until they are sent.
  const { user } = currentCartKey(state());
  if (requests.some((other) => other.place === place && other.user !== user && !other.told.length))
    unpredictable.add(place);
  const request = recordRequest(place, extra > 0);
  start(request);
  const shown = quantityOf(state(), itemCode);
  const isAddition = extra > 0 && (request.one.isSent || !isRepeated);
  const paidBefore = paidQuantities.get(place);
  const paid = (paidBefore ?? 0) + (isAddition ? extra : shown - shownBefore);
  paidQuantities.set(place, Math.max(0, paid));
  // Free items are left after the last paid one, or the product is still being moved to a list. The next tap may then
  // count from either quantity.
  if ((paid < 0 && shown) || (paidBefore === 0 && shownBefore)) unpredictable.add(place);
  if (isUnsure) unsure.add(itemCode);
  if (unsure.has(itemCode)) shownQuantities.delete(place);
  else shownQuantities.set(place, { quantity: shown, by: request.one });
}
const unsure = new Set<string>();

function requestOf(
  itemCode: string,
  quantity: number,
  comeFrom: string | undefined,
  callbacks: ReturnType<typeof recordRequest>,
) {
  const { tell: record, end } = callbacks;
  const request: AddToCartParams = {
    itemCode: `BP_${itemCode}`,
    quantity,
    comeFrom,
    // A partial add can be a success too.
    addToCartSuccess: ({ response }) =>
      record('success', response.statusCode === 'success' ? undefined : response.quantity),
    onFailure: (left) => record('failure', left),
    addToCartFailure: () => record('failure'),
    onFinish: end,
  };
  return request;
}

function add(itemCode: string, quantity: number, comeFrom?: string) {
  tunnel.journal.push(`${comeFrom ?? 'card'}: ${itemCode}, ${quantity}`);
  take(itemCode, comeFrom === 'PDP' ? quantity : 0, (callbacks) => {
    batchAddProduct({}, requestOf(itemCode, quantity, comeFrom, callbacks), { isImmediate: comeFrom === 'wishList' });
  });
}

/** Taps the product page's add button again while the first items may still be on their way. */
async function addRepeatedly() {
  const code = pickProduct();
  for (let taps = 0; taps < 3; taps++) {
    add(code, 1 + Math.floor(random() * 2), 'PDP');
    await pass(3000 * random());
  }
}

/** Changes a line separately, like callers that need the answer to continue. */
function changeLine(itemCode: string, quantity: number, comeFrom?: string) {
  const line = checkAlreadyInCart(state().cart.currentCart, itemCode);
  if (!quantity && !line) return;
  tunnel.journal.push(`${comeFrom ?? 'card'}, alone: ${itemCode}, ${quantity}`);
  const isAddition = !line || comeFrom === 'PDP';
  // Sets the quantity of a line, including any items that the shopper had not seen yet.
  if (!isAddition && (unsure.has(itemCode) || findProduct(itemCode)?.freeItems)) unpredictable.add(placeOf(itemCode));
  take(itemCode, isAddition ? quantity : 0, (callbacks) => {
    callbacks.one.isSent = true;
    const outcomes = [
      () => (callbacks.tell('success'), callbacks.end()),
      () => (callbacks.tell('failure'), callbacks.end()),
    ] as const;
    const request = requestOf(itemCode, quantity, comeFrom, callbacks);
    if (isAddition) void addSeparately({ request, context: {} });
    else if (quantity) dispatch(CartActions.setQuantity({ alreadyInCartItem: line, params: request }, ...outcomes));
    else dispatch(CartActions.deleteCartEntry(line.entryNumber ?? -1, ...outcomes));
  });
}

/** Gifts are removed together with the product that they come with. */
const isBought = ({ isGwp }: CartEntry) => !isGwp;
const lines = () => state().cart.currentCart.entries?.filter(isBought) ?? [];

function edit(quantity: number) {
  const line = pick(lines());
  const productCode = line?.product?.code;
  if (!line || !productCode) return;
  tunnel.journal.push(`cart page: ${productCode}, ${quantity}`);
  const { one, tell: record, end } = recordRequest(placeOf(productCode));
  paidQuantities.set(one.place, quantity);
  if (!unsure.has(productCode)) shownQuantities.set(one.place, { quantity, by: one });
  const data = {
    editingQuantity: [quantityEditOf(line, quantity, false)],
    cameFrom: 'cart-list',
    isShow3DotLoading: false,
    onSuccess: () => record('success'),
    onFailure: () => record('failure'),
    onFinally: end,
  };
  dispatch(quantity ? CartActions.saveCart(data) : CartActions.batchRemove(data));
}

/** Above 0, the app is covered and nothing can be tapped. */
let covered = 0;

/** Changes several lines on the edit page, some of them more than once, before all changes are saved together. */
function editTogether() {
  if (!lines().length) return;
  let edits: readonly QuantityEdit[] = [];
  for (let change = 0; change < 3; change++) {
    const line = pick(lines());
    const ticked = [{ line, isFA: false }];
    if (random() < 0.5) edits = withEdit(edits, quantityEditOf(line, 1 + Math.floor(random() * 3), false));
    else
      edits = isMember() && random() < 0.5 ? withWishlistMoves(edits, ticked, 'WL1001') : withRemovals(edits, ticked);
  }
  if (random() < 0.2) edits = withoutRemovals(edits);
  if (random() < 0.2) edits = withoutWishlistMoves(edits);
  const requests = edits.flatMap(({ productCode = '', qty, wishlistCode }) => {
    tunnel.journal.push(`edit page: ${productCode}, ${wishlistCode ?? qty}`);
    const recorded = recordRequest(placeOf(productCode));
    paidQuantities.set(recorded.one.place, wishlistCode ? 0 : qty);
    if (!unsure.has(productCode))
      shownQuantities.set(recorded.one.place, { quantity: wishlistCode ? 0 : qty, by: recorded.one });
    return { ...recorded, wishlistCode };
  });
  covered += 1;
  saveEdits(edits, {
    onMoved: (code) => requests.forEach(({ wishlistCode, tell: record }) => wishlistCode === code && record('success')),
    onSuccess: () => requests.forEach(({ wishlistCode, tell: record }) => wishlistCode ?? record('success')),
    onFinally() {
      covered -= 1;
      for (const { one, tell: record, end } of requests) {
        if (!one.told.length) record('failure');
        end();
      }
    },
  });
}

/** Selects or deselects a gift that comes with the order. */
function takeGift() {
  const choice = pick(state().cart.currentCart.gwpPrintMessages ?? []);
  if (!choice) return;
  const { product, selected } = choice.gwpMessageEntity ?? {};
  load(`${selected ? 'no ' : ''}gift ${product?.code}`, ({ onSuccess, onFailure, onFinally }) =>
    (selected ? CartActions.deselectFreeGift : CartActions.selectFreeGift)(
      choice,
      () => (onSuccess(undefined), onFinally()),
      () => (onFailure(''), onFinally()),
    ),
  );
}

/** Moves a line to one of the member's wishlists. It stays in the cart if that fails. */
function moveToWishlist() {
  const { product } = pick(lines()) ?? {};
  if (!product?.code || !isMember()) return;
  tunnel.journal.push(`to a list: ${product.code}`);
  const { one, tell: record, end } = recordRequest(placeOf(product.code));
  one.isMove = true;
  paidQuantities.set(one.place, 0);
  if (!unsure.has(product.code)) shownQuantities.set(one.place, { quantity: 0, by: one });
  dispatch(
    WishListActions.addProductsToWishlist({
      wishlistCode: 'WL1001',
      productCodeList: { productCodes: [product.code], isRemoveEntries: true },
      onSuccess: () => record('success'),
      onFailure: () => record('failure'),
      onFinally: end,
    }),
  );
}

function load(name: string, start: (told: Required<OutcomeCallbacks<unknown>>) => { type: string }) {
  tunnel.journal.push(name);
  const { tell: record, end } = recordRequest('');
  dispatch(start({ onSuccess: () => record('success'), onFailure: () => record('failure'), onFinally: end }));
}

/** Loads the cart as the cart page does, with retries until there is an answer. */
const refresh = () =>
  revalidateDelivery(() =>
    dispatch(CartActions.getLatestCart({ onSuccess: loadTimeslots, onFailure: () => void setTimeout(refresh, 2000) })),
  );

let lostOnScreen: string[] = [];
/** Changes the language while items are being added. The steppers must keep showing their quantity. */
async function changeLanguage() {
  const code = pickProduct();
  const { value, isLoading } = stepperSelectors(code);
  if (random() < 0.7) add(code, 1, 'PDP');
  await pass(1500 * random());
  const [shown, isPending] = [value(state()), isLoading(state())];
  dispatch(CartActions.resetAllState());
  if (isPending && value(state()) !== shown) lostOnScreen.push(`${code}: ${shown}, then ${value(state())}`);
  load('other language', CartActions.getLatestCart);
}

let firstDay = '';
const today = () => new Date().toLocaleDateString('en', { timeZone: 'Asia/Hong_Kong' });
const openTimes = () =>
  state().cart.timeslotList?.flatMap(({ value }) => value?.slots?.filter((slot) => isTimeslotAvailable(slot)) ?? []) ??
  [];
function chooseTime() {
  const time = pick(openTimes());
  if (!time) return loadTimeslots();
  tunnel.journal.push(`time: ${time.id}`);
  chooseTimeslot(time);
}

let hasNewDelivery = false;
const STORE = { storeId: 'LM101', pickupExpressEligible: true };
/** Another delivery method removes the products that it cannot deliver, and restores those that it can. */
function changeDeliveryMethod() {
  const { code, pickupStore } = state().cart.currentCart;
  if (!isMember() || !code) return;
  const { expressPickUp, standardPickUp, homeDelivery } = cncDeliveryMode;
  const way = pickupStore ? pick([expressPickUp, standardPickUp, homeDelivery]) : 'store';
  tunnel.journal.push(`delivery: ${way}`);
  hasNewDelivery = true;
  for (const product of PRODUCTS) unsure.add(product);
  expectNoQuantities();
  shownQuantities.clear();
  if (way === 'store') dispatch(CartActions.setPickUpStore(STORE, refresh, refresh));
  else if (way === homeDelivery) dispatch(CartActions.setDeliveryMode({ deliveryModeId: way }, refresh, refresh));
  else changePickUpMode(way, refresh);
}

interface Card {
  code: string;
  stepper: Stepper;
  shown: () => StepperState;
  isLoading: () => boolean;
  close: () => void;
}
let cards: Card[] = [];
/** Each product is on two cards: one reports each tap, the other waits until its stepper closes. */
function openCard(code: string, waits: boolean): Card {
  const { value, valueUpdateTime, isLoading } = stepperSelectors(code);
  let shown = initialStepperState({ autoExpand: waits });
  const stepper = createStepper(shown, (next) => (shown = next));
  const follow = () =>
    stepper.updateProps({
      value: value(state()),
      valueUpdateTime: valueUpdateTime(state()),
      isLoading: waits ? isLoading(state()) : undefined,
      autoExpand: waits,
      onChange: (quantity) => add(code, quantity),
    });
  follow();
  const close = app.store.subscribe(follow);
  return { code, stepper, shown: () => shown, isLoading: () => isLoading(state()), close };
}
function tap() {
  const code = pickProduct();
  const { stepper, shown, isLoading } = pick(cards.filter((card) => card.code === code));
  if (!shown().expand) return isLoading() ? undefined : stepper.press({});
  return random() < 0.7 ? stepper.add({}) : stepper.sub();
}

/** Looks at another browser tab while items may be on their way. */
async function lookAway() {
  tap();
  await pass(2000 * random());
  tap();
  tunnel.journal.push('hidden');
  vi.stubGlobal('document', { visibilityState: 'hidden' });
  flushPendingTaps();
  sendAdds();
  vi.unstubAllGlobals();
}

const signIn = () => logIn(app.store, CHAN);
async function signOut() {
  dispatch(BaseActions.logout());
  await new Promise<void>((resolve) => {
    const stop = app.store.subscribe(() => {
      if (isMember() || !state().cart.guid) return;
      stop();
      resolve();
    });
  });
}
/** The cart on screen as the server has it. */
async function cartOnServer(): Promise<CartWsDTO> {
  const { user, id } = currentCartKey(state());
  return id ? calmly(() => CartApi.getCart(user, id, { fields: 'FULL' })) : {};
}
async function quantitiesOnServer(field: 'quantity' | 'userAddedQuantity' = 'quantity') {
  const { entries = [] } = await cartOnServer();
  return Object.fromEntries(entries.filter(isBought).map((line) => [line.product?.code ?? '', line[field] ?? 0]));
}

let hasBeenMember = false;
/** What guests had in the cart, and what they had after logging in. */
let moves: [before: object, after: object][] = [];
/**
 * Logs in or out once everything tapped has been sent. A login keeps the cart's contents, a logout leaves them behind.
 */
async function signInOrOut() {
  tunnel.journal.push(isMember() ? 'sign out' : 'sign in');
  const known = requests.length;
  await calmly(() => app.runner.run(batchAddProductRequest).toPromise());
  const before = await quantitiesOnServer();
  await calmly(isMember() ? signOut : signIn);
  const after = await quantitiesOnServer();
  // A card that was tapped shortly before may send its change only now, before or after the login.
  const isNew = (code: string) => requests.slice(known).some(({ place }) => place.endsWith(` ${code}`));
  const others = (lines: object) => Object.fromEntries(Object.entries(lines).filter(([code]) => !isNew(code)));
  if (!hasBeenMember) moves.push([others(before), others(after)]);
  hasBeenMember = true;
  shownQuantities.clear();
  expectNoQuantities();
}

/** Logs a guest in while their changes are still being sent. All of them must arrive. */
async function signInAtOnce() {
  tunnel.journal.push('sign in at once');
  let isOver = false;
  signIn().then(
    () => (isOver = true),
    () => (isOver = true),
  );
  await until(() => isOver);
  if (!isMember()) await calmly(signIn);
  hasBeenMember = true;
}

const steps: readonly (() => unknown)[] = [
  ...Array<typeof tap>(14).fill(tap),
  addRepeatedly,
  addRepeatedly,
  lookAway,
  lookAway,
  lookAway,
  () => add(pickProduct(), 1 + Math.floor(random() * 2), 'wishList'),
  () => changeLine(pickProduct(), Math.floor(random() * 3)),
  () => changeLine(pickProduct(), 1 + Math.floor(random() * 2), 'PDP'),
  () => edit(0),
  () => edit(0),
  () => edit(1 + Math.floor(random() * 3)),
  moveToWishlist,
  editTogether,
  takeGift,
  changeDeliveryMethod,
  chooseTime,
  () =>
    load('adjust', ({ onSuccess, onFailure, onFinally }) =>
      CartActions.adjustMyCart(
        () => (onSuccess(undefined), onFinally()),
        () => (onFailure(''), onFinally()),
      ),
    ),
  () => dispatch(CartActions.getCartMini()),
  () => load('load', CartActions.getLatestCart),
  () => load('refresh', (callbacks) => CartActions.getCurrentCart({ comeFrom: 'cartPage', ...callbacks })),
  changeLanguage,
  changeLanguage,
  () =>
    isMember() &&
    // What was tapped before there is a cart, or before the login, goes into the first cart that loads.
    currentCartKey(state()).id &&
    !state().cart.guid &&
    load('express', ({ onSuccess, onFailure, onFinally }) =>
      CartActions.getExpressCart(
        {},
        () => (onSuccess(undefined), onFinally()),
        () => (onFailure(''), onFinally()),
      ),
    ),
];

const settled = (start: (end: () => void) => { type: string }) =>
  new Promise<void>((resolve) => void dispatch(start(() => resolve())));

/** Resets the shop and the store, for a guest or a member. */
async function enterShop() {
  Object.assign(shop, createSandbox(), { requests: [] });
  // The new sandbox does not know the previous one's cart.
  await DeviceStore.removeItem(GUEST_CART);
  for (const action of [BaseActions.setTokens(), BaseActions.setProfileInfo({}), BaseActions.setIsLogin(false)])
    dispatch(action);
  dispatch(CartActions.setUnansweredAdds([]));
  dispatch(CartActions.resetCartInfo());
  dispatch(CartActions.setValidateCartResponse({}));
  dispatch(CartActions.setAnonymousGUID());
  for (const { close } of cards) close();
  cards = PRODUCTS.flatMap((code) => [true, false].map((waits) => openCard(code, waits)));
  for (const code of PRODUCTS.slice(0, 2)) Object.assign(findProduct(code) ?? {}, { freeItems: pick(OFFERS) });
  favourite = pick(random() < 0.6 ? PRODUCTS.slice(0, 2) : PRODUCTS);
  hasBeenMember = random() < 0.4;
  if (!hasBeenMember) return;
  const login = OathTokenRequestParams.password(CHAN.username, CHAN.password);
  dispatch(BaseActions.setTokens(await calmly(() => UserApi.postGetOAuthToken(login))));
  dispatch(BaseActions.setProfileInfo({ uid: CHAN.username }));
  if (random() < 0.6) return;
  // This member already has a cart for pick-up, with a product that cannot be picked up.
  for (const product of PRODUCTS) unsure.add(product);
  expectNoQuantities();
  await calmly(() => settled((onFinally) => CartActions.getLatestCart({ onFinally })));
  const lines = ['301000', '301100', '1401000'].map((code) => ({ product: { code }, quantity: 2 }));
  await calmly(() => CartApi.addBatchProduct('current', state().cart.currentCart.code ?? '', lines));
  await calmly(() => settled((end) => CartActions.setPickUpStore(STORE, end, end)));
}

const STEPS = 6;
/** Plays one random trip, and waits until nothing is in flight. */
async function playTrip(seed: number) {
  random = createRandomGenerator(seed);
  Object.assign(tunnel, { isCalm: random() < 0.3, journal: [], inVain: [] });
  [requests, shownQuantities, moves, lostOnScreen] = [[], new Map(), [], []];
  unsure.clear();
  hasNewDelivery = false;
  paidQuantities.clear();
  unpredictable.clear();
  firstDay = today();
  await enterShop();
  for (let step = 0; step < STEPS; step++) {
    if (!hasBeenMember && random() < 0.1) await signInAtOnce();
    else if (random() < 0.02) await signInOrOut();
    else await pick(steps)();
    await until(() => !covered);
    if (random() < 0.7) await pass((random() < 0.2 ? 4000 : 700) * random());
  }
  tunnel.isCalm = true;
  await pass(60_000);
  // Before ordering, the shopper looks at the cart.
  refresh();
  await pass(10_000);
}

const giftsIn = ({ entries = [] }: CartWsDTO) =>
  JSON.stringify(entries.filter(({ isGwp }) => isGwp).map(({ product, quantity }) => [product?.code, quantity]));

/** Collects all differences between the store, the steppers and the server. */
async function findFaults() {
  const [quantities, cart] = [await quantitiesOnServer(), await cartOnServer()];
  const paid = await quantitiesOnServer('userAddedQuantity');
  const inCart = (code: string) => quantities[code] ?? 0;
  const { currentCart, updatingProduct, batchingProduct, batchingRemove, loadingApi, loadingFooter } = state().cart;
  return {
    steppers: cards.filter(({ code, shown }) => shown().value !== inCart(code)).map(({ code }) => code),
    badge: (currentCart.totalUnitCount ?? 0) - (cart.totalUnitCount ?? 0),
    // The checkout handles timeslots that expire at midnight.
    isTimeless: isMember() && firstDay === today() && !openTimes().some(({ id }) => id === state().cart.timeslotId),
    gifts: giftsIn(currentCart) !== giftsIn(cart),
    isMisdirected: currentCart.deliveryMode?.code !== cart.deliveryMode?.code,
    notAsSeen: [...shownQuantities].filter(([place, { quantity }]) => {
      const [cart, code = ''] = place.split(' ');
      return cart === cartName() && !findProduct(code)?.freeItems && inCart(code) !== quantity;
    }),
    paidWrongly: [...paidQuantities].filter(([place, quantity]) => {
      const [cart, code = ''] = place.split(' ');
      return cart === cartName() && !unpredictable.has(place) && (paid[code] ?? 0) !== quantity;
    }),
    notToldOnce: requests.filter(({ told }) => told.length !== 2 || told[1] !== 'end'),
    lostOnScreen,
    // A change of delivery may have removed the product just before.
    inVain: hasNewDelivery ? [] : tunnel.inVain,
    moves: moves.filter(([before, after]) => JSON.stringify(before) !== JSON.stringify(after)),
    marks: Object.entries({ updatingProduct, batchingProduct, batchingRemove, loadingApi, loadingFooter }).flatMap(
      ([name, isSet]) => (isSet ? [name] : []),
    ),
    removals: queue_batchRemove,
  };
}
const NONE = {
  steppers: [],
  badge: 0,
  isTimeless: false,
  gifts: false,
  isMisdirected: false,
  notAsSeen: [],
  paidWrongly: [],
  notToldOnce: [],
  lostOnScreen: [],
  inVain: [],
  moves: [],
  marks: [],
  removals: [],
};

// To replay a failing seed: SEED=17 npx vitest run shopping. TRIPS=2000 plays that many.
const { SEED, TRIPS = process.env.CI ? 2000 : 150 } = process.env;
const seeds = SEED ? [Number(SEED)] : Array.from({ length: Number(TRIPS) }, (_, index) => index + 1);

it('leaves exactly what the shopper has tapped in the cart, whatever fails on the way', async () => {
  // On a slow machine, fewer trips are played.
  const end = performance.now() + 120_000;
  for (const seed of seeds) {
    if (performance.now() > end) break;
    await playTrip(seed);
    expect(await findFaults(), `Seed ${seed}:\n${tunnel.journal.join('\n')}`).toEqual(NONE);
  }
}, 300_000);
