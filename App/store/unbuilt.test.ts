/*
 * Checks that a request for an unbuilt worker is reported and failed at once, and that the type
 * `ForWorkers` tells an action left to workers from one a reducer answers.
 */
import { afterEach, expect, expectTypeOf, it, vi } from 'vitest';
import { store } from '@/store';
import type { ForWorkers } from './reducers';

afterEach(() => void vi.restoreAllMocks());

it('names an action that nothing answers yet, and lets its request fail', () => {
  const report = vi.spyOn(console, 'error').mockImplementation(() => undefined);
  const onFailure = vi.fn();
  store.dispatch({ type: 'GET_GOODS_REVIEW_LIST', onFailure });
  // The dispatch itself runs the watcher, so both calls can be expected without waiting.
  expect(report).toHaveBeenCalledExactlyOnceWith('store', expect.stringContaining('GET_GOODS_REVIEW_LIST'));
  expect(onFailure).toHaveBeenCalledOnce();
});

it('does not compile unless the actions are known that only workers answer', () => {
  expectTypeOf<'getNewsList'>().toExtend<ForWorkers>();
  // The reducer answers this one.
  expectTypeOf<'setNewsLoading'>().not.toExtend<ForWorkers>();
});
