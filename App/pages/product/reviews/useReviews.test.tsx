/*
 * Checks the paging of the reviews hook by holding back every answer. Dispatched requests are only
 * recorded, and each test settles them by index, in the order it chooses, as success or failure.
 * That makes double requests, retries and late answers repeatable without timers.
 */
import { act, renderHook } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import type { ReviewPage } from '@/services/product/pageRecords';
import { App, store } from '../../../../tests/app';
import { useReviews } from './useReviews';

interface Asked {
  param: { currentPage: number };
  onSuccess: (page: ReviewPage) => void;
  onFailure: () => void;
}
/**
 * Shared by the tests, so `open` empties it first and index 0 is the first request of the list
 * just opened.
 */
const asked: Asked[] = [];
vi.spyOn(store, 'dispatch').mockImplementation((action) => {
  asked.push(action as unknown as Asked);
  return action;
});
/**
 * Each character becomes the id of one review. Without hasNext the hook decides by page length, so
 * `page('c')` with its single review ends the list.
 */
const page = (ids: string, hasNext?: boolean): ReviewPage => ({
  reviews: ids.split('').map((id) => ({ id })),
  pagination: { totalCount: 5, hasNext },
});

function open() {
  asked.length = 0;
  const { result } = renderHook(() => useReviews('1', [{ id: 'known' }]), { wrapper: App });
  return {
    shown: () => result.current.reviews.map(({ id }) => id).join(''),
    state: () => result.current.state,
    pages: () => asked.map(({ param }) => param.currentPage),
    loadMore: () => act(() => result.current.loadMore()),
    refresh: () => act(() => result.current.refresh()),
    // Called without a page, it fails the request at that index.
    answer: (at: number, answer?: ReviewPage) =>
      act(() => (answer ? asked[at]?.onSuccess(answer) : asked[at]?.onFailure())),
  };
}

it('adds each page once, and tries again for one that did not come', () => {
  const list = open();
  expect(list.shown()).toBe('known');
  // Does nothing, as no next page is known before the first answer.
  list.loadMore();
  list.answer(0, page('ab', true));
  list.loadMore();
  // Ignored while page 1 is on its way. After that request fails, page 1 is asked for again, hence
  // 0, 1, 1.
  list.loadMore();
  list.answer(1);
  expect([list.shown(), list.state()]).toEqual(['ab', 'failed']);
  list.loadMore();
  list.answer(2, page('c'));
  list.loadMore();
  expect([list.shown(), list.state(), list.pages()]).toEqual(['abc', 'loaded', [0, 1, 1]]);
});

it('begins anew after a review was written, whatever is still on its way', () => {
  const list = open();
  list.answer(0, page('ab', true));
  list.loadMore();
  list.refresh();
  list.answer(2, page('xa', true));
  // The answer to page 1 of the old list arrives after the new list's first page and must not add
  // c and d to it.
  list.answer(1, page('cd', true));
  expect([list.shown(), list.pages()]).toEqual(['xa', [0, 1, 0]]);
  list.loadMore();
  expect(list.pages().at(-1)).toBe(1);
});
