import { act, render, waitFor } from '@testing-library/react';
import { Provider } from 'react-redux';
import { expect, it } from 'vitest';
import { store } from '@/store';
import { openSandbox } from '../../../tests/sandbox';
import { Screens } from '../../../tests/Screens';
import { useNews } from './useNews';

it('restores a message only if its removal fails, not when a late answer still contains it', async () => {
  const shop = openSandbox();
  const news: { now?: ReturnType<typeof useNews> } = {};
  const Page = () => {
    news.now = useNews();
    return null;
  };
  render(
    <Provider store={store}>
      <Screens of={{ NewsIndex: Page }} />
    </Provider>,
  );
  const ids = () => news.now?.messages?.map(({ id }) => id).slice(0, 3);
  await waitFor(() => expect(ids()).toEqual([1, 2, 3]));

  shop.failure = 'delay=60&path=/news/list';
  act(() => news.now?.refresh());
  act(() => news.now?.remove(1));
  expect(ids()).toEqual([2, 3, 4]);
  await waitFor(() => expect(news.now?.state).toBe('loaded'));
  expect(ids()).toEqual([2, 3, 4]);

  const removals = () => shop.requests.filter(({ url }) => url.includes('/news/update'));
  shop.failure = 'status=500&delay=300&path=/news/update';
  act(() => news.now?.remove(2));
  await waitFor(() => expect(removals()).toHaveLength(2));
  shop.failure = '';
  act(() => news.now?.remove(3));
  expect(ids()).toEqual([4, 5, 6]);
  await waitFor(() => expect(ids()).toEqual([2, 4, 5]));
});
