import { act, renderHook } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { GoodsApi } from '@/services/product/GoodsApi';
import type { ReviewPage } from '@/services/product/pageRecords';
import { App } from '../../../tests/app';
import { useReviews } from './useReviews';

interface Asked {
  currentPage?: number;
  resolve: (page: ReviewPage) => void;
  reject: () => void;
}
const requests: Asked[] = [];
vi.spyOn(GoodsApi, 'getGoodsDetailPaginatedReviews').mockImplementation(
  async ({ param }) => new Promise((resolve, reject) => requests.push({ ...param, resolve, reject })),
);
const page = (ids: string, hasNext?: boolean): ReviewPage => ({
  reviews: ids.split('').map((id) => ({ id })),
  pagination: { totalCount: 5, hasNext },
});

function open() {
  requests.length = 0;
  const { result } = renderHook(() => useReviews('1', [{ id: 'known' }]), { wrapper: App });
  return {
    shown: () => result.current.reviews.map(({ id }) => id).join(''),
    state: () => result.current.state,
    pages: () => requests.map(({ currentPage }) => currentPage),
    loadMore: () => act(() => result.current.loadMore()),
    refresh: () => act(() => result.current.refresh()),
    answer: (at: number, answer?: ReviewPage) =>
      act(async () => (answer ? requests[at]?.resolve(answer) : requests[at]?.reject())),
  };
}

it('adds each page once, and retries one that failed', async () => {
  const list = open();
  expect(list.shown()).toBe('known');
  list.loadMore();
  await list.answer(0, page('ab', true));
  list.loadMore();
  list.loadMore();
  await list.answer(1);
  expect([list.shown(), list.state()]).toEqual(['ab', 'failed']);
  list.loadMore();
  await list.answer(2, page('c'));
  list.loadMore();
  expect([list.shown(), list.state(), list.pages()]).toEqual(['abc', 'loaded', [0, 1, 1]]);
});

it('starts again after a new review, and ignores pages that were still loading', async () => {
  const list = open();
  await list.answer(0, page('ab', true));
  list.loadMore();
  list.refresh();
  await list.answer(2, page('xa', true));
  await list.answer(1, page('cd', true));
  expect([list.shown(), list.pages()]).toEqual(['xa', [0, 1, 0]]);
  list.loadMore();
  expect(list.pages().at(-1)).toBe(1);
});
