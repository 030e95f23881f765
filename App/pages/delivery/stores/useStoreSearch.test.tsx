import { act, renderHook, waitFor } from '@testing-library/react';
import { expect, it } from 'vitest';
import { App } from '../../../../tests/app';
import { openSandbox } from '../../../../tests/sandbox';
import { encodeBrandNames, useStoreSearch } from './useStoreSearch';

it('encodes brand names as the server expects them', () => {
  const read = (text: string, how: BufferEncoding) => Buffer.from(text, 'base64').toString(how);
  expect(read(encodeBrandNames(['CAFÉ', 'LARCHMART']), 'latin1')).toBe('CAFÉ,LARCHMART');
  expect(read(encodeBrandNames(['落葉松', 'LARCHMART']), 'utf8')).toBe('落葉松,LARCHMART');
  expect(encodeBrandNames([])).toBe('');
});

it('never shows results of a previous search, and requests further pages with the same query', async () => {
  const shop = openSandbox();
  const filter = { selectBrandMap: { LARCHMART: { name: 'LARCHMART' } } };
  const { result, rerender } = renderHook(({ keyword }) => useStoreSearch({ keyword, filter }, {}), {
    wrapper: App,
    initialProps: { keyword: 'kestrel' },
  });
  const waitForRequests = (count: number) => waitFor(() => expect(shop.requests).toHaveLength(count));
  const streets = () => result.current.items?.map(({ address }) => address?.formattedAddress ?? '') ?? [];
  await waitForRequests(1);
  shop.failure = 'delay=100';
  rerender({ keyword: 'quay' });
  await waitForRequests(2);
  shop.failure = '';
  rerender({ keyword: 'heron' });
  await waitFor(() => expect(result.current.state).toBe('loaded'));
  await act(() => shop.rest());
  expect([streets().length > 0, streets().every((street) => street.includes('Heron'))]).toEqual([true, true]);

  rerender({ keyword: '' });
  await waitFor(() => expect(result.current.state).toBe('loaded'));
  const first = streets().length;
  act(() => result.current.loadMore());
  await waitFor(() => expect(streets().length).toBeGreaterThan(first));
  const [one, other] = shop.requests.slice(-2).map(({ url }) => url.replace(/currentPage=\d+/, ''));
  expect(one).toBe(other);
});
