import type { Product } from '@/services/product/records';

/** A line of cards. */
export interface ProductRow {
  products: readonly Product[];
  /** The place of its first product in the list. */
  start: number;
}

const isSame = (row: ProductRow | undefined, products: readonly Product[]) =>
  row?.products.length === products.length && products.every((product, index) => product === row.products[index]);

/** Cuts a list into lines. Lines that have not changed stay the same records, so that a further page draws only its own. */
export function productRows(products: readonly Product[], columns: number, before: readonly ProductRow[] = []) {
  const rows: ProductRow[] = [];
  for (let start = 0; start < products.length; start += columns) {
    const line = products.slice(start, start + columns);
    const old = before[rows.length];
    rows.push(old?.start === start && isSame(old, line) ? old : { products: line, start });
  }
  return rows;
}
