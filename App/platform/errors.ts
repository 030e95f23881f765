import { Sentry } from './sdk/sentry';

/** In browsers, code and fonts that fail to load. That is rarely a bug: mostly, the connection was lost. */
const NOT_LOADED = ['AsyncRequireError', 'NetworkError'];

/**
 * Reports an error that the shopper can do nothing about. Only the stack is logged, because the error of a failed
 * request contains its headers.
 */
export function reportError(error: unknown, where: string) {
  console.error(where, error instanceof Error ? error.stack : error);
  // Crash reports leave out handled errors without this mark. Failed requests need none: they reject with a plain
  // object, and the HTTP client reports them.
  if (error instanceof Error && !NOT_LOADED.includes(error.name)) Object.assign(error, { debugLog: true });
  Sentry.captureException(error);
}
