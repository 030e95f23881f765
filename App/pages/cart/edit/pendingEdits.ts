import { quantityEditOf } from '@/components/cart-rows/changeLine';
import type { CartEntry } from '@/services/cart/records';
import type { QuantityEdit } from '@/utils/cart/removals';

/** One edit per row: a line with bought and donated items has two rows. */
type Edits = readonly QuantityEdit[];

/** A row that the shopper has ticked. */
export interface Ticked {
  line: CartEntry;
  isFA: boolean;
}

const isSameLine = (one: QuantityEdit, other: QuantityEdit) =>
  one.productCode === other.productCode && one.entry === other.entry;
const isSameRow = (one: QuantityEdit, other: QuantityEdit) => isSameLine(one, other) && one.isFA === other.isFA;

export const withEdit = (edits: Edits, edit: QuantityEdit): Edits => [
  ...edits.filter((other) => !isSameRow(other, edit)),
  edit,
];
export const withRemovals = (edits: Edits, ticked: readonly Ticked[]): Edits =>
  ticked.reduce((all, { line, isFA }) => withEdit(all, quantityEditOf(line, 0, isFA)), edits);

/** Moves the ticked rows to a list. Donated items and rows with an earlier change stay as they are. */
export function withWishlistMoves(edits: Edits, ticked: readonly Ticked[], wishlistCode: string): Edits {
  const all = [...edits];
  for (const { line, isFA } of ticked) {
    if (isFA) continue;
    const move = { ...quantityEditOf(line, 0, false), deleteTime: 0, moveToWishlistTime: Date.now(), wishlistCode };
    if (!all.some((edit) => isSameRow(edit, move))) all.push(move);
  }
  return all;
}

const isRemoval = ({ deleteTime, donationDeleteTime }: QuantityEdit) => Boolean(deleteTime || donationDeleteTime);
const isMove = ({ moveToWishlistTime }: QuantityEdit) => Boolean(moveToWishlistTime);
export const withoutRemovals = (edits: Edits): Edits => edits.filter((edit) => !isRemoval(edit));
export const withoutWishlistMoves = (edits: Edits): Edits => edits.filter((edit) => !isMove(edit));

/** The products to move, grouped by list. */
export function wishlistMovesOf(edits: Edits) {
  const wishlistCodes = new Set(edits.flatMap(({ wishlistCode }) => wishlistCode ?? []));
  return [...wishlistCodes].map((wishlistCode) => ({
    wishlistCode,
    productCodes: edits
      .filter((edit) => edit.wishlistCode === wishlistCode)
      .flatMap(({ productCode }) => productCode ?? []),
  }));
}

/** The changes to send to the cart, which takes both rows of a line as one change. */
export function editsToSave(edits: Edits): QuantityEdit[] {
  const changes = withoutWishlistMoves(edits);
  const donated = changes.filter(({ isFA }) => isFA);
  const boughtChanges = changes.filter(({ isFA }) => !isFA);
  const merged = donated.map((edit) => {
    const bought = boughtChanges.find((other) => isSameLine(other, edit));
    return bought ? { ...edit, qty: bought.qty, isBoughtChanged: true } : edit;
  });
  return [...merged, ...boughtChanges.filter((edit) => !donated.some((other) => isSameLine(other, edit)))];
}
