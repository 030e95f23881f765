import { Sentry } from './sdk/sentry';

/** Reports an error that the shopper can do nothing about. Only its stack is logged, because a failed request carries its headers. */
export function reportError(error: unknown, where: string) {
  console.error(where, error instanceof Error ? error.stack : error);
  Sentry.captureException(error);
}
