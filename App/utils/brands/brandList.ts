import type { BrandGroup } from '@/services/brands/records';

export interface BrandListEntry {
  brandCode: string;
  name: string;
  url?: string;
  /** The letter under which it is listed. */
  alpha: string;
}

/** The letters with their number of brands, and the brands in the same order. */
export interface BrandList {
  alphaList: readonly { alpha: string; length: number }[];
  brandList: readonly BrandListEntry[];
}

function listOf(brandList: readonly BrandListEntry[]): BrandList {
  const counts = new Map<string, number>();
  for (const { alpha } of brandList) counts.set(alpha, (counts.get(alpha) ?? 0) + 1);
  return { alphaList: [...counts].map(([alpha, length]) => ({ alpha, length })), brandList };
}

/** The server has already sorted the brands. */
export const brandListOf = (groups: readonly BrandGroup[]) =>
  listOf(
    groups.flatMap(({ prefix, brands }) =>
      (brands ?? []).flatMap(({ code, name, imageData }) =>
        // Brands without a name cannot be listed.
        name ? { brandCode: code, name, url: imageData?.url, alpha: prefix } : [],
      ),
    ),
  );

export const filterBrandsByName = ({ brandList }: BrandList, keyword: string) =>
  listOf(brandList.filter(({ name }) => name.toUpperCase().includes(keyword.trim().toUpperCase())));

export const BRAND_ROW_HEIGHT = 40;
export const BRAND_HEADING_HEIGHT = 20;
export type Row = { alpha: string; brand?: BrandListEntry };

/** The rows of the list, with each letter above its brands, and their offsets, so that nothing has to be measured. */
export function brandRows({ alphaList, brandList }: BrandList) {
  const rows: Row[] = [];
  const offsets: number[] = [];
  /** Indexes of the letters among the rows. */
  const headings: number[] = [];
  let offset = 0;
  let first = 0;
  const addRow = (row: Row, height: number) => {
    rows.push(row);
    offsets.push(offset);
    offset += height;
  };
  for (const { alpha, length } of alphaList) {
    headings.push(rows.length);
    addRow({ alpha }, BRAND_HEADING_HEIGHT);
    for (const brand of brandList.slice(first, first + length)) addRow({ alpha, brand }, BRAND_ROW_HEIGHT);
    first += length;
  }
  return { rows, offsets, headings, height: offset };
}
