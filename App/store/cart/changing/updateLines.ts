import type { SagaGenerator } from 'typed-redux-saga';
import { CartApi } from '@/services/cart/CartApi';
import type { OrderEntry } from '@/services/cart/linesApi';
import type { CartEntry, CartModification } from '@/services/cart/records';
import type { ApiError } from '@/services/http/options';
import { editedLine } from '@/utils/cart/removals';
import { sendOrLook } from '../loading/sendOrLook';
import type { FoundCart } from './changes';

/** Finds the same line in a cart whose line numbers may have changed. */
export const sameLine = (lines: readonly CartEntry[], { entryNumber = -1, product }: CartEntry) =>
  editedLine(lines, { entry: entryNumber, qty: 0, productCode: product?.code });

export const isAlready = ({ quantity = 0, donationQuantity = 0 }: CartEntry, wanted: OrderEntry) =>
  quantity - donationQuantity === wanted.quantity && (wanted.donationQuantity ?? donationQuantity) === donationQuantity;

/** Changes lines of the cart. Returns no answers if they were lost and only the cart shows that it worked. */
export function* updateLines(
  cart: FoundCart,
  orderEntries: readonly OrderEntry[],
): SagaGenerator<readonly CartModification[]> {
  const { user, id, lines } = cart;
  let answers: readonly CartModification[] = [];
  const update = async () => {
    const { cartModifications } = await CartApi.batchUpdate(user, id, { orderEntries });
    if (!cartModifications) throw { message: '' } satisfies ApiError;
    answers = cartModifications;
  };
  yield* sendOrLook(cart, update, ({ entries = [] }) =>
    orderEntries.every((wanted) => {
      const before = lines.find(({ entryNumber }) => entryNumber === wanted.entryNumber);
      const now = before && sameLine(entries, before);
      return now ? isAlready(now, wanted) : !wanted.quantity;
    }),
  );
  return answers;
}
