interface SoldLabelRow {
  quantity: number;
  display: string;
}
/** Minimum sales for each label, unless the shop has configured its own. */
const DEFAULT_ROWS: readonly SoldLabelRow[] = [
  { quantity: 5, display: '' },
  { quantity: 99, display: '90+' },
  { quantity: 159, display: '100+' },
  { quantity: 992, display: '900+' },
  { quantity: 1999, display: '1K+' },
  { quantity: 29999, display: '20K+' },
  { quantity: 399999, display: '100K+' },
];

/** Invalid JSON gives no labels. */
function readRows(text: string): readonly SoldLabelRow[] {
  try {
    const rows: unknown = JSON.parse(text);
    return Array.isArray(rows) ? rows.filter((row) => typeof row?.display === 'string') : [];
  } catch {
    return [];
  }
}

/** The label for a quantity sold, such as "100+", or an empty string for low sales. `configured` is JSON. */
export const soldCountLabel = (sold: number, configured?: string) =>
  (configured ? readRows(configured) : DEFAULT_ROWS).findLast(({ quantity }) => quantity <= sold)?.display ?? '';

const wholeSteps = (count: number, step: number) => Math.floor(count / step);

/** "10+", "900+", "25k+" or "1.2M+"; exact up to 10, at 100 and above 100 million. */
export function shortCount(count: number) {
  if (count <= 10 || count === 100 || count > 100_000_000) return String(count);
  if (count < 100) return `${wholeSteps(count, 10) * 10}+`;
  if (count < 1000) return `${wholeSteps(count, 100) * 100}+`;
  return count < 1_000_000 ? `${wholeSteps(count, 1000)}k+` : `${wholeSteps(count, 100_000) / 10}M+`;
}
