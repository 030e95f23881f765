/*
 * Tests how a long brand list is filled in pieces: where the next gap lies, and in which order
 * gaps are fetched. The queue test keeps the callbacks of each promise, so that it can settle
 * requests in an order of its own and look at the calls in between.
 */
import { expect, it, vi } from 'vitest';
import type { Brand } from '@/services/brands/records';
import { chunkQueue, missingChunkAt, withBrands, withPlaceholders, type Chunk } from './chunks';

/**
 * Stops before `to`. Each code equals the brand's position in the whole list.
 */
const brands = (from: number, to: number) =>
  Array.from({ length: to - from }, (_, at) => ({ code: `${from + at}`, name: `Brand ${from + at}` }));
const alphaList = [
  { alpha: 'A', length: 60 },
  { alpha: 'B', length: 1 },
  { alpha: 'C', length: 40 },
];

it('finds the missing brands of a letter, or else of the next one', () => {
  const list = withPlaceholders({ alphaList, brandList: brands(0, 5) });
  // Only 5 of 101 brands are loaded. The gap for A ends at 5 + 50 = 55, while the one for B would
  // end at 110 and is capped at the last index, 100.
  expect([0, 1, 2].map((letter) => missingChunkAt(list, letter))).toEqual([
    { alpha: 'A', start: 5, end: 55 },
    { alpha: 'B', start: 60, end: 100 },
    { alpha: 'C', start: 61, end: 100 },
  ]);
  const later = withBrands(list, brands(5, 60), 5);
  expect([missingChunkAt(later, 0)?.alpha, missingChunkAt(withBrands(later, brands(60, 101), 60), 0)]).toEqual([
    'B',
    undefined,
  ]);
  expect([later.brandList[59], later.brandList[60]]).toEqual([
    { brandCode: '59', name: 'Brand 59', alpha: 'A' },
    { brandCode: '', name: '...', alpha: 'B' },
  ]);
});

it('loads two chunks at a time, the latest request first, and continues after a failure', async () => {
  const waiting = new Map<string, { answer: (brands: readonly Brand[]) => void; fail: (error: Error) => void }>();
  const fetchBrandList = vi.fn(
    ({ alpha }: Chunk) => new Promise<readonly Brand[]>((answer, fail) => void waiting.set(alpha, { answer, fail })),
  );
  const place = vi.fn();
  const loadChunks = chunkQueue(fetchBrandList, place);
  const requestedLetters = () => fetchBrandList.mock.calls.map(([{ alpha }]) => alpha).join('');
  // A timer fires after the pending promise callbacks, so the queue has reacted by then.
  const waitForChunks = () => new Promise((done) => setTimeout(done));

  // A and B start at once and fill both slots. The second C moves the waiting C ahead of D instead
  // of adding another task, so C comes next.
  for (const alpha of 'ABCDC') loadChunks({ alpha, start: 7, end: 9 });
  expect(requestedLetters()).toBe('AB');
  waiting.get('B')?.fail(new Error('down'));
  await waitForChunks();
  expect(requestedLetters()).toBe('ABC');
  waiting.get('A')?.answer(brands(7, 9));
  await waitForChunks();
  expect(requestedLetters()).toBe('ABCD');
  expect(place.mock.calls).toEqual([[brands(7, 9), 7]]);
  // A failed chunk can be requested again.
  waiting.get('C')?.answer([]);
  loadChunks({ alpha: 'B', start: 7, end: 9 });
  await waitForChunks();
  expect(requestedLetters()).toBe('ABCDB');
});
