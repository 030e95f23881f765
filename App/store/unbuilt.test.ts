import { afterEach, expect, it, vi } from 'vitest';
import { store } from '@/store';
import type { ForWorkers } from './reducers';

afterEach(() => void vi.restoreAllMocks());

it('names an action that nothing answers yet, and lets its request fail', () => {
  const report = vi.spyOn(console, 'error').mockImplementation(() => undefined);
  const onFailure = vi.fn();
  store.dispatch({ type: 'GET_GOODS_REVIEW_LIST', onFailure });
  expect(report).toHaveBeenCalledExactlyOnceWith('store', expect.stringContaining('GET_GOODS_REVIEW_LIST'));
  expect(onFailure).toHaveBeenCalledOnce();
});

it('does not compile unless the actions are known that only workers answer', () => {
  expect('getNewsList' satisfies ForWorkers).toBeDefined();
  // @ts-expect-error -- it must not compile: the reducer answers this one
  expect('setNewsLoading' satisfies ForWorkers).toBeDefined();
});
