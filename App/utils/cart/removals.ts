import { FeatureFlags } from '@/config/FeatureFlags';
import type { CartEntry, CartProduct } from '@/services/cart/records';
import { boughtOf } from './products';

/** A change to one line, as requested by the shopper. */
export interface QuantityEdit {
  /** The line's number when the shopper changed it. */
  entry: number;
  /** 0 removes the line. */
  qty: number;
  productCode?: string;
  productData?: CartEntry | CartProduct;
  isFA?: boolean;
  donationQty?: number;
  /** A donation's edit also changes the bought quantity. */
  isBoughtChanged?: boolean;
  autoAddedQuantity?: number;
  qtyBeforeRemove?: number;
  /** The quantity before the change. */
  qtyRaw?: number;
  /** When the line, or its donated part, was removed on the edit screen (ms). */
  deleteTime?: number;
  donationDeleteTime?: number;
  /** When the line was to be moved to a wishlist, and to which one. */
  moveToWishlistTime?: number;
  wishlistCode?: string;
}

/** How many items the shopper has chosen to buy, without free ones if the shop counts them separately. */
export const chosenQuantityOf = (line: CartEntry) =>
  boughtOf(line) - (FeatureFlags.isEnableFreebieQuantity() ? (line.autoAddedQuantity ?? 0) : 0);

/** The line's quantity with its free items, which are removed with the last bought one. */
export const totalQuantityOf = ({ qty, autoAddedQuantity = 0 }: Pick<QuantityEdit, 'qty' | 'autoAddedQuantity'>) =>
  qty && FeatureFlags.isEnableFreebieQuantity() ? qty + autoAddedQuantity : qty;

export interface CartEditRequest {
  editingQuantity: QuantityEdit[];
  /** "cart-list" and "edit" stay on their screen after saving; any other value goes back. */
  cameFrom?: string;
  isShow3DotLoading?: boolean;
  deliveries?: readonly unknown[];
  onLoad?: () => void;
  onSuccess?: (answer: unknown) => void;
  onFailure?: (error: unknown) => void;
  onFinally?: () => void;
}

/** A request that waits for its turn, with the cart that it was meant for. */
export interface QueuedEditRequest extends CartEditRequest {
  id: number;
  cart: { user: string; id?: string };
}

/** Removals that have not been saved yet. Their lines are hidden. */
export const queue_batchRemove: QueuedEditRequest[] = [];

/**
 * The line that an edit refers to. Line numbers change when an earlier line is removed, so the product code takes
 * precedence, and the number only decides between lines with the same product. A free gift is never mistaken for bought
 * items of its product.
 */
export function findEditedLine(entries: readonly CartEntry[], { entry, productCode }: QuantityEdit, isGift = false) {
  const isNumbered = ({ entryNumber }: CartEntry) => Number(entryNumber) === Number(entry);
  if (!productCode) return entries.find(isNumbered);
  const lines = entries.filter(({ product, isGwp }) => product?.code === productCode && Boolean(isGwp) === isGift);
  return lines.find(isNumbered) ?? lines[0];
}

/** The lines without those that are waiting to be removed. */
export function withoutRemoved(
  entries: readonly CartEntry[],
  removals: readonly CartEditRequest[] = queue_batchRemove,
) {
  const removedCodes = new Set(
    removals.flatMap(({ editingQuantity }) => editingQuantity.map((edit) => findEditedLine(entries, edit))),
  );
  return removedCodes.size ? entries.filter((entry) => !removedCodes.has(entry)) : entries;
}
