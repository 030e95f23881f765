import { Sentry } from './sdk/sentry';

/**
 * Reports an error that the shopper can do nothing about. Only the stack is logged, because the error of a failed
 * request contains its headers.
 */
export function reportError(error: unknown, where: string) {
  console.error(where, error instanceof Error ? error.stack : error);
  Sentry.captureException(error);
}
