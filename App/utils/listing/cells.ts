import { stripBpPrefix } from '@/utils/cart/ids';

type Code = string | number | null | undefined;
type Codes = readonly Code[] | null | undefined;

export const normalizePlpItemCode = (code: Code) => stripBpPrefix(String(code ?? ''));

export const isSelectedItem = (code: Code, selected: Code) =>
  Boolean(normalizePlpItemCode(selected)) && normalizePlpItemCode(code) === normalizePlpItemCode(selected);

export const findSelectedItemIndex = (codes: Codes, selected: Code) =>
  codes?.findIndex((code) => isSelectedItem(code, selected)) ?? -1;

interface Cell {
  /** Only set for cells that are not products. */
  _type?: string;
  deafultVariantCode?: string;
  code?: string;
}
export const getPlpCardItemCode = (cell?: Cell | null) =>
  !cell || cell._type ? '' : normalizePlpItemCode(cell.deafultVariantCode || cell.code);

const columnsOf = (columns: number) => (columns > 0 ? Math.floor(columns) : 1);
const above = (leadingRows: number) => Math.max(0, leadingRows);

/** The row of a cell. The first `leadingRows` rows have no cells. */
export const getSelectedRowIndex = (item: number, columns: number, leadingRows = 0) =>
  item >= 0 ? above(leadingRows) + Math.floor(item / columnsOf(columns)) : -1;

/** The first cell of the topmost visible row, unless that row has no cells. */
export function getTopVisibleItemIndex(visibleRows: ReadonlySet<number>, columns: number, leadingRows = 0) {
  const top = Math.min(...visibleRows);
  return Number.isFinite(top) && top >= above(leadingRows)
    ? (top - above(leadingRows)) * columnsOf(columns)
    : undefined;
}

/** Whether a list now has different products. Adding more at the end does not count. */
export function isListDataReplaced(before: Codes, after: Codes) {
  const previous = before ?? [];
  const next = after ?? [];
  if (previous.length === 0) return next.length > 0;
  return (
    next.length < previous.length ||
    previous.some((code, index) => normalizePlpItemCode(code) !== normalizePlpItemCode(next[index]))
  );
}
