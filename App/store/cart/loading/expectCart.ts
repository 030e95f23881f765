import { cartChanges } from '@/services/cart/linesApi';
import type { CartWsDTO } from '@/services/cart/records';
import AppStore from '@/store/AppStore';
import { sameLines } from '@/utils/cart/sameLines';
import { finishTaps } from '@/utils/lastTaps';
import { userId } from '../../base/slice';
import CartActions from '../slice';
import { rememberPlace } from './lastPlace';
import { rememberShop } from './lastShop';

const idOf = ({ code, guid }: CartWsDTO) => code ?? guid;

let departures = 0;
/** To be called when the shopper has left the express shop: a cart that was asked for before does not bring them back. */
export const depart = () => void (departures += 1);

/** The current shopper and cart. */
export function standing() {
  const state = AppStore.getState();
  return { user: userId(state), cart: idOf(state.cart.currentCart), departures };
}

let asked = 0;
interface Shown {
  cart?: string;
  request: number;
  /** The changes that it surely has. */
  changes: number;
  /** When it was requested, in ms. */
  time: number;
  isWhole: boolean;
}
let shown: Shown = { request: 0, changes: 0, time: 0, isWhole: false };

/**
 * To be called when a request for a cart is sent. The returned function makes the answer the current cart, and tells
 * whether it did: not when the shopper has turned to another cart or account since `before`, nor when a newer answer is
 * shown, nor when the cart has been changed since it was asked for. An answer is whole when it is all that the cart
 * page shows.
 */
export function expectCart(before = standing(), isWhole = false) {
  const request = ++asked;
  const changes = cartChanges.ended;
  const time = Date.now();
  return (answer: CartWsDTO, isInit?: boolean) => {
    const now = standing();
    const cart = idOf(answer);
    const hasTurned =
      now.user !== before.user ||
      now.departures !== before.departures ||
      (now.cart !== before.cart && now.cart !== cart);
    if (!cart || hasTurned || (shown.cart === cart && request < shown.request)) return false;
    const isOutdated = changes < cartChanges.ended;
    // Old lines are better than none.
    const isKept = !isOutdated || now.cart !== cart || !AppStore.getState().cart.answeredEntries;
    if (isKept) {
      // Taps of a moment ago were meant for the old cart.
      if (now.cart !== cart) finishTaps();
      shown = { cart, request, changes, time, isWhole };
      AppStore.dispatch(CartActions.setCurrentCart(answer, isInit));
      rememberPlace(answer);
      rememberShop(answer);
      if (AppStore.getState().cart.isOutdated && !isOutdated) AppStore.dispatch(CartActions.setIsOutdated(false));
    }
    if (isOutdated) AppStore.dispatch(CartActions.catchUp());
    return isKept;
  };
}

/** Whether the cart in the store is as the server has it, as far as this app has changed it. */
export function isUpToDate() {
  const { currentCart, answeredEntries } = AppStore.getState().cart;
  return Boolean(answeredEntries) && shown.cart === idOf(currentCart) && shown.changes === cartChanges.ended;
}

/** For how long, in ms, we assume that no other phone of the member has changed the cart. */
const TRUSTED = 5000;
/** Whether the cart's line numbers are reliable enough for a change. A wrong one would change another product. */
export const isFresh = () => isUpToDate() && Math.abs(Date.now() - shown.time) < TRUSTED;

/** Whether the cart page need not load the cart again for its sums. */
export function isWhole() {
  const { currentCart, answeredEntries } = AppStore.getState().cart;
  // Lines that wait to be removed still count in the sums.
  return shown.isWhole && isUpToDate() && sameLines(currentCart.entries, answeredEntries);
}
