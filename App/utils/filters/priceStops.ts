/** The prices of a facet's values, each once, from the lowest to the highest. */
export const priceStops = (values: readonly { code?: string }[] = []) =>
  [...new Set(values.map(({ code }) => Number.parseFloat(code ?? '')))].filter(Number.isFinite).sort((a, b) => a - b);

export const nearestStop = (stops: readonly number[], price: number) =>
  stops.reduce(
    (nearest, stop, at) => (Math.abs(stop - price) < Math.abs((stops[nearest] ?? 0) - price) ? at : nearest),
    0,
  );
