/*
 * Moves a fake clock to check when `whenCalm` resolves, depending on the calls that `awaited`
 * counts.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { awaited, whenCalm } from './calm';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

it('comes in the pause after the answers, and is held back by one that hangs only once', async () => {
  const told: string[] = [];
  let answer = () => {};
  void awaited(new Promise<void>((resolve) => (answer = resolve)));
  void whenCalm().then(() => told.push('first'));
  // The check after 300 ms finds the call still running and sets no new timer. Only the answer
  // starts another pause, which ends within the 500 ms below.
  await vi.advanceTimersByTimeAsync(2000);
  expect(told).toEqual([]);
  answer();
  await vi.advanceTimersByTimeAsync(500);
  expect(told).toEqual(['first']);

  void awaited(new Promise(() => {}));
  void whenCalm()
    .then(whenCalm)
    .then(whenCalm)
    .then(() => told.push('third'));
  await vi.advanceTimersByTimeAsync(9000);
  expect(told).toEqual(['first']);
  await vi.advanceTimersByTimeAsync(2000);
  expect(told).toEqual(['first', 'third']);
});
