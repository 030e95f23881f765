import type { OrderEntry } from '@/services/cart/linesApi';
import type { CartEntry } from '@/services/cart/records';
import AddToCartSourceLabels from '@/utils/cart/AddToCartSourceLabels';
import { checkAlreadyInCart } from '@/utils/cart/products';
import { applyChange, type QueuedChange } from '../quantitiesSlice';
import type { AddToCartParams } from './addRequest';

const { REDEMPTION_CART, REDEMPTION_CART_BOTTOM_SHEET } = AddToCartSourceLabels;
const isRedemption = ({ uxcamEventLabel }: AddToCartParams) =>
  uxcamEventLabel === REDEMPTION_CART || uxcamEventLabel === REDEMPTION_CART_BOTTOM_SHEET;

/** A change with its line, and what the server needs to carry it out. */
export interface PlannedAdd extends QueuedChange {
  line?: CartEntry;
  /** New quantity of the line. */
  total: number;
  isNew: boolean;
  /** Absent if the cart already holds the wanted quantity. */
  entry?: OrderEntry;
}

/**
 * Free items that came or went with an earlier change, after the shopper had chosen the quantity. The former must not
 * be removed, and the latter not be bought.
 */
function unseenFreeItems(
  { from, by, wasRemoved }: QueuedChange,
  { quantity = 0, autoAddedQuantity = 0, donationQuantity = 0 }: CartEntry = {},
) {
  const wanted = from && from.quantity + by;
  // Donated items are removed last, and none of them is free.
  if (!wanted || wanted <= donationQuantity) return 0;
  const newFree = autoAddedQuantity - from.free;
  // The stepper may already have included some of this, so no more counts than the line differs from what it showed.
  const unseen = Math.max(0, Math.min(newFree, quantity - from.quantity));
  // A new total includes the line's free items, but a quantity chosen after a removal does not. Taps that only restore
  // what the cart holds must not buy more, though.
  if (wasRemoved) return Math.max(unseen, Math.min(autoAddedQuantity, quantity - wanted));
  // Items that the shopper has removed as well are not missing, so after a minus, the new quantity is compared.
  return newFree < 0 ? Math.min(0, Math.max(newFree, quantity - Math.min(from.quantity, wanted))) : unseen;
}

/** Works out what to send, so that a cart with these lines gets the quantity that the shopper has chosen. */
export function planAdd(queued: QueuedChange, lines: readonly CartEntry[]): PlannedAdd {
  const { code, from, tap } = queued;
  const line = checkAlreadyInCart({ entries: lines }, code);
  const { quantity: held = 0, donationQuantity: donated = 0, entryNumber } = line ?? {};
  const total = applyChange(held, queued) + unseenFreeItems(queued, line);
  const plan = { ...queued, line, total, isNew: false };
  if (total === held) return plan;
  const { request } = tap();
  const { comeFrom, uxcamEventLabel } = request;
  const product = { code };
  // The shop counts items added through a redemption separately.
  const isOffered = line && isRedemption(request) && total > held;
  if (!line || isOffered || (!from && total > held)) {
    const entry = { product, quantity: total - held, comeFrom: isOffered ? uxcamEventLabel : comeFrom };
    return { ...plan, isNew: true, entry };
  }
  // Donated items are included in the quantity that the shopper sees, and are removed last.
  const donationQuantity = Math.min(donated, total);
  return { ...plan, entry: { entryNumber, donationQuantity, product, quantity: total - donationQuantity, comeFrom } };
}
