import { AsyncLocalStorage } from 'node:async_hooks';
import type { Context, MiddlewareHandler } from 'hono';
import { getCookie } from 'hono/cookie';

const currentRequest = new AsyncLocalStorage<Context>();

/** Makes the current request available to all code that handles it. */
export const withVisitor: MiddlewareHandler = (c, next) => currentRequest.run(c, next);

/** A setting that the visitor has made with the cookie `sandbox-<name>`. */
export function visitorSetting(name: string) {
  const c = currentRequest.getStore();
  return c && getCookie(c, `sandbox-${name}`);
}
