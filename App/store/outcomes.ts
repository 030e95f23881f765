import type { SagaGenerator } from 'typed-redux-saga';
import { Loading } from '@/components/loading/Loading';
import { reportError } from '@/platform/errors';
import { getHybrisErrorCode } from '@/services/http/HybrisErrorCodes';
import type { ApiError } from '@/services/http/options';
import { quietly } from './base/quietly';
import type { Outcomes } from './cart/linesSlice';

/** A failure in a form fit for shoppers: messages of programming errors are only for us. */
export const toUserFacingError = (error: unknown): ApiError =>
  error instanceof Error ? { message: '' } : (error as ApiError);

/** Calls all callbacks, even if one of them fails. */
export function tell(...callbacks: ((() => void) | undefined)[]) {
  for (const callback of callbacks)
    try {
      callback?.();
    } catch (error) {
      reportError(error, 'store');
    }
}

export const tellEach = <Caller>(callers: readonly Caller[], how: (caller: Caller) => void) =>
  tell(...callers.map((caller) => () => how(caller)));

/** Ends a request with exactly one of its outcomes, also when its work fails or is cancelled. */
export function* runWithCallbacks<Answer>(
  { onSuccess, onFailure, onFinally }: Outcomes<Answer>,
  work: SagaGenerator<Answer>,
): SagaGenerator<Answer | undefined> {
  try {
    let answer: Answer;
    try {
      answer = yield* work;
    } catch (error) {
      // A refusal is a plain record; an error is a fault of ours.
      if (error instanceof Error) reportError(error, 'store');
      onFailure?.(getHybrisErrorCode(error as ApiError));
      return undefined;
    }
    onSuccess?.(answer);
    return answer;
  } finally {
    onFinally?.();
  }
}

/**
 * Covers the app until the work is done, whatever else ends meanwhile; with `always`, even when the shopper goes back.
 * What is being saved could otherwise be saved twice.
 */
export function* withBlockingLoader<Answer>(
  work: SagaGenerator<Answer>,
  { always = false } = {},
): SagaGenerator<Answer> {
  if (always) Loading.showAlways();
  const uncover = always ? Loading.hideAlways : Loading.hold();
  try {
    return yield* work;
  } finally {
    uncover();
  }
}

/** A step that covers the app, and whose failure is harmless. */
export const quietlyWithLoader = <Args extends unknown[]>(step: (...args: Args) => SagaGenerator<void>) =>
  quietly((...args: Args) => withBlockingLoader(step(...args)));
