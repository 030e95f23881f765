import { expect, it, vi } from 'vitest';
import { scheduleAt } from './scheduleAt';

const HOUR = 3_600_000;

it('notices the end of a sale that the phone has slept through', () => {
  vi.useFakeTimers();
  const end = vi.fn();
  scheduleAt([new Date(Date.now() + HOUR).toISOString()], end);
  // Timers stand still meanwhile.
  vi.setSystemTime(Date.now() + 8 * HOUR);
  vi.advanceTimersByTime(2000);
  expect(end).toHaveBeenCalledOnce();
});
