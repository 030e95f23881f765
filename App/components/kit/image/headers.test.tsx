import { act, render } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { Image, ResizedImage } from '.';

// The version for phones: browsers send none of these headers.
vi.mock('@/platform/images/mediaHeaders', () => import('../../../platform/images/mediaHeaders.ts'));

const fetched = vi.fn(() => Promise.resolve(new Response('')));
vi.stubGlobal('fetch', fetched);

it('sends headers to the media servers, and loads an image only once despite re-renders', async () => {
  const style = { width: 10, height: 10 };
  const page = () => (
    <>
      <Image source={{ uri: 'https://media.example/a' }} style={style} />
      <ResizedImage source={{ uri: 'https://media.example/b', headers: { Authorization: 'me' } }} style={style} />
    </>
  );
  const { rerender } = render(page());
  for (let time = 0; time < 3; time += 1) await act(() => Promise.resolve(rerender(page())));

  const media = { 'User-Agent': 'ZUVAR/ (Android)', 'X-IM-Format': 'chrome' };
  expect(fetched.mock.calls).toEqual([
    ['https://media.example/a?imageresize=10_10', expect.objectContaining({ headers: media })],
    [
      'https://media.example/b?imageresize=10_10',
      expect.objectContaining({ headers: { Authorization: 'me', ...media } }),
    ],
  ]);
});
