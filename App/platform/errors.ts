import { Platform } from 'react-native';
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

/**
 * On phones, an unexpected error in a tap or a timer would close the app, even during a payment. Browsers only log it.
 * Errors in rendering are not affected: without its screens, the app is better closed.
 */
export function surviveErrors() {
  if (Platform.OS !== 'web' && !__DEV__) ErrorUtils.setGlobalHandler((error) => reportError(error, 'uncaught'));
}
