import { reportError } from '@/platform/errors';

/** Does work that only measures: it begins at once, nobody waits for its end, and a failure never reaches the caller. */
export const quietly = (work: () => unknown) =>
  void new Promise((done) => done(work())).catch((error: unknown) => reportError(error, 'analytics'));
