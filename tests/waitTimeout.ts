import { afterAll, vi } from 'vitest';

/** Busy machines are slow. Only content that never appears takes this long to fail. */
export const WAIT_TIMEOUT = 20_000;

const { waitFor } = vi;
// Test files share their worker, so another one may have patched this function already.
if (waitFor.name !== 'patiently')
  vi.waitFor = function patiently(callback, options) {
    const { interval, timeout = 0 } = typeof options === 'number' ? { timeout: options } : (options ?? {});
    return waitFor(callback, { interval, timeout: Math.max(timeout, WAIT_TIMEOUT) });
  };

// A dynamic import that is still loading when the file ends would fail the run, although every test has passed.
afterAll(() => vi.dynamicImportSettled());
