import type { Brand, BrandIndex } from '@/services/brands/records';
import type { BrandList } from './brandList';

/** A range of a long list. */
export interface Chunk {
  /** The letter for which it was requested. */
  alpha: string;
  start: number;
  end: number;
}

const CHUNK_SIZE = 50;
const AT_ONCE = 2;

/** Inserts loaded brands into the list, starting at `start`. */
export const withBrands = (
  { alphaList, brandList }: BrandList,
  brands: readonly Brand[],
  start: number,
): BrandList => ({
  alphaList,
  brandList: brandList.map((entry, at) => {
    const { code, name, imageData } = brands[at - start] ?? {};
    return code && name ? { brandCode: code, name, url: imageData?.url, alpha: entry.alpha } : entry;
  }),
});

/** The whole list, with dots in place of brands that have not loaded yet. */
export function withPlaceholders({ alphaList, brandList }: BrandIndex): BrandList {
  const gaps = alphaList.flatMap(({ alpha, length }) =>
    Array.from({ length }, () => ({ brandCode: '', name: '...', alpha })),
  );
  return withBrands({ alphaList, brandList: gaps }, brandList, 0);
}

/** The next missing brands of a letter, or else of the one after it. */
export function missingChunkAt({ alphaList, brandList }: BrandList, letter: number): Chunk | undefined {
  const placeOf = (index: number) => alphaList.slice(0, index).reduce((sum, { length }) => sum + length, 0);
  const from = placeOf(letter);
  const to = placeOf(letter + 2);
  const start = brandList.findIndex(({ brandCode }, at) => at >= from && at < to && !brandCode);
  const alpha = brandList[start]?.alpha;
  return alpha === undefined ? undefined : { alpha, start, end: Math.min(start + CHUNK_SIZE, brandList.length - 1) };
}

/** Limits parallel requests, and starts with what the shopper is looking at. */
export function chunkQueue(
  fetchBrandList: (chunk: Chunk) => Promise<readonly Brand[]>,
  showBrands: (brands: readonly Brand[], start: number) => void,
) {
  let tasks: readonly Chunk[] = [];
  const runningTasks = new Set<Chunk>();
  function loadNextChunk() {
    const next = tasks.find((task) => !runningTasks.has(task));
    if (!next || runningTasks.size >= AT_ONCE) return;
    runningTasks.add(next);
    const finishTask = () => {
      runningTasks.delete(next);
      tasks = tasks.filter((task) => task !== next);
      loadNextChunk();
    };
    void fetchBrandList(next).then((brands) => {
      finishTask();
      if (brands.length > 0) showBrands(brands, next.start);
    }, finishTask);
  }
  return (wanted: Chunk) => {
    const known = tasks.find(({ alpha }) => alpha === wanted.alpha);
    tasks = [known ?? wanted, ...tasks.filter((task) => task !== known)];
    loadNextChunk();
  };
}
