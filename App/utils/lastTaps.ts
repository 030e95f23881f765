const waiting = new Set<() => void>();

/**
 * Runs what a tap sets going after a moment; at once when the app is left before that. Returns a function to call it
 * off.
 */
export function afterTap(finish: () => void, time: number) {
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

export const finishTaps = () => waiting.forEach((run) => run());
