import type { Context } from 'hono';

/** NaN for "null", which browsers send as the origin of a frame that has none. */
export const portOf = (url: string) => (URL.canParse(url) ? Number(new URL(url).port || 80) : NaN);

/** The origin of the commerce platform and of all web pages, for a request to the app's back end: the next port. */
export function shopOriginFor(c: Context) {
  const address = new URL(c.req.url);
  address.port = String(portOf(c.req.url) + 1);
  return address.origin;
}

/** Data files contain {shop} in place of the web pages' origin, which is different in every test. */
export const withShopOrigin = <Value>(value: Value, origin: string) =>
  JSON.parse(JSON.stringify(value).replaceAll('{shop}', origin)) as Value;
