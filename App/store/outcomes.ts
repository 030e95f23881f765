import type { SagaGenerator } from 'typed-redux-saga';
import { Loading } from '@/components/loading/Loading';
import { reportError } from '@/platform/errors';
import { getHybrisErrorCode } from '@/services/http/HybrisErrorCodes';
import type { ApiError } from '@/services/http/options';
import { ignoringErrors } from './base/ignoringErrors';
import type { OutcomeCallbacks } from './cart/linesSlice';

/** Removes the messages of programming errors, which shoppers must not see. */
export const toUserFacingError = (error: unknown): ApiError =>
  error instanceof Error ? { message: '' } : (error as ApiError);

/** Calls all callbacks, even if one of them throws. */
export function callAll(...callbacks: ((() => void) | undefined)[]) {
  for (const callback of callbacks)
    try {
      callback?.();
    } catch (error) {
      reportError(error, 'store');
    }
}

export const callForEach = <Caller>(callers: readonly Caller[], how: (caller: Caller) => void) =>
  callAll(...callers.map((caller) => () => how(caller)));

/** Calls `onSuccess` or `onFailure`, and always `onFinally`, even when the work throws or is cancelled. */
export function* runWithCallbacks<Answer>(
  { onSuccess, onFailure, onFinally }: OutcomeCallbacks<Answer>,
  work: SagaGenerator<Answer>,
): SagaGenerator<Answer | undefined> {
  try {
    let answer: Answer;
    try {
      answer = yield* work;
    } catch (error) {
      // Failed requests reject with a plain object, so an `Error` is a bug.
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
 * Keeps the loading overlay open until the work is done, even if other work hides it. With `always`, it also stays when
 * the shopper goes back, so that they cannot save the same thing twice.
 */
export function* withBlockingLoader<Answer>(
  work: SagaGenerator<Answer>,
  { always = false } = {},
): SagaGenerator<Answer> {
  if (always) Loading.showAlways();
  const hideLoader = always ? Loading.hideAlways : Loading.hold();
  try {
    return yield* work;
  } finally {
    hideLoader();
  }
}

/** Runs a step under the loading overlay, and ignores its failure. */
export const ignoringErrorsWithLoader = <Args extends unknown[]>(step: (...args: Args) => SagaGenerator<void>) =>
  ignoringErrors((...args: Args) => withBlockingLoader(step(...args)));
