const PAUSE = 5000;
/** A code that has not been seen for so long (ms) has left the view. */
const GONE = 1500;

/**
 * Lets one read of a code through, however often the camera reports it: the next is another code after a pause, or the
 * same one once it has left the view.
 */
export function createGate() {
  let passed = -Infinity;
  let last = { value: '', seen: -Infinity };
  return {
    isNew(value: string, now = Date.now()) {
      const isStill = value === last.value && now - last.seen < GONE;
      if (isStill) last.seen = now;
      if (!value || isStill || now - passed < PAUSE) return false;
      passed = now;
      last = { value, seen: now };
      return true;
    },
    /** The camera starts again, and may well see what it saw last. */
    resume(now = Date.now()) {
      last.seen = now + GONE;
    },
  };
}
