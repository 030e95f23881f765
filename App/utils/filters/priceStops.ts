import type { PriceRange } from './filterQuery';

/** The prices of a facet's values, each once, from the lowest to the highest. */
export const priceStops = (values: readonly { code?: string }[] = []) =>
  [...new Set(values.map(({ code }) => Number.parseFloat(code ?? '')))].filter(Number.isFinite).sort((a, b) => a - b);

/** Where the ends of a range in whole dollars are among the prices. */
export const firstFrom = (stops: readonly number[], lowest: number) => {
  const at = stops.findIndex((stop) => Math.floor(stop) >= lowest);
  return at < 0 ? stops.length - 1 : at;
};
export const lastUpTo = (stops: readonly number[], highest: number) =>
  Math.max(
    0,
    stops.findLastIndex((stop) => Math.ceil(stop) <= highest),
  );

/**
 * What a chosen range means for the whole list. An end at the edge of what is left limits nothing, so that dearer products
 * come back when something else is unticked. Nothing when neither end limits anything.
 */
export function limitsOf(
  [lowest, highest]: PriceRange,
  left: readonly number[],
  whole: readonly number[],
): PriceRange | undefined {
  const [cheapest, dearest] = [Math.floor(whole[0] ?? 0), Math.ceil(whole.at(-1) ?? 0)];
  const from = lowest <= Math.floor(left[0] ?? 0) ? Math.min(lowest, cheapest) : lowest;
  const to = highest >= Math.ceil(left.at(-1) ?? 0) ? Math.max(highest, dearest) : highest;
  return from > cheapest || to < dearest ? [from, to] : undefined;
}

/** What becomes of a range when one of its ends has been typed: both stay within the prices that there are. */
export type Settle = (end: number, typed: PriceRange, whole: PriceRange) => PriceRange;

/** The typed end stops at the other one. A lowest price may lie below all prices: it limits nothing. */
export const stopped: Settle = (end, [lowest, highest], [, dearest]) =>
  end === 0
    ? [Math.floor(Math.min(lowest, highest)), highest]
    : [lowest, Math.floor(Math.max(lowest, Math.min(highest, dearest)))];

/** The typed end pushes the other one along. */
export const pushed: Settle = (end, [lowest, highest], [cheapest, dearest]) => {
  const held = (price: number) => Math.min(dearest, Math.max(cheapest, price));
  const [low, high] = [held(lowest), held(highest)];
  if (low <= high) return [low, high];
  return end === 0 ? [low, held(low + 1)] : [held(high - 1), high];
};
