import { reportError } from '@/platform/errors';

/** Sends a request that nothing waits for. If it fails, the HTTP client has already reported that. */
export const inPassing = (ask: () => Promise<unknown>) =>
  void ask().catch((error: unknown) => {
    if (error instanceof Error) reportError(error, 'product page');
  });
