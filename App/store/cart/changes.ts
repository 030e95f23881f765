import { call, delay, select, spawn, type SagaGenerator } from 'typed-redux-saga';
import { CartApi } from '@/services/cart/CartApi';
import { lineChanges } from '@/services/cart/linesApi';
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

export const isSameCart = (one: CartPath, other: CartPath) => one.user === other.user && one.id === other.id;

let last: Promise<void> = Promise.resolve();

/**
 * Lets changes of the cart's lines go out one after the other. Each names lines by numbers, which the one before it can
 * have moved.
 */
export function* inOrder<Answer>(change: () => SagaGenerator<Answer>): SagaGenerator<Answer> {
  const before = last;
  const changes = lineChanges.ended;
  let end = () => {};
  last = new Promise((resolve) => (end = resolve));
  try {
    yield* call(() => before);
    return yield* change();
  } finally {
    end();
    if (lineChanges.ended !== changes && !isUpToDate()) yield* spawn(catchUp);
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
function* openCart(): SagaGenerator<CartPath> {
  if (!(yield* select(cartOnScreen)).id) yield* loadLatestCart({});
  if (!(yield* select(cartOnScreen)).id) yield* getAnonymousGUID();
  return yield* select(cartOnScreen);
}

interface FoundCart extends Required<CartPath> {
  /** Those included that wait to be removed. */
  lines: readonly CartEntry[];
}

/**
 * The cart that a change was meant for, as the server has it now. Whoever has logged in or out since has turned away from
 * it.
 */
export function* findCart(meant: CartPath): SagaGenerator<FoundCart> {
  const isSameUser = (yield* select(cartOnScreen)).user === meant.user;
  // A guest has one cart, and a member one of each kind.
  const { user, id } = meant.id && meant.user === 'current' ? meant : yield* openCart();
  if (!isSameUser || !id) throw NO_CART;
  const { cart } = yield* select((all: RootState) => all);
  if (isUpToDate() && isSameCart({ user, id }, yield* select(cartOnScreen)))
    return { user, id, lines: cart.answeredEntries ?? [] };
  const { entries = [] } = yield* call(CartApi.getCart, user, id, { fields: 'FULL' });
  return { user, id, lines: entries };
}

/** Changes the cart that is on screen now, when its turn comes. */
export function* changeCart<Answer>(change: (cart: FoundCart) => SagaGenerator<Answer>): SagaGenerator<Answer> {
  const meant = yield* select(cartOnScreen);
  return yield* inOrder(function* () {
    return yield* change(yield* findCart(meant));
  });
}
