import { timeOf } from './clock';

const DAY = 24 * 3600 * 1000;

/**
 * Acts in each of these moments that comes within a day, such as the end of a sale. Returns a function that calls that
 * off.
 */
export function atTimes(dates: readonly (string | undefined)[], act: () => void) {
  const now = Date.now();
  const timers = dates
    .map((date) => (date ? timeOf(date, { now }) - now : 0))
    .filter((left) => left > 0 && left < DAY)
    .map((left) => setTimeout(act, left + 1));
  return () => timers.forEach(clearTimeout);
}
