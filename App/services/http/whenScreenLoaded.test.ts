import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { trackRequest, whenScreenLoaded } from './whenScreenLoaded';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

it('resolves when all requests have finished, and waits for a hanging one only once', async () => {
  const finished: string[] = [];
  let respond = () => {};
  void trackRequest(new Promise<void>((resolve) => (respond = resolve)));
  void whenScreenLoaded().then(() => finished.push('first'));
  await vi.advanceTimersByTimeAsync(2000);
  expect(finished).toEqual([]);
  respond();
  await vi.advanceTimersByTimeAsync(500);
  expect(finished).toEqual(['first']);

  void trackRequest(new Promise(() => {}));
  void whenScreenLoaded()
    .then(whenScreenLoaded)
    .then(whenScreenLoaded)
    .then(() => finished.push('third'));
  await vi.advanceTimersByTimeAsync(9000);
  expect(finished).toEqual(['first']);
  await vi.advanceTimersByTimeAsync(2000);
  expect(finished).toEqual(['first', 'third']);
});
