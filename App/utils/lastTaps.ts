const waiting = new Set<() => void>();

/**
 * Runs `finish` after a delay, or immediately if `flushPendingTaps` is called before that, for example when the app goes to
 * the background. Returns a function that cancels it.
 */
export function scheduleAfterTap(finish: () => void, time: number) {
  const callOff = () => {
    clearTimeout(timer);
    waiting.delete(run);
  };
  const run = () => {
    callOff();
    finish();
  };
  const timer = setTimeout(run, time);
  waiting.add(run);
  return callOff;
}

export const flushPendingTaps = () => waiting.forEach((run) => run());
