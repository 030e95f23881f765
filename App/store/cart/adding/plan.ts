import type { OrderEntry } from '@/services/cart/linesApi';
import type { CartEntry } from '@/services/cart/records';
import AddToCartSourceLabels from '@/utils/cart/AddToCartSourceLabels';
import { checkAlreadyInCart } from '@/utils/cart/products';
import type { CartKey } from '../selectors';
import type { AddToCartParams } from './addRequest';
import type { PendingAdd } from './endAdd';
import { takeUnansweredAdd } from './unansweredAdds';

/** The shopper's change to a product, as tapped. */
export interface QueuedAdd extends PendingAdd {
  change: number;
  code: string;
  cart: CartKey;
  /** Quantity shown before the tap. */
  base: number;
  /** An earlier change was still being sent at the tap, so `base` lacks any free items that came with it. */
  isBasePending: boolean;
  /** Free items that `base` includes. The earlier change may have removed them. */
  baseFree: number;
  /** New quantity in the cart. */
  total: number;
  /** The part of the difference that repeated taps on the product page's add button don't replace. */
  kept: number;
  /** Adds to the quantity in the cart, instead of setting a total. */
  isExtra: boolean;
  /** What the cart holds was or is uncertain, so the difference is added instead of setting a total. */
  isBlind: boolean;
  /** An earlier change of the same product, which this one replaces. */
  replaced?: QueuedAdd;
}

const { REDEMPTION_CART, REDEMPTION_CART_BOTTOM_SHEET } = AddToCartSourceLabels;
const isRedemption = ({ uxcamEventLabel }: AddToCartParams) =>
  uxcamEventLabel === REDEMPTION_CART || uxcamEventLabel === REDEMPTION_CART_BOTTOM_SHEET;

/** A change with its line, and the entry that the server needs for it. */
export interface PlannedAdd {
  add: QueuedAdd;
  line?: CartEntry;
  /** New quantity of the line. */
  total: number;
  isNew: boolean;
  entry: OrderEntry;
}

export const findCartLine = ({ code }: QueuedAdd, entries: readonly CartEntry[]) =>
  checkAlreadyInCart({ entries }, code);

/** Returns undefined if the cart already holds the wanted quantity. */
export function planAdd(add: QueuedAdd, lines: readonly CartEntry[]): PlannedAdd | undefined {
  const { code, base, isBasePending, baseFree, isExtra, isBlind, request } = add;
  const line = findCartLine(add, lines);
  const heldQuantity = line?.quantity ?? 0;
  // Items that the shopper has not seen yet may come from an add whose answer was lost.
  const isLate = isExtra && !isBlind && heldQuantity > base && takeUnansweredAdd(code);
  // Free items that the shopper has not seen yet are part of the line, but not of the wanted quantity.
  const isFreeUnseen = add.total > 0 && (!base || isBasePending);
  const newFree = (line?.autoAddedQuantity ?? 0) - baseFree;
  const free = isFreeUnseen ? Math.max(0, Math.min(newFree, heldQuantity - base)) : 0;
  // Free items that the earlier change has removed must not be bought instead.
  const gone = isBasePending ? Math.max(0, Math.min(-newFree, Math.min(base, add.total) - heldQuantity)) : 0;
  const total =
    isBlind || (isExtra && !isLate) ? Math.max(0, heldQuantity + add.total - base) : add.total + free - gone;
  if (total === heldQuantity) return undefined;
  const product = { code };
  // The shop counts items added through a redemption separately.
  const isOffered = Boolean(line) && isRedemption(request) && total > heldQuantity;
  if (!line || isOffered || ((isExtra || isBlind) && total > heldQuantity)) {
    const comeFrom = isOffered ? request.uxcamEventLabel : request.comeFrom;
    return { add, line, total, isNew: true, entry: { product, quantity: total - heldQuantity, comeFrom } };
  }
  // Donated items are included in the quantity that the shopper sees, and are removed last.
  const donationQuantity = Math.min(line.donationQuantity ?? 0, total);
  const { entryNumber } = line;
  const entry = { entryNumber, donationQuantity, product, quantity: total - donationQuantity };
  return { add, line, total, isNew: false, entry: { ...entry, comeFrom: request.comeFrom } };
}
