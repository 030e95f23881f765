import type { BatchAddOutcome, CartEntry, CartModification, CartValidationError } from '@/services/cart/records';
import { cartEntryData, entryComponent } from './products';
import { OUT_OF_STOCK, INSUFFICIENT_STOCK } from './refusalCodes';

const KINDS = {
  oos: [OUT_OF_STOCK],
  insufficient: [INSUFFICIENT_STOCK],
  /** The line does not support the cart's delivery method. */
  conflict: ['E110028', 'E110029', 'E110027', 'E110042', 'E111202', 'E110032', 'E110030', 'E110031', 'E110043'],
};
const sortableCodes = Object.values(KINDS).flat();

const valuesOf = ({ msgArgs }: CartValidationError, name: string) =>
  msgArgs?.entry?.flatMap(({ key, value }) => (key === name ? [String(value)] : [])) ?? [];

/**
 * The lines that an error is about. Line numbers change when an earlier line is removed, so the product code takes
 * precedence, and the number only decides between lines with the same product.
 */
function linesOf(lines: readonly CartEntry[], error: CartValidationError) {
  const numbers = valuesOf(error, 'entryNumber');
  const codes = valuesOf(error, 'productCode');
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

/**
 * Groups a cart's errors by what can be done about them. Returns the affected lines or, with `raw`, the errors
 * themselves.
 */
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
  const errorsWith = (codes: readonly string[]) =>
    errors
      .filter(({ msgCode = '' }) => codes.includes(msgCode))
      .flatMap((error) => linesOf(lines, error).map((line) => (raw ? error : line)));
  const sorted = {
    oos: errorsWith(KINDS.oos),
    conflict: errorsWith(KINDS.conflict),
    insufficient: errorsWith(KINDS.insufficient),
  };
  return raw
    ? sorted
    : { ...sorted, otherError: errors.filter(({ msgCode = '' }) => !sortableCodes.includes(msgCode)) };
}

/** How many items of a partly available line can still be ordered. */
export function availableQuantityOf(line: CartEntry, errors: readonly CartValidationError[]) {
  const amounts = errors
    .filter((error) => linesOf([line], error).length)
    .flatMap((error) => valuesOf(error, 'availableAmount').map(Number));
  const most = cartEntryData(line.product, entryComponent.MAX_ORDER_QUANTITY) ?? Infinity;
  return Math.max(0, Math.min(most, ...amounts));
}

type Refusal = { errors?: readonly CartValidationError[] } | undefined;
/** Returns a function that finds the lines that were rejected with one of these codes. */
export const linesRejectedWith =
  (...codes: string[]) =>
  (lines: readonly CartEntry[], refusal: Refusal) => {
    const errors = refusal?.errors?.filter(({ msgCode = '' }) => codes.includes(msgCode)) ?? [];
    const affectedLines = new Set(errors.flatMap((error) => linesOf(lines, error)));
    return lines.filter((line) => affectedLines.has(line));
  };

export const getOutOfStockProduct = linesRejectedWith(OUT_OF_STOCK);
export const getInsufficientProduct = linesRejectedWith(INSUFFICIENT_STOCK);
export const getSDDProduct = linesRejectedWith('E110028');
export const getNotSupportCrossBorderProduct = linesRejectedWith('E110044');
export const getDeliveryNotSupportedProduct = linesRejectedWith(
  'E110009',
  'E110044',
  'E110032',
  'E110031',
  'E110030',
  'E110029',
  'E110042',
);

/** The result of a batch add for one line. */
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
