import type { SagaGenerator } from 'typed-redux-saga';
import { CartApi } from '@/services/cart/CartApi';
import { cartChanges, type OrderEntry } from '@/services/cart/linesApi';
import type { CartEntry, CartModification } from '@/services/cart/records';
import { isRefusal } from '@/services/http/HybrisErrorCodes';
import type { ApiError } from '@/services/http/options';
import { findEditedLine } from '@/utils/cart/removals';
import { toUserFacingError } from '../../outcomes';
import { sendCartChange } from '../loading/sendCartChange';
import { isSameCart, type CartWithLines } from './changes';

/** Finds the same line in a cart whose line numbers may have changed. */
export const findSameLine = (lines: readonly CartEntry[], { entryNumber = -1, product, isGwp }: CartEntry) =>
  findEditedLine(lines, { entry: entryNumber, qty: 0, productCode: product?.code }, isGwp === true);

export const hasWantedQuantity = ({ quantity = 0, donationQuantity = 0 }: CartEntry, wanted: OrderEntry) =>
  quantity - donationQuantity === wanted.quantity && (wanted.donationQuantity ?? donationQuantity) === donationQuantity;

/** Changes lines of the cart. Returns no answers if they were lost and only the cart shows that it worked. */
export function* updateLines(
  cart: CartWithLines,
  orderEntries: readonly OrderEntry[],
): SagaGenerator<readonly CartModification[]> {
  const { user, id, lines } = cart;
  let modifications: readonly CartModification[] = [];
  const update = async () => {
    const { cartModifications } = await CartApi.batchUpdate(user, id, { orderEntries });
    if (!cartModifications) throw { message: '' } satisfies ApiError;
    modifications = cartModifications;
  };
  yield* sendCartChange(cart, update, ({ entries = [] }) =>
    orderEntries.every((wanted) => {
      const before = lines.find(({ entryNumber }) => entryNumber === wanted.entryNumber);
      const now = before && findSameLine(entries, before);
      return now ? hasWantedQuantity(now, wanted) : !wanted.quantity;
    }),
  );
  return modifications;
}

const piecesIn = (lines: readonly CartEntry[]) => lines.reduce((sum, { quantity = 0 }) => sum + quantity, 0);

/** The last add of several products that got no answer. The server may have carried it out, or may still do so. */
let unansweredRequest: { addKey: string; cart: CartWithLines; changes: number; time: number } | undefined;
/**
 * How long (ms) a repeated add is assumed to be a new try after the failure. Later, items in the cart are more likely to
 * come from another phone of the member, or the shopper wants the same products twice.
 */
const RETRY_TIME = 300_000;

/** Whether the products are among the cart's lines now, but were not before the add. */
export type HasArrived = (before: readonly CartEntry[], now: readonly CartEntry[]) => boolean;

/**
 * Adds several products together. If the shopper repeats an add that got no answer, and its products have arrived in the
 * cart meanwhile, nothing is added: it would buy everything twice.
 */
export function* addTogether(
  addKey: string,
  cart: CartWithLines,
  hasArrived: HasArrived,
  add: () => SagaGenerator<unknown>,
): SagaGenerator<void> {
  const lastRequest = unansweredRequest;
  unansweredRequest = undefined;
  const isRepeated =
    lastRequest?.addKey === addKey &&
    isSameCart(lastRequest.cart, cart) &&
    lastRequest.changes === cartChanges.ended &&
    Date.now() - lastRequest.time < RETRY_TIME;
  if (isRepeated && hasArrived(lastRequest.cart.lines, cart.lines)) return;
  try {
    yield* add();
  } catch (error) {
    if (!isRefusal(toUserFacingError(error)))
      unansweredRequest = { addKey, cart, changes: cartChanges.ended, time: Date.now() };
    throw error;
  }
}

/**
 * Adds products that only the server knows, such as a shared list. If the answer is lost, the number of items in the
 * cart tells whether it worked: a retry would buy everything twice.
 */
export function addServerDefinedProducts(addKey: string, cart: CartWithLines, add: () => Promise<unknown>) {
  const hasArrived: HasArrived = (before, now) => piecesIn(now) > piecesIn(before);
  return addTogether(addKey, cart, hasArrived, () =>
    sendCartChange(cart, add, ({ entries = [] }) => hasArrived(cart.lines, entries)),
  );
}
