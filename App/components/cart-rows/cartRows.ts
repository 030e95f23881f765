import { FeatureFlags } from '@/config/FeatureFlags';
import { I18n, type TextKey } from '@/i18n';
import type { CartEntry, CartValidationError } from '@/services/cart/records';
import AppStore from '@/store/AppStore';
import { cartError } from '@/utils/cart/errors';
import { isExpressMode } from '@/utils/cart/modes';
import { cartEntryData, entryComponent, getCartProductLabel } from '@/utils/cart/products';
import { findEditedLine, type QuantityEdit } from '@/utils/cart/removals';
import { isGroupedByTime } from '@/utils/cart/timeslots';

/** Reasons why a line cannot be bought as it is. */
interface Marks {
  outOfStock?: boolean;
  insufficientStock?: boolean;
  conflict?: boolean;
}

/** A row shows a whole line, or only its free items. */
export interface CartRow extends Marks {
  key: string;
  line: CartEntry;
  quantity: number;
  isGift: boolean;
  /** Explains what is wrong with the line. */
  problem?: TextKey;
  isFirst: boolean;
  /** The line cannot be bought as it is. Adjacent rows of this kind share one frame. */
  isBad: boolean;
  beginsBad: boolean;
  endsBad: boolean;
}

/** The product's name, for labels. Its donated items have a row of their own, whose labels differ. */
export const rowLabel = ({ line }: CartRow, isFA: boolean) =>
  [getCartProductLabel(line.product), isFA && I18n.t('goodsDetail.donateToDaziZiror')].filter(Boolean).join(', ');

/** Lines that cost nothing never block the order. */
export const isBadItem = ({ totalPrice }: CartEntry, { outOfStock, insufficientStock, conflict }: Marks) =>
  totalPrice?.value !== 0 && Boolean(outOfStock || insufficientStock || conflict);

/** The shopper's unsaved changes from the edit screen, by line. */
export function editsByLine(lines: readonly CartEntry[], edits: readonly QuantityEdit[], isFA: boolean) {
  const groupEdits = edits.filter((edit) => (edit.isFA ?? false) === isFA);
  const linesWithEdit = (matches: (edit: QuantityEdit) => unknown) =>
    new Set(groupEdits.filter(matches).flatMap((edit) => findEditedLine(lines, edit) ?? []));
  return {
    quantities: new Map(groupEdits.map((edit) => [findEditedLine(lines, edit), isFA ? edit.donationQty : edit.qty])),
    moved: linesWithEdit(({ moveToWishlistTime }) => moveToWishlistTime),
    removed: linesWithEdit(({ deleteTime, donationDeleteTime }) => deleteTime || donationDeleteTime),
  };
}

const isFree = ({ totalPrice }: CartEntry) => !totalPrice?.value;

/** Sorts the newest line first, and a gift below the product that it comes with or, with `isFreeFirst`, at the top. */
function sortLines(lines: readonly CartEntry[], isFreeFirst: boolean) {
  const sorted = lines.toSorted((one, other) => (other.entryNumber ?? 0) - (one.entryNumber ?? 0));
  if (isFreeFirst) return [...sorted.filter(isFree), ...sorted.filter((line) => !isFree(line))];
  for (let index = sorted.length - 2; index >= 0; index--) {
    const [line, next] = sorted.slice(index, index + 2);
    if (line && next && isFree(line)) sorted.splice(index, 2, next, line);
  }
  return sorted;
}

/** Assigns the results of the cart's validation to its lines. */
function createMarker(errors: readonly CartValidationError[], lines: readonly CartEntry[]) {
  const { insufficient, oos, conflict } = cartError(errors, lines);
  return (line: CartEntry, isGift: boolean) => {
    const isShort = insufficient.includes(line);
    const isInConflict = conflict.some(({ product }) => product?.code === line.product?.code);
    const isSoldOut = cartEntryData(line.product, entryComponent.IS_OUTOFSTOCK) === true || oos.includes(line);
    const shortage = isShort ? 'cart$.insufficientStockLine' : undefined;
    return {
      outOfStock: isSoldOut && !isGift,
      insufficientStock: isShort && !isGift,
      conflict: isInConflict,
      problem: isInConflict ? 'cart$.unavailableMethod' : shortage,
    } satisfies Partial<CartRow>;
  };
}

/** The quantity that a row shows. Donated items have their own row. */
function quantityOf(
  { quantity = 0, userAddedQuantity, donationQuantity, purchasedQuantity }: CartEntry,
  isFA: boolean,
  hasFreebies: boolean,
) {
  if (isFA) return donationQuantity ?? 0;
  if (hasFreebies && userAddedQuantity !== undefined) return userAddedQuantity;
  return donationQuantity ? (purchasedQuantity ?? 0) : quantity;
}

/** Whether the cart page shows gifts in their own section. The standard cart does so only with delivery times. */
const showsGiftSection = () =>
  FeatureFlags.enableShoppingCartFreeGiftSection() &&
  (isGroupedByTime() || isExpressMode(AppStore.getState().cart.currentCart));

/** Whether that section hides a gift's row. In the express cart, it hides only the gifts that it lists. */
const hidesGift = ({ product }: CartEntry) =>
  isGroupedByTime() ||
  AppStore.getState().cart.currentCart.gwpPrintMessages?.some(
    ({ gwpMessageEntity }) => gwpMessageEntity?.product?.code === product?.code,
  );

interface Options {
  /** The rows show donations. The bought items of the same lines are shown elsewhere. */
  isFA?: boolean;
  /** The lines belong to an order, so the current stock no longer matters. */
  isOrdered?: boolean;
  editingQuantity?: readonly QuantityEdit[];
  validateCartResponse?: readonly CartValidationError[];
}

/** The lines of one group as rows, from top to bottom. */
export function cartRows(lines: readonly CartEntry[], options: Options = {}): CartRow[] {
  const { isFA = false, isOrdered = false, editingQuantity = [], validateCartResponse = [] } = options;
  const hasGiftSection = showsGiftSection() && !isOrdered;
  // Whether free items are counted separately from the ones they come with.
  const hasFreebies = isOrdered
    ? FeatureFlags.enableShoppingCartFreeGiftSection()
    : FeatureFlags.isEnableFreebieQuantity();
  const { quantities, moved, removed } = editsByLine(lines, editingQuantity, isFA);
  const remainingLines = lines.filter((line) => !moved.has(line));
  const marksOf = createMarker(validateCartResponse, lines);
  const knownKeys: (string | undefined)[] = [];

  const rows = sortLines(remainingLines, hasFreebies && !isOrdered).flatMap((line) => {
    const { isGwp, totalPrice, quantity = 0, autoAddedQuantity = 0 } = line;
    // Line numbers shift when another line is removed. As keys, they would remount all rows.
    const key = `${line.product?.code}-${knownKeys.filter((code) => code === line.product?.code).length}`;
    knownKeys.push(line.product?.code);
    // Chosen gifts have their own section. Items made free by an offer stay here, and can be removed.
    const isGift = isGwp === true || (totalPrice?.value === 0 && !hasGiftSection);
    const marks = isOrdered ? {} : marksOf(line, isGift);
    const isBad = isBadItem(line, marks);
    const row = { key, line, isGift, ...marks, isBad };
    const gift = { ...row, key: `${key}-gift`, isGift: true, quantity: autoAddedQuantity || quantity };
    const isGiftHidden = hasGiftSection && hidesGift(line);
    if (isGift) {
      if (isGiftHidden || removed.has(line)) return [];
      return [hasFreebies ? gift : { ...row, quantity }];
    }
    const lineQuantity = quantityOf(line, isFA, hasFreebies);
    const boughtRow = { ...row, quantity: quantities.get(line) ?? lineQuantity };
    // A line that is partly donated is in two groups. Its free items are shown with the bought ones.
    const hasGift = hasFreebies && autoAddedQuantity > 0 && !(isFA && line.purchasedQuantity);
    const isOnlyGift = hasGift && lineQuantity === 0;
    const isBoughtShown = !isOnlyGift && !removed.has(line);
    return [...(hasGift && !isGiftHidden ? [gift] : []), ...(isBoughtShown ? [boughtRow] : [])];
  });
  return rows.map((row, index) => ({
    ...row,
    isFirst: index === 0,
    beginsBad: row.isBad && !rows[index - 1]?.isBad,
    endsBad: row.isBad && !rows[index + 1]?.isBad,
  }));
}
