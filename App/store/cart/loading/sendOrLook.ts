import { call, type SagaGenerator } from 'typed-redux-saga';
import type { CartWsDTO } from '@/services/cart/records';
import { isRefusal } from '@/services/http/HybrisErrorCodes';
import { getCartId } from '@/utils/cart/ids';
import { toUserFacingError } from '../../outcomes';
import type { CartPath } from '../selectors';
import { getCart } from './loading';

/**
 * Sends a change of the cart. The answer can get lost after the work was done, so the cart is looked at before anybody is
 * told that it failed. Gives the answer, or the cart that shows the change.
 */
export function* sendOrLook<Answer>(
  { user, id }: CartPath,
  send: () => Promise<Answer>,
  isDone: (cart: CartWsDTO) => boolean,
): SagaGenerator<Answer | CartWsDTO> {
  try {
    return yield* call(send);
  } catch (error) {
    const cart = isRefusal(toUserFacingError(error)) ? undefined : yield* getCart();
    // The shopper can have turned to another cart, which says nothing of this one.
    if (!cart || getCartId(cart, user) !== id || !isDone(cart)) throw error;
    return cart;
  }
}
