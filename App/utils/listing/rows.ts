/** A line of cells, of which most are products. */
export interface ProductRow<Cell = object> {
  products: readonly Cell[];
  /** The place of its first cell in the list. */
  start: number;
}

const isSame = <Cell>(row: ProductRow<Cell> | undefined, cells: readonly Cell[]) =>
  row?.products.length === cells.length && cells.every((cell, index) => cell === row.products[index]);

/** Cuts a list into lines. Lines that have not changed stay the same records, so that a further page draws only its own. */
export function productRows<Cell>(cells: readonly Cell[], columns: number, before: readonly ProductRow<Cell>[] = []) {
  const rows: ProductRow<Cell>[] = [];
  for (let start = 0; start < cells.length; start += columns) {
    const line = cells.slice(start, start + columns);
    const old = before[rows.length];
    rows.push(old?.start === start && isSame(old, line) ? old : { products: line, start });
  }
  return rows;
}
