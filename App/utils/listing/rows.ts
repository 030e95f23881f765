/** A row of cells, most of which are products. */
export interface ProductRow<Cell = object> {
  products: readonly Cell[];
  /** The index of its first cell in the list or, if there are headings, below the last one. */
  start: number;
}

/** A full-width heading above the products that follow it. */
interface Heading {
  _type: 'heading';
}
const isHeading = (cell: object): cell is Heading => '_type' in cell && cell._type === 'heading';

const isSame = <Cell>(row: ProductRow<Cell> | undefined, cells: readonly Cell[]) =>
  row?.products.length === cells.length && cells.every((cell, index) => cell === row.products[index]);

/** Splits a list into rows. Unchanged rows keep their objects, so that another page only renders its own. */
export function productRows<Cell extends object>(
  cells: readonly Cell[],
  columns: number,
  previousRows: readonly ProductRow<Cell>[] = [],
) {
  const rows: ProductRow<Cell>[] = [];
  let cellsAbove = 0;
  for (let index = 0; index < cells.length; index += columns) {
    const line = cells.slice(index, index + columns);
    if (line[0] && isHeading(line[0])) cellsAbove = index + columns;
    const start = index - cellsAbove;
    const old = previousRows[rows.length];
    rows.push(old?.start === start && isSame(old, line) ? old : { products: line, start });
  }
  return rows;
}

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
