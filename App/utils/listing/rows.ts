/** A row of cells, most of which are products. */
export interface ProductRow<Cell = object> {
  products: readonly Cell[];
  /** The index of its first cell in the list. */
  start: number;
}

const isSame = <Cell>(row: ProductRow<Cell> | undefined, cells: readonly Cell[]) =>
  row?.products.length === cells.length && cells.every((cell, index) => cell === row.products[index]);

/** Splits a list into rows. Unchanged rows keep their objects, so that another page only renders its own. */
export function productRows<Cell>(
  cells: readonly Cell[],
  columns: number,
  previousRows: readonly ProductRow<Cell>[] = [],
) {
  const rows: ProductRow<Cell>[] = [];
  for (let start = 0; start < cells.length; start += columns) {
    const line = cells.slice(start, start + columns);
    const old = previousRows[rows.length];
    rows.push(old?.start === start && isSame(old, line) ? old : { products: line, start });
  }
  return rows;
}

/** A full-width heading above the products that follow it. */
interface Heading {
  _type: 'heading';
}
const isHeading = (cell: object): cell is Heading => '_type' in cell && cell._type === 'heading';

/** Fills up the rows before and after headings, so that each heading has its own row. */
export function padHeadingRows<Cell extends object>(cells: readonly Cell[], columns: number, blank: Cell) {
  if (!cells.some(isHeading)) return cells;
  const filled: Cell[] = [];
  const fillRow = () => {
    while (filled.length % columns) filled.push(blank);
  };
  for (const cell of cells) {
    if (isHeading(cell)) fillRow();
    filled.push(cell);
    if (isHeading(cell)) fillRow();
  }
  return filled;
}
