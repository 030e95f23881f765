import { afterEach, beforeEach, expect, it, vi } from 'vitest';

const requests: { uri: string; answer: (width: number) => void; fail: () => void }[] = [];
vi.doMock('@/platform/images/imageSize', () => ({
  imageSize: (uri: string) =>
    new Promise((resolve, reject) => {
      requests.push({
        uri,
        answer: (width) => resolve({ width, height: 2 * width }),
        fail: () => reject(new Error('no')),
      });
    }),
}));

const load = async () => (await import('./ImageSizeLoader')).ImageSizeLoader;
let ImageSizeLoader: Awaited<ReturnType<typeof load>>;
beforeEach(async () => {
  vi.useFakeTimers();
  vi.resetModules();
  requests.length = 0;
  ImageSizeLoader = await load();
});
afterEach(() => void vi.useRealTimers());

const settle = () => vi.advanceTimersByTimeAsync(0);
const uris = () => requests.map(({ uri }) => uri).join('');

it('measures five images at a time, and each only once for all callers', async () => {
  const onSize = vi.fn();
  for (const uri of 'abcdefgaf') ImageSizeLoader(uri, onSize);
  expect(uris()).toBe('abcde');
  requests[1]?.answer(10);
  await settle();
  expect(uris()).toBe('abcdef');
  requests[0]?.answer(30);
  await settle();
  expect(uris()).toBe('abcdefg');
  expect(onSize.mock.calls).toEqual([[{ uri: 'b', w: 10, h: 20 }], [{ uri: 'a', w: 30, h: 60 }]]);

  const late = vi.fn();
  ImageSizeLoader('a', late);
  expect(late).toHaveBeenCalledWith({ uri: 'a', w: 30, h: 60 });
});

it('retries after a failure: automatically while a caller is waiting, and on the next request', async () => {
  const onSize = vi.fn();
  ImageSizeLoader('a', onSize);
  for (const pause of [2000, 8000, 60_000]) {
    requests.at(-1)?.fail();
    await vi.advanceTimersByTimeAsync(pause);
  }
  expect(uris()).toBe('aaa');
  const other = vi.fn();
  ImageSizeLoader('a', other);
  requests.at(-1)?.answer(10);
  await settle();
  expect([onSize.mock.calls.length, other.mock.calls.length]).toEqual([1, 1]);
});

it('skips images that are no longer needed', async () => {
  const cancels = Array.from('abcdefg', (uri) => ImageSizeLoader(uri, vi.fn()));
  cancels[5]?.();
  requests[0]?.answer(1);
  await settle();
  expect(uris()).toBe('abcdeg');
});
