import { call, put, select, type SagaGenerator } from 'typed-redux-saga';
import { CartApi } from '@/services/cart/CartApi';
import type { CartWsDTO } from '@/services/cart/records';
import { CART_IS_GONE, getHybrisErrorCode } from '@/services/http/HybrisErrorCodes';
import type { ApiError } from '@/services/http/options';
import { DeliveryModeType } from '@/utils/cart/modes';
import { readStoredJson } from '@/utils/readStoredJson';
import type { RootState } from '../../reducers';
import { createTaskQueue } from '../../taskQueue';
import type { CartAnswer, LoadOptions } from '../linesSlice';
import { currentCartId } from '../selectors';
import CartActions from '../slice';

// Finds the shopper's carts on the server. Whether one becomes the current cart is decided in beginCartRequest.ts.

/** Whether the server no longer has the requested cart. */
export const isUnknownCart = (error: unknown) => getHybrisErrorCode(error as ApiError) === CART_IS_GONE;

/** Key under which the ID of a guest's cart is saved for the next start, as JSON. */
export const GUEST_CART = 'AnonymousGUID';

export async function readGuestCartId() {
  const guid = await readStoredJson<unknown>(GUEST_CART);
  return typeof guid === 'string' && guid ? guid : undefined;
}

interface Found {
  cart?: CartWsDTO;
  answer?: CartAnswer;
}

export function* loadGuestCart({ fromErrorPopup, cartId }: LoadOptions): SagaGenerator<Found> {
  const state = yield* select((all: RootState) => all);
  const knownCartId = (fromErrorPopup && cartId) || currentCartId(state) || state.cart.guid;
  const guid = knownCartId || (yield* call(readGuestCartId));
  if (!guid) return {};
  if (!knownCartId) yield* put(CartActions.setAnonymousGUID(guid));
  const cart = yield* call(CartApi.getAnonymousCart, 'anonymous', guid, {
    fields: 'FULL',
    curr: 'HKD',
    // If the server doesn't know a new cart either, replacing it again would be an endless loop.
    $config: { mayBeGone: fromErrorPopup },
  });
  return { cart, answer: cart };
}

/** A new express cart starts with the usual delivery method, and would return the timeslots for that. */
function* setExpressDelivery(cart: CartWsDTO): SagaGenerator<CartWsDTO> {
  const { code = '', deliveryMode } = cart;
  if (deliveryMode?.code === DeliveryModeType.HDE) return cart;
  try {
    yield* call(CartApi.setDeliveryMode, 'current', code, { deliveryModeId: DeliveryModeType.HDE });
    return yield* call(CartApi.getCart, 'current', code, { fields: 'FULL' });
  } catch {
    // The address may be outside the express area. The express shop informs the shopper when it opens.
    return cart;
  }
}

const findInOrder = createTaskQueue();

/** A member's cart of one kind, or a new one if there is none. Two simultaneous checks would each create one. */
export const ensureMemberCart = (usage: 'STANDARD' | 'EXPRESS') =>
  findInOrder(function* (): SagaGenerator<Found> {
    const answer = yield* call(CartApi.getLatestCart, 'current', { fields: 'FULL', cartUsages: usage });
    const cart = answer.carts.find(({ cartUsage }) => cartUsage === usage);
    // No order can be placed without the cart's code.
    if (cart && !cart.code) throw answer;
    if (usage === 'STANDARD') {
      if (cart) return { cart, answer };
      const opened = yield* call(CartApi.createCart, 'current');
      return { cart: opened, answer: opened };
    }
    const own = yield* setExpressDelivery(cart ?? (yield* call(CartApi.createExpressCart, 'current', usage)));
    return { cart: own, answer: own };
  });
