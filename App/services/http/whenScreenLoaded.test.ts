import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { trackRequest, whenScreenLoaded } from './whenScreenLoaded';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

it('resolves when all requests have finished, and waits for a hanging one only once', async () => {
  const told: string[] = [];
  let answer = () => {};
  void trackRequest(new Promise<void>((resolve) => (answer = resolve)));
  void whenScreenLoaded().then(() => told.push('first'));
  await vi.advanceTimersByTimeAsync(2000);
  expect(told).toEqual([]);
  answer();
  await vi.advanceTimersByTimeAsync(500);
  expect(told).toEqual(['first']);

  void trackRequest(new Promise(() => {}));
  void whenScreenLoaded()
    .then(whenScreenLoaded)
    .then(whenScreenLoaded)
    .then(() => told.push('third'));
  await vi.advanceTimersByTimeAsync(9000);
  expect(told).toEqual(['first']);
  await vi.advanceTimersByTimeAsync(2000);
  expect(told).toEqual(['first', 'third']);
});
