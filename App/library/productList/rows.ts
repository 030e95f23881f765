import { isNull } from '@/utils/NullCheckUtils';
import { FlatListDataType } from './enums';

export interface RowItem {
  type: FlatListDataType;
  data?: unknown;
  /** How many of the list's columns it takes. */
  column: number;
  isLeft?: boolean;
  isRight?: boolean;
}
export interface Row {
  key: number;
  data: RowItem[];
}

/** A component that the caller inserts among the products, at `index`. */
export interface CustomEntry {
  index: number;
  component: unknown;
  componentVolume?: number;
}

// These functions modify the array that is passed to them.
export const addEmptyItem = (rows: Row[]) => void rows.push({ key: rows.length, data: [] });

export const addItemToList = (row: RowItem[], item: RowItem, columns: number) =>
  void row.push({ ...item, isLeft: true, ...(item.column === columns && { isRight: true }) });

export function fillEmptySpaceItem(row: RowItem[], columns: number, used = 0) {
  const emptyColumns = used > 0 ? (columns - (used % columns)) % columns : columns - 1;
  for (let count = 0; count < emptyColumns; count += 1) row.push({ type: FlatListDataType.NullContent, column: 1 });
}

/** Inserts the components that belong at `position`. The cursor counts those inserted so far. */
export function addCustomComponentHelper(
  columns: number,
  cursor: { value: number },
  position: number,
  items: RowItem[],
  entries: readonly CustomEntry[] | null | undefined,
) {
  for (const { index, component, componentVolume } of entries?.slice(cursor.value) ?? []) {
    if (index !== position) continue;
    items.push({ type: FlatListDataType.CustomComponent, data: component, column: componentVolume || columns });
    cursor.value += 1;
  }
}

export const getColumn = (horizontal?: boolean, columns?: number) => columns || (horizontal ? 0 : 2);

export const passInitCallback = <T>(value: T, callback?: (value: T) => void) => callback?.(value);

export interface ListPadding {
  padding?: number;
  /** The padding belongs to the products at the edges, not to the list. */
  onlyApplyInProduct?: boolean;
}

/** The margins of a product's cell. The first `columns` positions count as the first row. */
export function getItemSpaceProps(
  horizontal: boolean | undefined,
  position: number | undefined,
  count: number | undefined,
  isLeft: boolean | undefined,
  isRight: boolean | undefined,
  columns: number,
  listPadding: ListPadding | undefined,
  spacing = 0,
  verticalSpacing?: number,
) {
  const half = spacing / 2;
  const edge = (listPadding?.onlyApplyInProduct && listPadding.padding) || 0;
  const isLast = !isNull(position) && position + 1 === count;
  const [atLeft, atRight] = horizontal ? [position === 0, position !== 0 && isLast] : [isLeft, !isLeft && isRight];
  const margins = { marginLeft: atLeft ? edge : half, marginRight: atRight ? edge : half };

  if (isNull(verticalSpacing)) return margins;
  const gap = verticalSpacing / 2;
  if (isNull(position) || isNull(count)) return { ...margins, marginTop: gap, marginBottom: gap };
  if (count < columns) return undefined;
  if (position < columns) return { ...margins, marginBottom: gap };
  return isLast ? { ...margins, marginTop: gap } : { ...margins, marginTop: gap, marginBottom: gap };
}
