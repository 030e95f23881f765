/** The first, current and last page, with three in a row near either end. `undefined` marks a gap. */
export function paginationItems(current: number, count: number): readonly (number | undefined)[] {
  if (count <= 5) return Array.from({ length: count }, (_, index) => index + 1);
  if (current <= 3) return [1, 2, 3, undefined, count];
  if (current >= count - 2) return [1, undefined, count - 2, count - 1, count];
  return [1, undefined, current, undefined, count];
}
