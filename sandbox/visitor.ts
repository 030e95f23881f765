import { AsyncLocalStorage } from 'node:async_hooks';
import type { Context, MiddlewareHandler } from 'hono';
import { getCookie } from 'hono/cookie';

const asking = new AsyncLocalStorage<Context>();

/** Tells everything that handles a request who sent it. */
export const visiting: MiddlewareHandler = (c, next) => asking.run(c, next);

/** What the visitor has set: the cookie `sandbox-` and the name. */
export function wish(name: string) {
  const c = asking.getStore();
  return c && getCookie(c, `sandbox-${name}`);
}
