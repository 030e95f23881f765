import { AsyncLocalStorage } from 'node:async_hooks';
import type { MiddlewareHandler } from 'hono';
import { getCookie } from 'hono/cookie';

const asked = new AsyncLocalStorage<readonly string[]>();

/** For a visitor with the cookie `sandbox-restocked=301300,102001` these products are there again. */
export const restocking: MiddlewareHandler = (c, next) =>
  asked.run(getCookie(c, 'sandbox-restocked')?.split(',') ?? [], next);

export const isRestocked = (code: string) => asked.getStore()?.includes(code) ?? false;
