import { reportError } from '@/platform/errors';

const isPromise = (value: unknown): value is Promise<unknown> => value instanceof Promise;

/** Runs a caller's function. If it fails, the error is reported and `onFail` cleans up. */
export function runSafely(run: (() => unknown) | undefined, where: string, onFail?: () => void) {
  const handleError = (error: unknown) => {
    reportError(error, where);
    onFail?.();
  };
  try {
    const result = run?.();
    if (isPromise(result)) result.catch(handleError);
  } catch (error) {
    handleError(error);
  }
}
