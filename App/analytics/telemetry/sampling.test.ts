/*
 * Checks the sampler and the remote config gate at the edges of their ranges, and when cached
 * settings are read again.
 */
import { expect, it, vi } from 'vitest';
import { createRemoteConfigGate, createSampler } from './sampling';

// The comparison is strict, so a draw equal to the share of 0.25 is not sampled. NaN fails both
// comparisons and is never sampled.
it.each([
  [-1, 0, false],
  [0, 0, false],
  [NaN, 0, false],
  [0.25, 0.2499, true],
  [0.25, 0.25, false],
  [1, 0.9999, true],
  [2, 0.9999, true],
])('samples a share of %s with the random number %s: %s', (share, draw, expected) =>
  expect(createSampler(() => draw).shouldSample(share)).toBe(expected),
);

// The switch compares text, so 0.0 leaves the event on, although the percentage reads it as the
// number 0.
it.each<[value: string | undefined, isOn: boolean, percent: number]>([
  [undefined, true, 25],
  ['', true, 25],
  [' FALSE ', false, 25],
  ['falsehood', true, 25],
  ['0', false, 0],
  ['0.0', true, 0],
  ['12.5', true, 12.5],
  ['-3', true, 0],
  ['250', true, 100],
  ['abc', true, 25],
])('reads the setting %s', (value, isOn, percent) => {
  const gate = createRemoteConfigGate();
  gate.setReader((key) => (key === 'telemetry.one' ? value : 'wrong key'));
  expect([gate.isEnabled('one'), gate.samplePct('one', 25)]).toEqual([isOn, percent]);
});

it('caches each setting until the values are refetched', async () => {
  const gate = createRemoteConfigGate();
  const read = vi.fn(() => undefined as string | undefined);
  gate.setReader(read, () => Promise.reject(new Error('offline')));
  expect([gate.isEnabled('one'), gate.isEnabled('one'), read.mock.calls.length]).toEqual([true, true, 1]);
  read.mockReturnValue('0');
  expect(gate.isEnabled('one')).toBe(true);
  // The reader already returns 0, but the cached setting hides that until this call, whose
  // rejected request still empties the cache.
  await gate.refetch().catch(() => undefined);
  expect(gate.isEnabled('one')).toBe(false);
});
