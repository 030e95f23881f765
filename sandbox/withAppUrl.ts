import type { Context } from 'hono';

/** Data files contain {app} in place of the shop's origin, which is different in every test. */
export function withAppUrl<Value>(value: Value, c: Context, isCommerce = false): Value {
  const address = new URL(c.req.url);
  // The commerce platform uses the next port, and has no web pages.
  if (isCommerce) address.port = String(Number(address.port) - 1);
  return JSON.parse(JSON.stringify(value).replaceAll('{app}', address.origin)) as Value;
}
