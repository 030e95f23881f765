import { AsyncLocalStorage } from 'node:async_hooks';
import type { Context, MiddlewareHandler } from 'hono';
import { getCookie } from 'hono/cookie';

export const HOUR = 3_600_000;
export const DAY = 24 * HOUR;
const AHEAD = 8 * HOUR;

/** How far (ms) the visitor's clock is ahead of the real one. */
const clockLead = new AsyncLocalStorage<number>();

/** The current time on the visitor's clock. */
export const now = () => Date.now() + (clockLead.getStore() ?? 0);

/** Midnight in Hong Kong, this many days from today. */
export const midnight = (days: number, today = now()) => (Math.floor((today + AHEAD) / DAY) + days) * DAY - AHEAD;

const openedAt = Date.now();
/**
 * Midnight, this many days after the sandbox started. Unlike `midnight`, it doesn't change when a visitor moves the
 * clock forward.
 */
export const midnightAfterStart = (days: number) => midnight(days, openedAt);
/** The number of days until then, including today. */
export const daysUntil = (time: number) => Math.round((time - midnight(0)) / DAY);

/** A timestamp in the platform's format: local time with the UTC offset. */
export const localTime = (time: number) => new Date(time + AHEAD).toISOString().replace(/\.\d+Z$/, '+08:00');

/** Time (ms) until it is next "20:30" in Hong Kong, or until "2027-02-05T20:30". */
function timeUntil(time: string) {
  const hasDate = time.includes('T');
  const today = localTime(Date.now()).slice(0, 11);
  const wait = Date.parse(`${hasDate ? time : today + time}:00+08:00`) - Date.now();
  if (Number.isNaN(wait)) return 0;
  return wait < 0 && !hasDate ? wait + DAY : wait;
}

/** With the cookie `sandbox-time=20:30`, a visitor's clock starts at that time and continues from there. */
export function visitorsClock() {
  const leads = new Map<string, number>();
  const leadOf = (c: Context) => {
    const time = getCookie(c, 'sandbox-time');
    if (!time) return 0;
    const known = leads.get(time) ?? timeUntil(time);
    leads.set(time, known);
    return known;
  };
  const applyClock: MiddlewareHandler = (c, next) => clockLead.run(leadOf(c), next);
  /** Sets the clock of the app's page too, which would otherwise use the browser's time. */
  const addPageClock = (page: string, c: Context) =>
    page.replace(
      '<head>',
      `<head><script>
        globalThis.Date = new Proxy(Date, {
          construct: (Real, given, target) =>
            Reflect.construct(Real, given.length ? given : [Real.now() + ${leadOf(c)}], target),
          get: (Real, name) => (name === 'now' ? () => Real.now() + ${leadOf(c)} : Reflect.get(Real, name)),
        });
      </script>`,
    );
  return { runs: applyClock, inPage: addPageClock };
}
