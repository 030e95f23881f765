import { call, delay, select, spawn, type SagaGenerator } from 'typed-redux-saga';
import { CartApi } from '@/services/cart/CartApi';
import type { CartEntry } from '@/services/cart/records';
import type { ApiError } from '@/services/http/options';
import { getCartId } from '@/utils/cart/ids';
import { userId } from '../base/slice';
import type { RootState } from '../reducers';
import { isUpToDate } from './expectCart';
import { getAnonymousGUID, loadLatestCart, refreshCart } from './loading';
import { currentCartId } from './selectors';

const NO_CART: ApiError = { message: '' };

/** A cart as requests name it. */
export interface CartPath {
  user: string;
  /** Absent while the shopper has none. */
  id?: string;
}

/** The cart on screen. Until a login has brought the member's own, that is still the guest's. */
export function cartOnScreen(state: RootState): CartPath {
  const { currentCart, guid } = state.cart;
  const user = guid && currentCart.guid === guid ? 'anonymous' : userId(state);
  return { user, id: getCartId(currentCart, user) };
}

let last: Promise<void> = Promise.resolve();

/**
 * Lets changes of the cart's lines go out one after the other. Each names lines by numbers, which the one before it can
 * have moved.
 */
export function* inOrder<Answer>(change: () => SagaGenerator<Answer>): SagaGenerator<Answer> {
  const before = last;
  let end = () => {};
  last = new Promise((resolve) => (end = resolve));
  try {
    yield* call(() => before);
    return yield* change();
  } finally {
    end();
    if (!isUpToDate()) yield* spawn(catchUp);
  }
}

const PATIENCE = 300_000;
let isCatchingUp = false;

/** What became of a change shows as soon as the server can be reached again, without a tap. */
function* catchUp() {
  if (isCatchingUp) return;
  isCatchingUp = true;
  for (let pause = 2000; pause < PATIENCE && !isUpToDate(); pause *= 2) {
    yield* delay(pause);
    if (!isUpToDate() && (yield* select(currentCartId))) yield* refreshCart();
  }
  isCatchingUp = false;
}

/** Gives a shopper without a cart one. */
export function* openCart(): SagaGenerator<Required<CartPath>> {
  if (!(yield* select(cartOnScreen)).id) yield* loadLatestCart({});
  if (!(yield* select(cartOnScreen)).id) yield* getAnonymousGUID();
  const { user, id } = yield* select(cartOnScreen);
  if (!id) throw NO_CART;
  return { user, id };
}

/** All lines of a cart as the server has them now, those included that wait to be removed. */
export function* linesOf({ user, id = '' }: CartPath): SagaGenerator<readonly CartEntry[]> {
  const state = yield* select((all: RootState) => all);
  if (cartOnScreen(state).id === id && isUpToDate()) return state.cart.answeredEntries ?? [];
  const { entries } = yield* call(CartApi.getCart, user, id, { fields: 'FULL' });
  return entries ?? [];
}
