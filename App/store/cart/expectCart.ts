import { lineChanges } from '@/services/cart/linesApi';
import type { CartWsDTO } from '@/services/cart/records';
import AppStore from '@/store/AppStore';
import { userId } from '../base/slice';
import CartActions from './slice';

const idOf = ({ code, guid }: CartWsDTO) => code ?? guid;
/** Who is shopping, and in which cart. */
export function standing() {
  const state = AppStore.getState();
  return { user: userId(state), cart: idOf(state.cart.currentCart) };
}

let asked = 0;
interface Shown {
  cart?: string;
  request: number;
  /** The changes of lines that it surely has. */
  changes: number;
}
let shown: Shown = { request: 0, changes: 0 };

/**
 * To be called when a request for a cart is sent. What it gives makes the answer the current cart, and tells whether it
 * did: not when the shopper has turned to another cart or account since `before`, nor when a newer answer is shown.
 */
export function expectCart(before = standing()) {
  const request = ++asked;
  const changes = lineChanges.ended;
  return (answer: CartWsDTO, isInit?: boolean) => {
    const now = standing();
    const cart = idOf(answer);
    const hasTurned = now.user !== before.user || (now.cart !== before.cart && now.cart !== cart);
    if (!cart || hasTurned || (shown.cart === cart && request < shown.request)) return false;
    shown = { cart, request, changes };
    AppStore.dispatch(CartActions.setCurrentCart(answer, isInit));
    return true;
  };
}

/** Whether the lines in the store are those that the server has, as far as this app has changed them. */
export function isUpToDate() {
  const { currentCart, answeredEntries } = AppStore.getState().cart;
  return Boolean(answeredEntries) && shown.cart === idOf(currentCart) && shown.changes === lineChanges.ended;
}
