import { Sentry } from './sdk/sentry';

/** In browsers, code that fails to load. That is rarely a bug: mostly, the connection was lost. */
const CODE_NOT_LOADED = 'AsyncRequireError';

/**
 * Reports an error that the shopper can do nothing about. Only the stack is logged, because the error of a failed
 * request contains its headers.
 */
export function reportError(error: unknown, where: string) {
  console.error(where, error instanceof Error ? error.stack : error);
  // Crash reports leave out handled errors without this mark. Failed requests need none: they reject with a plain
  // object, and the HTTP client reports them.
  if (error instanceof Error && error.name !== CODE_NOT_LOADED) Object.assign(error, { debugLog: true });
  Sentry.captureException(error);
}
