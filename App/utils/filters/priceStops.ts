/** The prices of a facet's values, each once, from the lowest to the highest. */
export const priceStops = (values: readonly { code?: string }[] = []) =>
  [...new Set(values.map(({ code }) => Number.parseFloat(code ?? '')))].filter(Number.isFinite).sort((a, b) => a - b);

/** Where the ends of a range in whole dollars stand among the prices. */
export const firstFrom = (stops: readonly number[], lowest: number) => {
  const at = stops.findIndex((stop) => Math.floor(stop) >= lowest);
  return at < 0 ? stops.length - 1 : at;
};
export const lastUpTo = (stops: readonly number[], highest: number) =>
  Math.max(
    0,
    stops.findLastIndex((stop) => Math.ceil(stop) <= highest),
  );
