import type { SagaGenerator } from 'typed-redux-saga';
import { reportError } from '@/platform/errors';

/**
 * A step whose failure must not stop its caller: it then gives nothing. A refused or lost request has been reported
 * by the HTTP client, which rejects with a plain record; an `Error` is a fault of our own.
 */
export const quietly = <Args extends unknown[], Result>(step: (...args: Args) => SagaGenerator<Result>) =>
  function* (...args: Args): SagaGenerator<Result | undefined> {
    try {
      return yield* step(...args);
    } catch (error) {
      if (error instanceof Error) reportError(error, 'worker');
      return undefined;
    }
  };
