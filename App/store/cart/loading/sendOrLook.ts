import { call, type SagaGenerator } from 'typed-redux-saga';
import type { CartWsDTO } from '@/services/cart/records';
import { isRefusal } from '@/services/http/HybrisErrorCodes';
import { tellable } from '../../outcomes';
import { getCart } from './loading';

/**
 * Sends a change of the cart. The answer can get lost after the work was done, so the cart is looked at before anybody is
 * told that it failed. Gives the answer, or the cart that shows the change.
 */
export function* sendOrLook<Answer>(
  send: () => Promise<Answer>,
  isDone: (cart: CartWsDTO) => boolean,
): SagaGenerator<Answer | CartWsDTO> {
  try {
    return yield* call(send);
  } catch (error) {
    const cart = isRefusal(tellable(error)) ? undefined : yield* getCart();
    if (!cart || !isDone(cart)) throw error;
    return cart;
  }
}
