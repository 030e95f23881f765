import { call, type SagaGenerator } from 'typed-redux-saga';
import { CartApi } from '@/services/cart/CartApi';
import type { OrderEntry } from '@/services/cart/linesApi';
import type { CartEntry, CartModification } from '@/services/cart/records';
import { isRefusal } from '@/services/http/HybrisErrorCodes';
import type { ApiError } from '@/services/http/options';
import { editedLine } from '@/utils/cart/removals';
import { tellable } from '../../outcomes';
import type { FoundCart } from './changes';

/** The same line in a cart that may have been numbered anew. */
export const sameLine = (lines: readonly CartEntry[], { entryNumber = -1, product }: CartEntry) =>
  editedLine(lines, { entry: entryNumber, qty: 0, productCode: product?.code });

export const isAlready = ({ quantity = 0, donationQuantity = 0 }: CartEntry, wanted: OrderEntry) =>
  quantity - donationQuantity === wanted.quantity && (wanted.donationQuantity ?? donationQuantity) === donationQuantity;

/** Whether the cart is as it was to be. */
async function isDone({ user, id, lines }: FoundCart, wanted: readonly OrderEntry[]) {
  const { entries } = await CartApi.getCart(user, id, { fields: 'FULL' }).catch(() => ({ entries: undefined }));
  return (
    entries !== undefined &&
    wanted.every((one) => {
      const before = lines.find(({ entryNumber }) => entryNumber === one.entryNumber);
      const now = before && sameLine(entries, before);
      return now ? isAlready(now, one) : !one.quantity;
    })
  );
}

/** Changes lines of the cart. When the answer gets lost, the cart tells whether it was done. */
export function* updateLines(
  cart: FoundCart,
  orderEntries: readonly OrderEntry[],
): SagaGenerator<readonly CartModification[]> {
  try {
    const { cartModifications } = yield* call(CartApi.batchUpdate, cart.user, cart.id, { orderEntries });
    if (!cartModifications) throw { message: '' } satisfies ApiError;
    return cartModifications;
  } catch (error) {
    if (isRefusal(tellable(error)) || !(yield* call(isDone, cart, orderEntries))) throw error;
    return [];
  }
}
