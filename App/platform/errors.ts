import { Sentry } from './sdk/sentry';

/** The one place that errors nobody can act on are reported to. A failed request carries its headers, so only its stack is logged. */
export function reportError(error: unknown, where: string) {
  console.error(where, error instanceof Error ? error.stack : error);
  Sentry.captureException(error);
}
