import { call, put, select, type SagaGenerator } from 'typed-redux-saga';
import { CartApi } from '@/services/cart/CartApi';
import type { CartWsDTO } from '@/services/cart/records';
import { CART_IS_GONE, getHybrisErrorCode } from '@/services/http/HybrisErrorCodes';
import type { ApiError } from '@/services/http/options';
import { DeliveryModeType } from '@/utils/cart/modes';
import { readSaved } from '@/utils/readSaved';
import type { RootState } from '../../reducers';
import type { CartAnswer, LoadOptions } from '../linesSlice';
import { currentCartId } from '../selectors';
import CartActions from '../slice';
import { oneByOne } from './turns';

// Which cart a shopper has, as the shop tells it. Whether it becomes the current one is decided in expectCart.ts.

/** The shop no longer has the cart that was asked for. */
export const isUnknownCart = (error: unknown) => getHybrisErrorCode(error as ApiError) === CART_IS_GONE;

/** The guest's cart is kept under this name, as JSON, and found again at the next start. */
export const GUEST_CART = 'AnonymousGUID';

export async function savedGuestCart() {
  const guid = await readSaved<unknown>(GUEST_CART);
  return typeof guid === 'string' && guid ? guid : undefined;
}

interface Found {
  cart?: CartWsDTO;
  answer?: CartAnswer;
}

export function* guestCart({ fromErrorPopup, cartId }: LoadOptions): SagaGenerator<Found> {
  const state = yield* select((all: RootState) => all);
  const known = (fromErrorPopup && cartId) || currentCartId(state) || state.cart.guid;
  const guid = known || (yield* call(savedGuestCart));
  if (!guid) return {};
  if (!known) yield* put(CartActions.setAnonymousGUID(guid));
  const cart = yield* call(CartApi.getAnonymousCart, 'anonymous', guid, { fields: 'FULL', curr: 'HKD' });
  return { cart, answer: cart };
}

/** A new express cart is at first delivered like a usual one, and would tell the times of that. */
function* deliveredByExpress(cart: CartWsDTO): SagaGenerator<CartWsDTO> {
  const { code = '', deliveryMode } = cart;
  if (deliveryMode?.code === DeliveryModeType.HDE) return cart;
  try {
    yield* call(CartApi.setDeliveryMode, 'current', code, { deliveryModeId: DeliveryModeType.HDE });
    return yield* call(CartApi.getCart, 'current', code, { fields: 'FULL' });
  } catch {
    // Its address may be out of reach. The express shop says so when it is opened.
    return cart;
  }
}

const findInOrder = oneByOne();

/** A member's cart of one kind, or a new one if there is none. Two simultaneous checks would each create one. */
export const memberCart = (usage: 'STANDARD' | 'EXPRESS') =>
  findInOrder(function* (): SagaGenerator<Found> {
    const answer = yield* call(CartApi.getLatestCart, 'current', { fields: 'FULL', cartUsages: usage });
    // An answer without a list does not mean that there are no carts.
    if (!answer.carts) throw answer;
    const cart = answer.carts.find(({ cartUsage }) => cartUsage === usage);
    // A cart without a number is of no use.
    if (cart && !cart.code) throw answer;
    if (usage === 'STANDARD') {
      if (cart) return { cart, answer };
      const opened = yield* call(CartApi.createCart, 'current');
      return { cart: opened, answer: opened };
    }
    const own = yield* deliveredByExpress(cart ?? (yield* call(CartApi.createExpressCart, 'current', usage)));
    return { cart: own, answer: own };
  });
