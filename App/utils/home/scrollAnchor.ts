import type { HomeScrollSnapshot } from './HomeScrollMemory';

type Anchor = NonNullable<HomeScrollSnapshot['anchor']>;
/** By row index; undefined until the row has been rendered. */
export type RowHeights = readonly (number | undefined)[];

const clamp = (offset: number, maxOffset: number) => Math.min(Math.max(0, maxOffset), Math.max(0, offset));

/** The row at the position `y`, and how far into that row it is. The first row begins at `start`. */
export function computeHomeScrollAnchor(y: number, start: number, heights: RowHeights): Anchor | null {
  if (y <= start) return null;
  let top = start;
  for (let index = 0; index < heights.length; index++) {
    const height = heights[index];
    if (height === undefined) return null;
    if (height > 0 && y < top + height) return { index, fraction: (y - top) / height };
    top += height;
  }
  return null;
}

/** The current position of an anchor, or null while the height of a row is missing. */
export function resolveHomeScrollAnchor({ index, fraction }: Anchor, start: number, heights: RowHeights) {
  let top = start;
  for (let row = 0; row < index; row++) {
    const height = heights[row];
    if (height === undefined) return null;
    top += height;
  }
  const height = heights[index];
  return height === undefined ? null : top + height * clamp(fraction, 1);
}

export const proportionalHomeScrollOffset = (saved: HomeScrollSnapshot, maxOffset: number) =>
  saved.maxOffset > 0 ? (clamp(saved.offset, saved.maxOffset) / saved.maxOffset) * maxOffset : saved.offset;

/** The scroll offset that restores what was visible. The header covers the first `topInset` points of the list. */
export function resolveHomeScrollTarget(
  savedScroll: HomeScrollSnapshot,
  start: number,
  heights: RowHeights,
  maxOffset: number,
  topInset = 0,
) {
  if (savedScroll.offset + topInset <= start) return { offset: clamp(savedScroll.offset, maxOffset), exact: true };
  const position = savedScroll.anchor && resolveHomeScrollAnchor(savedScroll.anchor, start, heights);
  return position === null
    ? { offset: clamp(proportionalHomeScrollOffset(savedScroll, maxOffset), maxOffset), exact: false }
    : { offset: clamp(position - topInset, maxOffset), exact: true };
}
