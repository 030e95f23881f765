import { put, select, type SagaGenerator } from 'typed-redux-saga';
import { stripBpPrefix } from '@/utils/cart/ids';
import type { RootState } from '../../reducers';
import { type CartWithLines, findCart, nextChangeId, queueCartChange, targetCartOf } from '../changing/changes';
import { checkForMissingLines } from '../loading/beginCartRequest';
import { type PendingChange, shownDonation, shownFreeItems } from '../quantitiesSlice';
import { currentCartKey } from '../selectors';
import CartActions from '../slice';
import { sendQueued } from './addQueue';

/** Makes a change that cannot be sent together with others, after all earlier ones. */
function* queueSeparately<Answer>(
  wanted: Omit<PendingChange, 'id' | 'cart'>,
  work: (cart: CartWithLines) => SagaGenerator<Answer>,
  isAdd = false,
): SagaGenerator<Answer> {
  const cartAtTap = yield* select(currentCartKey);
  const id = nextChangeId();
  yield* put(CartActions.changeQuantities([{ ...wanted, id, cart: cartAtTap }]));
  try {
    return yield* queueCartChange(function* () {
      yield* sendQueued(id);
      // If there was no cart at the tap, the change belongs to the first one that has loaded since.
      const { pendingChanges } = yield* select((state: RootState) => state.cart);
      const { cart = cartAtTap } = pendingChanges.find((one) => one.id === id) ?? {};
      return yield* work(yield* findCart(isAdd ? yield* targetCartOf(cart) : cart));
    });
  } finally {
    yield* put(CartActions.settleQuantities([id]));
  }
}

/**
 * Changes one product separately, after all earlier changes. Until it has finished, the product's steppers show the
 * expected quantity. `donation` replaces the quantity donated so far.
 */
export function* queueSingleChange<Answer>(
  itemCode: string,
  quantity: number,
  work: (cart: CartWithLines) => SagaGenerator<Answer>,
  { isAdd, donation }: { isAdd?: boolean; donation?: number } = {},
): SagaGenerator<Answer> {
  const code = stripBpPrefix(itemCode);
  const cart = yield* select((state: RootState) => state.cart);
  // Until the cart has loaded, there is no quantity that these items could be added to.
  if (!cart.answeredEntries) return yield* queueSeparately({}, work, isAdd);
  const to = donation === undefined ? quantity : quantity - shownDonation(cart, code) + donation;
  return yield* queueSeparately({ code, to, free: shownFreeItems(cart, code), donated: donation }, work, isAdd);
}

/**
 * Adds several products at once, such as those of a bundle, after all earlier changes. The steppers don't show them
 * yet, so taps that are made meanwhile count on top of what is added.
 */
export const queueSeveralAdds = <Answer>(work: (cart: CartWithLines) => SagaGenerator<Answer>) =>
  queueSeparately({}, function* (cart) {
    try {
      return yield* work(cart);
    } finally {
      checkForMissingLines();
    }
  });
