import type { SagaGenerator } from 'typed-redux-saga';
import { reportError } from '@/platform/errors';

/**
 * Swallows the step's errors and returns undefined, so that the caller can continue. Failed requests reject with a
 * plain object and have been reported by the HTTP client, so only an `Error`, which is a bug, is reported here.
 */
export const ignoringErrors = <Args extends unknown[], Result>(step: (...args: Args) => SagaGenerator<Result>) =>
  function* (...args: Args): SagaGenerator<Result | undefined> {
    try {
      return yield* step(...args);
    } catch (error) {
      if (error instanceof Error) reportError(error, 'worker');
      return undefined;
    }
  };
