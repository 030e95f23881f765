import { reportError } from '@/platform/errors';

/** Asks for something that nothing waits for. When it is refused or lost, the HTTP client has reported that. */
export const inPassing = (ask: () => Promise<unknown>) =>
  void ask().catch((error: unknown) => {
    if (error instanceof Error) reportError(error, 'product page');
  });
