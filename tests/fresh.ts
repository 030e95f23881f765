import { vi } from 'vitest';

declare global {
  /** The timers that were started in this worker. */
  var startedTimers: Set<ReturnType<typeof setTimeout>> | undefined;
}

function trackTimers() {
  const timers = new Set<ReturnType<typeof setTimeout>>();
  for (const name of ['setTimeout', 'setInterval'] as const) {
    const start = globalThis[name] as (...args: unknown[]) => ReturnType<typeof setTimeout>;
    const track = (...args: unknown[]) => {
      const timer = start(...args);
      timers.add(timer);
      return timer;
    };
    Object.assign(globalThis, { [name]: Object.assign(track, start) });
  }
  return timers;
}

vi.useRealTimers();
// Timers of the last test file could load modules into this one's registry before its mocks are in place.
globalThis.startedTimers ??= trackTimers();
for (const timer of globalThis.startedTimers) clearTimeout(timer);
globalThis.startedTimers.clear();
await globalThis.turnPage?.();
vi.resetModules();
await import('./texts');
