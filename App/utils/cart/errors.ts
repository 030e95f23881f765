import type { BatchAddOutcome, CartEntry, CartModification, CartValidationError } from '@/services/cart/records';
import { cartEntryData, entryComponent } from './products';
import { OUT_OF_STOCK, TOO_FEW } from './refusalCodes';

const KINDS = {
  oos: [OUT_OF_STOCK],
  insufficient: [TOO_FEW],
  /** The line cannot come in the way that the cart does. */
  conflict: ['E110028', 'E110029', 'E110027', 'E110042', 'E111202', 'E110032', 'E110030', 'E110031', 'E110043'],
};
const sortable = Object.values(KINDS).flat();

const valuesOf = ({ msgArgs }: CartValidationError, name: string) =>
  msgArgs?.entry?.flatMap(({ key, value }) => (key === name ? [String(value)] : [])) ?? [];

/**
 * The lines that an error is about. Their numbers move when a line in front goes, so the product decides where it is
 * named, and the number only between two lines of one product.
 */
function linesOf(lines: readonly CartEntry[], error: CartValidationError) {
  const [numbers, codes] = [valuesOf(error, 'entryNumber'), valuesOf(error, 'productCode')];
  if (!numbers.length) return [];
  const named = codes.length ? lines.filter(({ product }) => codes.includes(product?.code ?? '')) : lines;
  const numbered = named.filter(({ entryNumber }) => numbers.includes(String(entryNumber)));
  return numbered.length || !codes.length ? numbered : named;
}

interface Sorted<T> {
  oos: readonly T[];
  conflict: readonly T[];
  insufficient: readonly T[];
}

/** Sorts what keeps a cart back by what can be done about it: into lines or, when `raw`, into the errors themselves. */
export function cartError(
  errors: readonly CartValidationError[],
  lines?: readonly CartEntry[],
  raw?: false,
): Sorted<CartEntry> & { otherError: readonly CartValidationError[] };
export function cartError(
  errors: readonly CartValidationError[],
  lines: readonly CartEntry[],
  raw: true,
): Sorted<CartValidationError>;
export function cartError(
  errors: readonly CartValidationError[],
  lines: readonly CartEntry[] = [],
  raw = false,
): Sorted<CartEntry | CartValidationError> & { otherError?: readonly CartValidationError[] } {
  const pick = (codes: readonly string[]) =>
    errors
      .filter(({ msgCode = '' }) => codes.includes(msgCode))
      .flatMap((error) => linesOf(lines, error).map((line) => (raw ? error : line)));
  const sorted = { oos: pick(KINDS.oos), conflict: pick(KINDS.conflict), insufficient: pick(KINDS.insufficient) };
  return raw ? sorted : { ...sorted, otherError: errors.filter(({ msgCode = '' }) => !sortable.includes(msgCode)) };
}

/** How many pieces there still are for a line that is not available in full. */
export function availableFor(line: CartEntry, errors: readonly CartValidationError[]) {
  const amounts = errors
    .filter((error) => linesOf([line], error).length)
    .flatMap((error) => valuesOf(error, 'availableAmount').map(Number));
  const most = cartEntryData(line.product, entryComponent.MAX_ORDER_QUANTITY) ?? Infinity;
  return Math.max(0, Math.min(most, ...amounts));
}

type Refusal = { errors?: readonly CartValidationError[] } | undefined;
/** The lines that are refused for one of these reasons. */
export const linesWith =
  (...codes: string[]) =>
  (lines: readonly CartEntry[], refusal: Refusal) => {
    const errors = refusal?.errors?.filter(({ msgCode = '' }) => codes.includes(msgCode)) ?? [];
    const meant = new Set(errors.flatMap((error) => linesOf(lines, error)));
    return lines.filter((line) => meant.has(line));
  };

export const getOutOfStockProduct = linesWith(OUT_OF_STOCK);
export const getInsufficientProduct = linesWith(TOO_FEW);
export const getSDDProduct = linesWith('E110028');
export const getNotSupportCrossBorderProduct = linesWith('E110044');
export const getDeliveryNotSupportedProduct = linesWith(
  'E110009',
  'E110044',
  'E110032',
  'E110031',
  'E110030',
  'E110029',
  'E110042',
);

/** What the shopper is told about one line of a batch add. */
export function getAddBatchModificationOutcome(modification: CartModification): BatchAddOutcome {
  const { statusCode = '', quantityAdded, totalItems } = modification;
  const isOverLimit = statusCode === 'maxOrderQuantityExceeded';
  if (['success', 'lowStock'].includes(statusCode) || typeof totalItems === 'number' || (isOverLimit && quantityAdded))
    return { outcome: 'added' };
  if (statusCode === 'fail') return { outcome: 'error', errorMessageCode: 'fail' };
  return isOverLimit || statusCode === 'noStock'
    ? { outcome: 'error', errorMessageCode: 'maxOrderQuantityExceeded' }
    : { outcome: 'none' };
}
