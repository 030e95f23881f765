import { createSelector } from '@reduxjs/toolkit';
import type { CartEntry, CartWsDTO } from '@/services/cart/records';
import { getCartId } from '@/utils/cart/ids';
import { checkAlreadyInCart } from '@/utils/cart/products';
import type { PendingAdd } from './adding/endAdd';
import type { requests } from './linesSlice';
import type { CartKey } from './selectors';
import type { CartState } from './slice';

type Action<Name extends keyof typeof requests> = ReturnType<(typeof requests)[Name]>;

/** A change that the shopper has made, but that the cart in the store does not include yet. */
export interface PendingChange {
  /** Later changes have higher IDs. */
  id: number;
  cart: CartKey;
  /** Without "BP_". Absent if only the server knows the products. */
  code?: string;
  /** The new quantity. */
  to?: number;
  /** How many of these items are free. */
  free?: number;
  /** The new donated quantity, if it changes. */
  donated?: number;
}

/** The taps on a product that have not been sent yet. */
export interface QueuedChange extends Omit<PendingChange, 'to' | 'free'> {
  code: string;
  /** How many items the taps add or remove. */
  by: number;
  /**
   * What the shopper saw before the first tap: the quantity, and how many of these items were free. Absent if the taps
   * apply to whatever the cart holds.
   */
  from?: { quantity: number; free: number };
  /** The taps have removed the product, even if later ones have added it again. */
  wasRemoved?: boolean;
  /** How many items the product page's add button has just added. Another tap on it replaces them. */
  repeatable: number;
  /** The last tap. A function, because development builds freeze the objects in the store. */
  tap: () => PendingAdd;
}

/** Whether a change has not been sent yet, so that further taps can update it. */
export const isQueued = (change: PendingChange | QueuedChange): change is QueuedChange => 'tap' in change;

/** The quantity of a product after a change, if it was `quantity` before. */
export function applyChange(quantity: number, change: PendingChange | QueuedChange) {
  if (!isQueued(change)) return change.to ?? quantity;
  return Math.max(0, (change.from?.quantity ?? quantity) + change.by);
}

type Quantities = Pick<CartState, 'pendingChanges' | 'itemCodeToQuantityMap' | 'currentCart'>;

/**
 * The quantities that result from the pending changes to the cart on screen, by product. Computed once for all steppers:
 * each of them calls this after every action.
 */
export const wantedQuantities = createSelector(
  [
    ({ pendingChanges }: Quantities) => pendingChanges,
    ({ itemCodeToQuantityMap }: Quantities) => itemCodeToQuantityMap,
    ({ currentCart }: Quantities) => currentCart,
  ],
  (pendingChanges, itemCodeToQuantityMap, currentCart) => {
    const wanted: Record<string, number> = {};
    for (const one of pendingChanges) {
      const { code, cart } = one;
      if (code && (!cart.id || cart.id === currentCart.code || cart.id === currentCart.guid))
        wanted[code] = applyChange(wanted[code] ?? itemCodeToQuantityMap[code] ?? 0, one);
    }
    return wanted;
  },
);

/** The quantity shown on a product's steppers. */
export const shownQuantity = (cart: Quantities, code: string) =>
  wantedQuantities(cart)[code] ?? cart.itemCodeToQuantityMap[code] ?? 0;

/** How many of the items shown on a product's steppers are free. */
export function shownFreeItems({ pendingChanges, answeredEntries }: CartState, code: string) {
  const last = pendingChanges.findLast((one) => one.code === code);
  const free = last && (isQueued(last) ? last.from?.free : last.free);
  return free ?? checkAlreadyInCart({ entries: answeredEntries }, code)?.autoAddedQuantity ?? 0;
}

/** How many of the items shown on a product's steppers are donated. They are removed last. */
export function shownDonation(cart: Quantities, code: string) {
  const last = cart.pendingChanges.findLast((one) => one.code === code && one.donated !== undefined);
  const donated = last?.donated ?? checkAlreadyInCart(cart.currentCart, code)?.donationQuantity ?? 0;
  return Math.min(donated, shownQuantity(cart, code));
}

/** Whether any quantity has not reached the cart yet. It may still be waiting for further taps. */
export const isUpdating = (cart: Quantities) => Object.keys(wantedQuantities(cart)).length > 0;

/** Each change gets a later time than the one before it, even within a millisecond, so that no stepper misses it. */
const timesOf = ({ addedItemTimeMap }: CartState, codes: readonly string[], time: number) => ({
  ...addedItemTimeMap,
  ...Object.fromEntries(codes.map((code) => [code, Math.max(time, (addedItemTimeMap[code] ?? 0) + 1)])),
});

/** New quantities for the steppers of some products. Those without a quantity are not in the cart. */
export const withQuantities = (
  state: CartState,
  quantities: Readonly<Record<string, number | null | undefined>>,
  time: number,
) => ({
  itemCodeToQuantityMap: { ...state.itemCodeToQuantityMap, ...quantities },
  addedItemTimeMap: timesOf(state, Object.keys(quantities), time),
});

/** Makes steppers read the store again if their quantity has changed since `before`, even those that were just used. */
export function withStepperUpdates(
  before: CartState,
  after: CartState,
  time: number,
  doubtful: readonly string[] = [],
): CartState {
  const [old, now] = [before, after].map((state) => ({ ...state.itemCodeToQuantityMap, ...wantedQuantities(state) }));
  const changed = Object.keys({ ...old, ...now }).filter((code) => (old?.[code] ?? 0) !== (now?.[code] ?? 0));
  const news = [...changed, ...doubtful];
  return news.length ? { ...after, addedItemTimeMap: timesOf(before, news, time) } : after;
}

function withPendingChanges(state: CartState, pendingChanges: CartState['pendingChanges'], time: number) {
  const next = { ...state, pendingChanges };
  const updatingProduct = isUpdating(next);
  const addingToCard = updatingProduct && state.addingToCard;
  return withStepperUpdates(state, { ...next, updatingProduct, addingToCard }, time);
}
const without = ({ pendingChanges }: CartState, ids: readonly number[]) =>
  pendingChanges.filter(({ id }) => !ids.includes(id));

export function changeQuantities(state: CartState, { changes, time }: Action<'changeQuantities'>) {
  const others = without(
    state,
    changes.map(({ id }) => id),
  );
  return withPendingChanges(
    state,
    [...others, ...changes].toSorted((a, b) => a.id - b.id),
    time,
  );
}
export const settleQuantities = (state: CartState, { ids, time }: Action<'settleQuantities'>) =>
  withPendingChanges(state, without(state, ids), time);

/** Changes made before there was a cart belong to the first one. */
export const withCart = (changes: CartState['pendingChanges'], cart: CartWsDTO) =>
  changes.map((one) => ({ ...one, cart: { ...one.cart, id: one.cart.id ?? getCartId(cart, one.cart.user) } }));

/** Quantities by product, without the gifts that come with the order, which the shopper cannot change. */
export const quantitiesIn = (entries: readonly CartEntry[]) =>
  Object.fromEntries(
    entries.flatMap(({ product, quantity, isGwp }) => (product?.code && !isGwp ? [[product.code, quantity]] : [])),
  );
