import { cartChanges } from '@/services/cart/linesApi';
import type { CartWsDTO } from '@/services/cart/records';
import AppStore from '@/store/AppStore';
import { areSameLines } from '@/utils/cart/areSameLines';
import { flushPendingTaps } from '@/utils/lastTaps';
import { userId } from '../../base/slice';
import CartActions from '../slice';
import { rememberPlace } from './lastPlace';
import { rememberShop } from './lastShop';

const idOf = ({ code, guid }: CartWsDTO) => code ?? guid;

let departures = 0;
/**
 * Call when the shopper has left the express shop or ordered there, so that a cart requested earlier doesn't become the
 * current one.
 */
export const ignorePendingCarts = () => {
  departures += 1;
};

/** The current shopper and cart. */
export function currentShopperAndCart() {
  const state = AppStore.getState();
  return { user: userId(state), cart: idOf(state.cart.currentCart), departures };
}

let lastRequest = 0;
interface Shown {
  cart?: string;
  request: number;
  /** The number of changes that it is sure to include. */
  changes: number;
  /** When it was requested, in ms. */
  time: number;
  isWhole: boolean;
  /** The cart may have changed since the request. */
  isOutdated: boolean;
}
let shownCart: Shown = { request: 0, changes: 0, time: 0, isWhole: false, isOutdated: false };

/**
 * Call when sending a request for a cart. The returned function makes the answer the current cart, and returns whether
 * it did: not if the shopper has since switched to another cart or account, if a newer answer is shown, or if the cart
 * has been changed since the request. `isWhole` means that the answer has everything that the cart page shows.
 */
export function beginCartRequest(shopperAndCart = currentShopperAndCart(), isWhole = false) {
  const request = ++lastRequest;
  const endedBefore = cartChanges.ended;
  const time = Date.now();
  return (answer: CartWsDTO, isInit?: boolean) => {
    const now = currentShopperAndCart();
    const cart = idOf(answer);
    const hasSwitched =
      now.user !== shopperAndCart.user ||
      now.departures !== shopperAndCart.departures ||
      (now.cart !== shopperAndCart.cart && now.cart !== cart);
    if (!cart || hasSwitched || (shownCart.cart === cart && request < shownCart.request)) return false;
    const isOutdated = endedBefore < cartChanges.ended;
    // Outdated lines are better than none.
    const isKept = !isOutdated || now.cart !== cart || !AppStore.getState().cart.answeredEntries;
    if (isKept) {
      // Pending taps were meant for the previous cart, so they are sent first.
      if (now.cart !== cart) flushPendingTaps();
      shownCart = { cart, request, changes: endedBefore, time, isWhole, isOutdated };
      AppStore.dispatch(CartActions.setCurrentCart(answer, isInit));
      rememberPlace(answer);
      rememberShop(answer);
      if (AppStore.getState().cart.isOutdated && !isOutdated) AppStore.dispatch(CartActions.setIsOutdated(false));
    }
    if (isOutdated) AppStore.dispatch(CartActions.catchUp());
    return isKept;
  };
}

/** Whether the cart in the store includes every change, as far as this app knows. */
export function isCartUpToDate() {
  const { currentCart, answeredEntries } = AppStore.getState().cart;
  const { cart, changes, isOutdated } = shownCart;
  return Boolean(answeredEntries) && !isOutdated && cart === idOf(currentCart) && changes === cartChanges.ended;
}

/** Whether the cart in the store was requested after this many changes had ended. */
export const includesChanges = (count: number) => shownCart.changes >= count;

/** Whether the steppers may lack earlier changes, because no cart that includes them has loaded yet. */
export const hasOutdatedLines = () => shownCart.isOutdated;
/** Call when another phone of the member may have changed the cart. Until it has loaded again, taps add to it. */
export function markLinesOutdated() {
  shownCart = { ...shownCart, isOutdated: true };
}
/** Call after adding products whose quantities only the server knows, in case the new cart could not be loaded. */
export function checkForMissingLines() {
  if (!isCartUpToDate()) markLinesOutdated();
}

/** How long (ms) we assume that no other phone of the member has changed the cart. */
const TRUSTED = 5000;
/** Whether the cart's line numbers are reliable enough for a change. A wrong one would change another product. */
export const isCartFresh = () => isCartUpToDate() && Math.abs(Date.now() - shownCart.time) < TRUSTED;

/** Whether the cart page can show the cart's totals without loading it again. */
export function hasCurrentTotals() {
  const { currentCart, answeredEntries } = AppStore.getState().cart;
  // The totals still include lines with a pending removal.
  return shownCart.isWhole && isCartUpToDate() && areSameLines(currentCart.entries, answeredEntries);
}
