import { type DateInput, toTimestamp } from './clock';

const SECOND = 1000;

/**
 * Calls `callback` at each of these times, such as the end of a sale. Returns a function that cancels this. It looks at
 * the clock again and again, because timers stand still while the phone sleeps.
 */
export function scheduleAt(dates: readonly DateInput[], callback: () => void) {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const wait = (times: readonly number[]) => {
    const now = Date.now();
    const later = times.filter((time) => time >= now);
    const left = Math.min(...later) - now;
    if (later.length) timer = setTimeout(wait, Math.min(left + 1, SECOND), later);
    if (later.length < times.length) callback();
  };
  const now = Date.now();
  wait(dates.flatMap((date) => (date ? toTimestamp(date) : [])).filter((time) => time >= now));
  return () => clearTimeout(timer);
}
