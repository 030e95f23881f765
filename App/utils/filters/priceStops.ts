import type { PriceRange } from './filterQuery';

/** The distinct prices of a facet's values, in ascending order. */
export function priceStops(values: readonly { code?: string }[] = []) {
  const prices = values.map(({ code }) => Number.parseFloat(code ?? '')).filter(Number.isFinite);
  return [...new Set(prices)].sort((a, b) => a - b);
}

/** The indexes of a range's ends among the prices; the range is in whole dollars. */
export const lowestStopIndex = (stops: readonly number[], lowest: number) => {
  const at = stops.findIndex((stop) => Math.floor(stop) >= lowest);
  return at < 0 ? stops.length - 1 : at;
};
export const highestStopIndex = (stops: readonly number[], highest: number) =>
  Math.max(
    0,
    stops.findLastIndex((stop) => Math.ceil(stop) <= highest),
  );

/**
 * The limits that a chosen range sets for the whole list. An end at the edge of the remaining prices sets no limit, so
 * that more expensive products return when another filter is removed. Undefined if neither end sets a limit.
 */
export function priceLimitsOf(
  [lowest, highest]: PriceRange,
  remainingPrices: readonly number[],
  allPrices: readonly number[],
): PriceRange | undefined {
  const cheapest = Math.floor(allPrices[0] ?? 0);
  const dearest = Math.ceil(allPrices.at(-1) ?? 0);
  const from = lowest <= Math.floor(remainingPrices[0] ?? 0) ? Math.min(lowest, cheapest) : lowest;
  const to = highest >= Math.ceil(remainingPrices.at(-1) ?? 0) ? Math.max(highest, dearest) : highest;
  return from > cheapest || to < dearest ? [from, to] : undefined;
}

/** Corrects a range after one of its ends was typed, so that both stay within the available prices. */
export type CorrectRange = (end: number, typed: PriceRange, whole: PriceRange) => PriceRange;

/** The typed end stops at the other one. A lowest price below all prices is allowed, because it limits nothing. */
export const stopAtOtherEnd: CorrectRange = (end, [lowest, highest], [, dearest]) =>
  end === 0
    ? [Math.floor(Math.min(lowest, highest)), highest]
    : [lowest, Math.floor(Math.max(lowest, Math.min(highest, dearest)))];

/** The typed end pushes the other one along. */
export const pushOtherEnd: CorrectRange = (end, [lowest, highest], [cheapest, dearest]) => {
  const clampPrice = (price: number) => Math.min(dearest, Math.max(cheapest, price));
  const low = clampPrice(lowest);
  const high = clampPrice(highest);
  if (low <= high) return [low, high];
  return end === 0 ? [low, clampPrice(low + 1)] : [clampPrice(high - 1), high];
};
