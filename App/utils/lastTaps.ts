const pendingTaps = new Set<() => void>();

/**
 * Runs `finish` after a delay, or immediately if `flushPendingTaps` is called before that, for example when the app goes to
 * the background. Returns a function that cancels it.
 */
export function scheduleAfterTap(finish: () => void, time: number) {
  const cancelRun = () => {
    clearTimeout(timer);
    pendingTaps.delete(runNow);
  };
  const runNow = () => {
    cancelRun();
    finish();
  };
  const timer = setTimeout(runNow, time);
  pendingTaps.add(runNow);
  return cancelRun;
}

export const flushPendingTaps = () => pendingTaps.forEach((run) => run());
