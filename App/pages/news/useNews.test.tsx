import { act, render, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { expect, it, vi } from 'vitest';
import { store } from '@/store';
import { openSandbox } from '../../../tests/sandbox';
import { Screens } from '../../../tests/Screens';
import { useNews } from './useNews';

it('restores a message only if its removal fails, not when a late answer still contains it', async () => {
  const shop = openSandbox();
  const news: { now?: ReturnType<typeof useNews> } = {};
  /** The first messages after each change on the screen. */
  const all = new Set<string>();
  const ids = () => news.now?.messages?.map(({ id }) => id).slice(0, 3);
  const Page = () => {
    news.now = useNews();
    all.add(String(ids()));
    return null;
  };
  render(
    <Provider store={store}>
      <Screens of={{ NewsIndex: Page }} />
    </Provider>,
  );
  /** Not with `act`, which would render only the last state. */
  const rest = () => {
    const onRest = vi.fn();
    void shop.rest().then(onRest);
    return waitFor(() => expect(onRest).toHaveBeenCalled());
  };
  await waitFor(() => expect(ids()).toEqual([1, 2, 3]));

  shop.failure = 'delay=60&path=/news/list';
  act(() => news.now?.refresh());
  all.clear();
  act(() => news.now?.remove(1));
  await rest();
  expect([...all]).toEqual(['2,3,4']);

  const removals = () => shop.requests.filter(({ url }) => url.includes('/news/update'));
  const answerRemovals = shop.hold('/news/update');
  shop.failure = 'status=500&path=/news/update';
  act(() => news.now?.remove(2));
  await waitFor(() => expect(removals()).toHaveLength(2));
  shop.failure = 'delay=60&path=/news/list';
  all.clear();
  act(() => news.now?.remove(3));
  answerRemovals();
  await rest();
  expect([...all]).toEqual(['4,5,6', '2,4,5']);
});
