import type { CartEntry, CartProduct } from '@/services/cart/records';

/** A change of one line, as the shopper wants it. */
export interface QuantityEdit {
  /** The line's number when the shopper changed it. */
  entry: number;
  /** 0 removes the line. */
  qty: number;
  productCode?: string;
  productData?: CartEntry | CartProduct;
  isFA?: boolean;
  donationQty?: number;
  autoAddedQuantity?: number;
  qtyBeforeRemove?: number;
  /** The pieces before the change. */
  qtyRaw?: number;
  /** When the line, or what of it is given away, was taken out on the edit screen, in ms. */
  deleteTime?: number;
  donationDeleteTime?: number;
  /** When it was to move to a wishlist, and to which one. */
  moveToWishlistTime?: number;
  wishlistCode?: string;
}

export interface CartEditRequest {
  editingQuantity: QuantityEdit[];
  /** "cart-list" and "edit" stay on their screen; any other goes back after the save. */
  cameFrom?: string;
  isShow3DotLoading?: boolean;
  deliveries?: readonly unknown[];
  onLoad?: () => void;
  onSuccess?: (answer: unknown) => void;
  onFailure?: (error: unknown) => void;
  onFinally?: () => void;
}

/** Removals that the shopper has asked for and that no save has taken up yet. Lines in here are no longer shown. */
export const queue_batchRemove: CartEditRequest[] = [];

/**
 * The line that an edit means. Numbers move when lines in front are removed, so the product decides, and the number only
 * between two lines of one product. A gift that comes with the order is never meant.
 */
export function editedLine(entries: readonly CartEntry[], { entry, productCode }: QuantityEdit) {
  const isNumbered = ({ entryNumber }: CartEntry) => Number(entryNumber) === Number(entry);
  if (!productCode) return entries.find(isNumbered);
  const lines = entries.filter(({ product, isGwp }) => product?.code === productCode && !isGwp);
  return lines.find(isNumbered) ?? lines[0];
}

/** The lines without those that wait to be removed. */
export function withoutRemoved(
  entries: readonly CartEntry[],
  removals: readonly CartEditRequest[] = queue_batchRemove,
) {
  const removed = new Set(
    removals.flatMap(({ editingQuantity }) => editingQuantity.map((edit) => editedLine(entries, edit))),
  );
  return removed.size ? entries.filter((entry) => !removed.has(entry)) : entries;
}
