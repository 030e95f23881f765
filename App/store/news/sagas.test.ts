import { beforeEach, expect, it, vi } from 'vitest';
import type { NewsMessage } from '@/services/news/records';
import { store } from '@/store';
import { createSandbox } from '../../../sandbox/app';
import { openSandbox } from '../../../tests/sandbox';
import BaseActions from '../base/slice';
import NewsActions, { INITIAL_STATE } from './slice';

const shop = openSandbox();
// Each test has its own messages.
beforeEach(() => {
  Object.assign(shop, createSandbox(), { failure: '' });
  store.dispatch(BaseActions.setProfileInfo(shop.members.members[0]?.profile));
});

const titles = (list?: readonly NewsMessage[]) => list?.map(({ title }) => title);
const load = (size?: number) =>
  new Promise<readonly NewsMessage[]>((resolve, reject) =>
    store.dispatch(NewsActions.getNewsList({ page: 0, size }, ({ data = [] }) => resolve(data), reject)),
  );
const change = (status: 'READ' | 'DELETE', id: NewsMessage['id']) =>
  new Promise<void>((resolve, reject) =>
    store.dispatch(NewsActions.updateNewsStatus({ status, msgIds: [id] }, resolve, reject)),
  );

it('loads the first ten messages, counts the unread ones, and saves which were read or removed', async () => {
  const [first, second] = await load();
  expect(store.getState().news.newsList).toHaveLength(10);
  await change('READ', first?.id ?? '');
  await change('DELETE', second?.id ?? '');
  const [again, next] = await load();
  expect([again?.status, next?.id === second?.id]).toEqual(['read', false]);
  store.dispatch(NewsActions.getNewsUnreadCount());
  await vi.waitFor(() => expect(store.getState().account.unreadCount).toBe(2));
  expect(store.getState().news.newsVisited).toEqual({ visited: false });
});

it('keeps the number of loaded messages when one is removed', async () => {
  const [first, ...others] = await load(12);
  await change('DELETE', first?.id ?? '');
  await vi.waitFor(() => expect(titles(store.getState().news.newsList?.slice(0, 11))).toEqual(titles(others)));
});

it.each(['status=500', 'status=200&code=E1', 'lost=1'])(
  'rejects and keeps the list when the server fails with %s',
  async (how) => {
    const before = store.getState().news.newsList;
    shop.failure = how;
    await expect(load()).rejects.toBeDefined();
    await expect(change('DELETE', 5)).rejects.toBeDefined();
    expect([store.getState().news.newsList, store.getState().news.loading]).toEqual([before, false]);
  },
);

it('stores only the newest answer, but passes each caller its own', async () => {
  shop.failure = 'delay=60&times=1';
  const older = load(5);
  const newest = await load(3);
  expect([await older, newest]).toMatchObject([{ length: 5 }, { length: 3 }]);
  expect(titles(store.getState().news.newsList)).toEqual(titles(newest));
});

it('drops the answers that arrive after a logout', async () => {
  store.dispatch(BaseActions.setProfileInfo({ uid: 'somebody' }));
  shop.failure = 'delay=60';
  shop.requests.length = 0;
  const list = load();
  store.dispatch(NewsActions.getNewsUnreadCount());
  await vi.waitFor(() => expect(shop.requests).toHaveLength(2));
  store.dispatch(BaseActions.memberLeft());
  await expect(list).rejects.toBeDefined();
  await shop.rest();
  expect(store.getState().news).toEqual(INITIAL_STATE);
});
