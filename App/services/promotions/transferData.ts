/** The app's filter names, and the parameters that the shop's lists expect. */
const NAMES = {
  brand: 'brandCodes',
  category: 'categoryCodes',
  offers: 'offerCodes',
  origin: 'originCodes',
  advancedColour: 'colorCodes',
  advancedSize: 'sizeUnits',
};

/** Renames the filters of a request in place. */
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
