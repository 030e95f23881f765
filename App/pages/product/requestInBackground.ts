import { reportError } from '@/platform/errors';

/**
 * Sends a request without waiting for it. The HTTP client reports failed requests; anything else is a bug and is
 * reported here.
 */
export const requestInBackground = (ask: () => Promise<unknown>) =>
  void ask().catch((error: unknown) => {
    if (error instanceof Error) reportError(error, 'product page');
  });
