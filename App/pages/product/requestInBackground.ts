import { reportError } from '@/platform/errors';

/**
 * Sends a request without waiting for it. The HTTP client reports failed requests; anything else is a bug and is
 * reported here.
 */
export const requestInBackground = (request: () => Promise<unknown>) =>
  void request().catch((error: unknown) => {
    if (error instanceof Error) reportError(error, 'product page');
  });
