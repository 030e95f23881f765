import type { Context } from 'hono';

/** Data files write {app} for the address that the shop is visited at, which is another one in every test. */
export const withAddresses = <Value>(value: Value, c: Context): Value =>
  JSON.parse(JSON.stringify(value).replaceAll('{app}', new URL(c.req.url).origin)) as Value;
