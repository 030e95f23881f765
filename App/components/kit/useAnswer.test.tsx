import { act, render, renderHook, screen } from '@testing-library/react';
import { Activity, memo } from 'react';
import { expect, it, vi } from 'vitest';
import BaseActions from '@/store/base/slice';
import { App, store } from '../../../tests/app';
import { NetErrorButton } from './NetErrorButton';
import { useAnswer } from './useAnswer';

it('shows the answer to the latest request, and can retry after a failure', async () => {
  const requests: { key?: string; resolve: (answer: string) => void; reject: () => void }[] = [];
  const ask = (key?: string) => () =>
    new Promise<string>((resolve, reject) => requests.push({ key, resolve, reject: () => reject(new Error(key)) }));
  const { result, rerender } = renderHook((key?: string) => useAnswer({ key, request: ask(key) }), { wrapper: App });
  const settle = (at: number, how: 'resolve' | 'reject') => act(async () => requests[at]?.[how](`${at}`));

  expect(requests).toEqual([]);
  rerender('tea');
  rerender('milk');
  await settle(0, 'resolve');
  expect(result.current.answer).toBeUndefined();
  await settle(1, 'reject');
  expect(result.current.state).toBe('failed');
  act(() => result.current.refresh());
  await settle(2, 'resolve');
  expect([result.current.answer, result.current.state, requests.map(({ key }) => key)]).toEqual([
    '2',
    'loaded',
    ['tea', 'milk', 'milk'],
  ]);
});

it('keeps the current answer while it is requested again, and if that fails', async () => {
  const ask = vi.fn(async (lang: string) => lang);
  const { result, rerender } = renderHook(
    (lang: string) => useAnswer({ key: 'tea', refreshKey: lang, request: () => ask(lang) }),
    {
      wrapper: App,
      initialProps: 'en',
    },
  );
  await act(async () => {});
  ask.mockRejectedValueOnce(new Error('lost'));
  rerender('zt');
  expect([result.current.answer, result.current.state]).toEqual(['en', 'loading']);
  await act(async () => {});
  expect([result.current.answer, result.current.state]).toEqual(['en', 'failed']);
  await act(async () => result.current.refresh());
  expect(result.current.answer).toBe('zt');
});

it('retries together with other requests on the page, but only if its answer is missing', async () => {
  const request = vi.fn(async () => 'tea').mockRejectedValueOnce(new Error('lost'));
  const { result } = renderHook(() => useAnswer({ key: 'tea', request }), { wrapper: App });
  await act(async () => {});
  render(<NetErrorButton />, { wrapper: App });
  const tryAgain = () => act(async () => screen.getByText(/Try again/).click());
  await tryAgain();
  expect(result.current.answer).toBe('tea');
  await tryAgain();
  expect(request).toHaveBeenCalledTimes(2);
});

it('retries once the connection is back', async () => {
  const request = vi.fn(async () => 'tea').mockRejectedValueOnce(new Error('lost'));
  const { result } = renderHook(() => useAnswer({ key: 'tea', request }), { wrapper: App });
  await act(async () => {});
  for (const network of ['none', 'wifi', 'none', 'wifi'])
    await act(async () => void store.dispatch(BaseActions.setConnection(network)));
  expect([result.current.answer, request.mock.calls.length]).toEqual(['tea', 2]);
});

it('also retries in a memoized component', async () => {
  const request = vi.fn(async () => 'tea').mockRejectedValueOnce(new Error('lost'));
  const Row = memo(() => useAnswer({ key: 'tea', request }).answer);
  render(
    <>
      <Row />
      <NetErrorButton />
    </>,
    { wrapper: App },
  );
  await act(async () => {});
  await act(async () => screen.getByText(/Try again/).click());
  expect(screen.getByText('tea')).toBeVisible();
});

it('does not repeat the request when a covered list is visible again', async () => {
  const request = vi.fn(async () => 'tea');
  const Row = () => useAnswer({ key: 'tea', request }).answer;
  const list = (mode: 'visible' | 'hidden') => (
    <App>
      <Activity mode={mode}>
        <Row />
      </Activity>
    </App>
  );
  const { rerender } = render(list('visible'));
  rerender(list('hidden'));
  await act(async () => rerender(list('visible')));
  expect(request).toHaveBeenCalledOnce();
});
