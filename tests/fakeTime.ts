import { vi } from 'vitest';

/** Runs hours of timers at once, in order. `breathe` waits for work that does not depend on timers. */
export function fakeTime(tunnel: { isCalm: boolean }, breathe: () => Promise<void>) {
  async function until(isOver: () => boolean) {
    const end = Date.now() + 1_000_000;
    for (await breathe(); !isOver(); await breathe()) {
      if (Date.now() > end) throw new Error('Blocked for ever');
      vi.advanceTimersToNextTimer();
    }
  }
  async function pass(ms: number) {
    let isOver = false;
    setTimeout(() => (isOver = true), ms);
    await until(() => isOver);
  }
  async function calmly<T>(work: () => Promise<T>) {
    const { isCalm } = tunnel;
    tunnel.isCalm = true;
    let isOver = false;
    const result = work();
    void result.catch(() => undefined).then(() => (isOver = true));
    await until(() => isOver);
    tunnel.isCalm = isCalm;
    return result;
  }
  return { until, pass, calmly };
}

/** Ends a fake clock. What still waits for it would otherwise hold up the next test's shopper for ever. */
export async function endFakeTime({ settle }: { settle: () => Promise<void> }) {
  if ('clock' in setTimeout) await fakeTime({ isCalm: true }, settle).pass(10_000);
  vi.useRealTimers();
}
