import { reportError } from '@/platform/errors';

const isPromise = (value: unknown): value is Promise<unknown> => value instanceof Promise;

/** Runs what a caller handed over. Its failure is reported, and `onFail` clears up whatever the caller left standing. */
export function attempt(run: (() => unknown) | undefined, where: string, onFail?: () => void) {
  const fail = (error: unknown) => {
    reportError(error, where);
    onFail?.();
  };
  try {
    const result = run?.();
    if (isPromise(result)) result.catch(fail);
  } catch (error) {
    fail(error);
  }
}
