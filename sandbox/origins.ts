import type { Context } from 'hono';

/** The origin of the commerce platform and of all web pages, for a request to the app's back end: the next port. */
export function shopOriginFor(c: Context) {
  const address = new URL(c.req.url);
  address.port = String(Number(address.port || 80) + 1);
  return address.origin;
}

/** Data files contain {shop} in place of the web pages' origin, which is different in every test. */
export const withShopOrigin = <Value>(value: Value, origin: string) =>
  JSON.parse(JSON.stringify(value).replaceAll('{shop}', origin)) as Value;
