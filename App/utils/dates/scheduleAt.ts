import { toTimestamp } from './clock';

const DAY = 24 * 3600 * 1000;

/**
 * Calls `act` at each of these times that is less than a day away, such as the end of a sale. Returns a function that
 * cancels this.
 */
export function scheduleAt(dates: readonly (string | undefined)[], act: () => void) {
  const now = Date.now();
  const timers = dates
    .map((date) => (date ? toTimestamp(date, { now }) - now : 0))
    .filter((left) => left > 0 && left < DAY)
    .map((left) => setTimeout(act, left + 1));
  return () => timers.forEach(clearTimeout);
}
