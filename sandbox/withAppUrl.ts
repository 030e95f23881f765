import type { Context } from 'hono';

/** Data files contain {app} in place of the shop's origin, which is different in every test. */
export const withAppUrl = <Value>(value: Value, c: Context): Value =>
  JSON.parse(JSON.stringify(value).replaceAll('{app}', new URL(c.req.url).origin)) as Value;
