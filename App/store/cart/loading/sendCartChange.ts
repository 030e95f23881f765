import { call, type SagaGenerator } from 'typed-redux-saga';
import type { CartWsDTO } from '@/services/cart/records';
import { isRefusal } from '@/services/http/HybrisErrorCodes';
import { getCartId } from '@/utils/cart/ids';
import { toUserFacingError } from '../../outcomes';
import type { CartKey } from '../selectors';
import { getCart } from './loading';

/**
 * Sends a change to the cart. If the answer is lost, the change may have been made, so the cart is checked before it
 * counts as failed. Returns the answer, or the cart that shows the change.
 */
export function* sendCartChange<Answer>(
  { user, id }: CartKey,
  send: () => Promise<Answer>,
  isDone: (cart: CartWsDTO) => boolean,
): SagaGenerator<Answer | CartWsDTO> {
  try {
    return yield* call(send);
  } catch (error) {
    const cart = isRefusal(toUserFacingError(error)) ? undefined : yield* getCart();
    // The shopper may have switched to another cart, which proves nothing about this one.
    if (!cart || getCartId(cart, user) !== id || !isDone(cart)) throw error;
    return cart;
  }
}
