/*
 * Drives `useSearchSuggestions` through a bare page against a sandbox shop, in one sequence where
 * each step builds on the suggestions and the request count left by the step before.
 */
import { act, render, waitFor } from '@testing-library/react';
import { useState } from 'react';
import { Provider } from 'react-redux';
import { expect, it } from 'vitest';
import { store } from '@/store';
import BaseActions from '@/store/base/slice';
import { openSandbox } from '../../../../tests/sandbox';
import { Screens } from '../../../../tests/Screens';
import { useSearchSuggestions } from './useSearchSuggestions';

it('shows suggestions for the last typed words, and keeps them until there are new ones', async () => {
  const shop = openSandbox();
  // `Page` reassigns both on every render, so the test can type and read the latest result from
  // outside.
  let type: (words: string) => void = () => undefined;
  let now: ReturnType<typeof useSearchSuggestions> | undefined;
  const Page = () => {
    const [words, setWords] = useState('');
    type = (next) => act(() => setWords(next));
    now = useSearchSuggestions(words);
    return null;
  };
  render(
    <Provider store={store}>
      <Screens of={{ Search: Page }} />
    </Provider>,
  );
  // Functions, so that `waitFor` reads fresh values on each try.
  const typed = () => now?.suggestions?.typed;
  const requestCount = () => shop.requests.filter(({ url }) => url.includes('/autocomplete/')).length;

  // "m" is replaced within the typing delay, so only "milk" sends a request.
  shop.failure = 'delay=300&path=/autocomplete&times=1';
  type('m');
  type('milk');
  await waitFor(() => expect(requestCount()).toBe(1));
  type('tea');
  await waitFor(() => expect(typed()).toBe('tea'));
  await waitFor(() => expect(now?.brands.length).toBeGreaterThan(0));
  await act(() => shop.rest());
  // After the shop has come to rest, the slow answer for "milk" must not have replaced "tea".
  expect([typed(), requestCount()]).toEqual(['tea', 2]);

  shop.failure = 'status=500';
  type('tea b');
  await waitFor(() => expect(requestCount()).toBe(3));
  // A failed request leaves the earlier suggestions in place.
  expect(typed()).toBe('tea');
  expect(store.getState().search.keywords).toBe('tea b');

  shop.failure = '';
  type('zzzqq');
  await waitFor(() => expect(typed()).toBe('zzzqq'));
  expect(now?.brands).toEqual([]);

  const connect = (isConnected: boolean) =>
    act(() => void store.dispatch(BaseActions.setConnection('wifi', isConnected)));
  // The words stay "rice" after reconnecting, so the answer can only come from the hook's retry.
  connect(false);
  shop.failure = 'lost=1';
  type('rice');
  await act(() => shop.rest());
  shop.failure = '';
  connect(true);
  await waitFor(() => expect(typed()).toBe('rice'));
});
