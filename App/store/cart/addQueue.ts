import { call, delay, put, select } from 'typed-redux-saga';
import { showAddBatchProductStatusErrorToast, tellFailedAdds } from '@/services/cart/addToasts';
import { CartApi } from '@/services/cart/CartApi';
import type { OrderEntry } from '@/services/cart/linesApi';
import type { CartEntry, CartModification } from '@/services/cart/records';
import type { ApiError } from '@/services/http/options';
import AppStore from '@/store/AppStore';
import { withoutPrefix } from '@/utils/cart/ids';
import { checkAlreadyInCart } from '@/utils/cart/products';
import type { RootState } from '../reducers';
import { reportChangedLine, reportNewLine } from './addReports';
import type { AddContext, AddToCartParams } from './addRequest';
import { type CartPath, cartOnScreen, findCart, inOrder, isSameCart } from './changes';
import { refreshCart } from './loading';
import { tell } from './outcomes';
import { quantityOf } from './selectors';
import CartActions from './slice';

interface Asked {
  request: AddToCartParams;
  context: AddContext;
  /** Says that the product is in the cart now, or out of it. */
  confirm: () => void;
}
interface Wish extends Asked {
  code: string;
  cart: CartPath;
  /** Pieces that the line is to have, or with `isExtra` that come on top of those in it. */
  quantity: number;
  isExtra: boolean;
  /** Pieces that the cart would hold without this wish. */
  base: number;
  /** An earlier wish for the same product, which this one has made pointless. */
  replaced?: Wish;
}

/** What the shopper has chosen since the last request. */
let waiting: readonly Wish[] = [];
let timer: ReturnType<typeof setTimeout> | undefined;

const cartsOf = (wishes: readonly Wish[]) =>
  wishes.map(({ cart }) => cart).filter((cart, index, all) => all.findIndex((one) => isSameCart(one, cart)) === index);
const isRedemption = ({ uxcamEventLabel = '' }: AddToCartParams) =>
  ['redemption_cart', 'redemption_cart_bottom_sheet'].includes(uxcamEventLabel);
const isPdp = ({ comeFrom }: AddToCartParams) => comeFrom === 'PDP';

/** Taps that follow each other within this time (ms) are sent together. */
function quietTime() {
  const time = Number(AppStore.getState().base.buConfig?.PLP?.ADD_TO_CART_DEBOUNCE_TIME) || 2000;
  return Math.max(1000, time / 2);
}

/** Remembers what the shopper wants of a product, and sends it once no other tap follows. */
export function queueAdd(asked: Asked, isImmediate = false) {
  const { itemCode, quantity } = asked.request;
  if (!itemCode || !(quantity >= 0)) return;
  const state = AppStore.getState();
  const code = withoutPrefix(itemCode);
  const cart = cartOnScreen(state);
  const replaced = waiting.find((wish) => wish.code === code && isSameCart(wish.cart, cart));

  const isExtra = isPdp(asked.request) || isRedemption(asked.request);
  // Twice the same button in a row is one wish; pieces on top of a chosen quantity make a new quantity.
  const base = isExtra && replaced?.isExtra ? replaced.base : quantityOf(state, code);
  const isSum = isExtra && replaced && !replaced.isExtra;
  const wish = { ...asked, code, cart, base, replaced };
  const total = isExtra ? base + quantity : quantity;
  waiting = [
    ...waiting.filter((other) => other !== replaced),
    isSum ? { ...wish, quantity: total, isExtra: false } : { ...wish, quantity, isExtra },
  ];

  AppStore.dispatch(CartActions.wantQuantity(code, total));
  clearTimeout(timer);
  const send = () => AppStore.dispatch(CartActions.batchAddProductRequest());
  timer = setTimeout(send, isImmediate ? 0 : quietTime());
}

const fail = ({ request, replaced }: Wish) => {
  tell(request.addToCartFailure, request.onFinish);
  if (replaced) fail(replaced);
};
const refuse = ({ request, replaced }: Wish, quantity: number) => {
  tell(() => request.onFailure?.(quantity), request.onFinish);
  if (replaced) refuse(replaced, quantity);
};

/** Gives up what waits for these products: the shopper has changed them in the cart itself since. */
export function* forgetAdds(codes: readonly (string | undefined)[]) {
  const state = yield* select((all: RootState) => all);
  const cart = cartOnScreen(state);
  const forgotten = waiting.filter((wish) => codes.includes(wish.code) && isSameCart(wish.cart, cart));
  if (!forgotten.length) return;
  waiting = waiting.filter((wish) => !forgotten.includes(wish));
  for (const wish of forgotten) refuse(wish, state.cart.itemCodeToQuantityMap[wish.code] ?? 0);
  yield* put(CartActions.settleQuantities(forgotten.map(({ code }) => code)));
}

/** On its own page a product comes whole or is refused; elsewhere a part of it counts. */
const wasAdded = ({ request }: Wish, { statusCode, totalItems, quantityAdded }: CartModification) =>
  statusCode === 'success' ||
  typeof totalItems === 'number' ||
  (statusCode === 'maxOrderQuantityExceeded' && Boolean(quantityAdded) && !isPdp(request));

/** Ends a wish with what the server has made of it. */
function settle(wish: Wish, response: CartModification = {}, before?: CartEntry) {
  const { request, context, confirm, replaced } = wish;
  const { statusCode = '', entry, quantity = before?.quantity ?? 0 } = response;
  if (wasAdded(wish, response)) {
    const follow = request.isAdditionalCart ? undefined : context.addToCartSuccess;
    tell(
      () => request.addToCartSuccess?.({ response }),
      () => follow?.({ response }),
      request.onFinish,
    );
    if (replaced) refuse(replaced, quantity);
    if (!request.hideMsg) confirm();
    return;
  }
  const isLow = statusCode === 'lowStock';
  refuse(wish, isLow ? (entry?.purchasedQuantity ?? quantity) : quantity);
  if (isLow) confirm();
  else if (statusCode === 'fail') showAddBatchProductStatusErrorToast('fail');
  else if (['noStock', 'maxOrderQuantityExceeded'].includes(statusCode))
    showAddBatchProductStatusErrorToast('maxOrderQuantityExceeded');
}

/** A wish with the line that it is about, and what the server has to be asked for it. */
interface Plan {
  wish: Wish;
  line?: CartEntry;
  isNew: boolean;
  entry: OrderEntry;
}

const lineOf = ({ code }: Wish, entries: readonly CartEntry[]) => checkAlreadyInCart({ entries }, code);

/** Gives nothing when the cart already is as the shopper wants it. */
function planFor(wish: Wish, lines: readonly CartEntry[]): Plan | undefined {
  const { code, quantity, isExtra, request } = wish;
  const line = lineOf(wish, lines);
  const product = { code };
  if (!line || isExtra) {
    const comeFrom = line && isRedemption(request) ? request.uxcamEventLabel : request.comeFrom;
    return quantity ? { wish, line, isNew: true, entry: { product, quantity, comeFrom } } : undefined;
  }
  if (line.quantity === quantity) return undefined;
  // Given pieces count in what the shopper sees, and are the last to go.
  const donationQuantity = Math.min(line.donationQuantity ?? 0, quantity);
  const { entryNumber } = line;
  const entry = { entryNumber, donationQuantity, product, quantity: quantity - donationQuantity };
  return { wish, line, isNew: false, entry: { ...entry, comeFrom: request.comeFrom } };
}

function* sendPlans(plans: readonly Plan[], { user, id }: Required<CartPath>, isOnScreen: () => boolean) {
  const [first] = plans;
  if (!first) return;
  const send = first.isNew ? CartApi.addBatchProduct : CartApi.updateBatchProduct;
  try {
    const entries = plans.map(({ entry }) => entry);
    const { data } = yield* call(send, user, id, entries);
    if (isOnScreen()) yield* put(CartActions.addToCartSuccess({ response: { data } }));
    for (const { wish, line } of plans) {
      const response = data.cartModifications?.find(({ entry }) => entry?.product?.code === wish.code);
      if (response && first.isNew) reportNewLine(wish, response, line);
      else if (response && wasAdded(wish, response)) reportChangedLine(wish, line);
      settle(wish, response, line);
    }
  } catch (error) {
    tellFailedAdds(error as ApiError);
    for (const { wish } of plans) fail(wish);
  }
}

function* sendWishes(cart: CartPath, wishes: readonly Wish[]) {
  let path = cart;
  const isOnScreen = () => isSameCart(path, cartOnScreen(AppStore.getState()));
  try {
    const { lines, ...found } = yield* findCart(cart);
    path = found;
    const plans = wishes.flatMap((wish) => planFor(wish, lines) ?? []);
    for (const wish of wishes)
      if (!plans.some((plan) => plan.wish === wish)) refuse(wish, lineOf(wish, lines)?.quantity ?? 0);
    yield* put(CartActions.setBatchingProduct(true));
    yield* sendPlans(
      plans.filter(({ isNew }) => isNew),
      found,
      isOnScreen,
    );
    yield* sendPlans(
      plans.filter(({ isNew }) => !isNew),
      found,
      isOnScreen,
    );
    if (isOnScreen()) yield* refreshCart();
  } catch (error) {
    tellFailedAdds(error as ApiError);
    for (const wish of wishes) fail(wish);
  } finally {
    yield* put(CartActions.setBatchingProduct(false));
    const isWanted = (code: string) => waiting.some((wish) => wish.code === code && isSameCart(wish.cart, path));
    const codes = wishes.map(({ code }) => code).filter((code) => !isWanted(code));
    yield* put(CartActions.settleQuantities(isOnScreen() ? codes : []));
  }
}

const isBatching = ({ cart }: RootState) => cart.batchingProduct;
function* sendWaiting() {
  // Some lists add their products by themselves.
  while (yield* select(isBatching)) yield* delay(200);
  const wishes = waiting;
  waiting = [];
  for (const cart of cartsOf(wishes))
    yield* sendWishes(
      cart,
      wishes.filter((wish) => isSameCart(wish.cart, cart)),
    );
}

/** Sends what the shopper has chosen since the last time, and ends when all of it is answered. */
export function* batchAddProductRequest() {
  do yield* inOrder(sendWaiting);
  while (waiting.length);
}
