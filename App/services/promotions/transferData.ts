/** What a list is asked for by, as the app's filters call it, and as the shop's lists do. */
const NAMES = {
  brand: 'brandCodes',
  category: 'categoryCodes',
  offers: 'offerCodes',
  origin: 'originCodes',
  advancedColour: 'colorCodes',
  advancedSize: 'sizeUnits',
};

/** Renames the filters of a request, in the request itself. */
export function transferData(request: Record<string, unknown>) {
  if ('priceLimit' in request) {
    const { min, max } = (request.priceLimit ?? {}) as { min?: number; max?: number };
    Object.assign(request, { minPrice: min, maxPrice: max });
    delete request.priceLimit;
  }
  for (const [name, sent] of Object.entries(NAMES)) {
    if (!(name in request)) continue;
    request[sent] = request[name];
    delete request[name];
  }
  if (request.buyItagain === true) delete request.query;
  return request;
}
