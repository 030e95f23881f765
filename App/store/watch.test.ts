import { runSaga, stdChannel } from 'redux-saga';
import { all } from 'redux-saga/effects';
import { afterEach, expect, it, vi } from 'vitest';
import { defineActions } from './defineActions';
import { watch } from './watch';

afterEach(() => void vi.restoreAllMocks());

it('keeps listening after a worker has failed, and starts nothing for helpers', () => {
  vi.spyOn(console, 'error').mockImplementation(() => undefined);
  const { creators } = defineActions({ load: (id: number) => ({ id }), other: () => ({}) });
  const done: unknown[] = [];
  const workers = {
    *load({ id }: { id: number }) {
      if (id === 1) throw new Error('broken');
      done.push(id);
      yield;
    },
    *other() {
      done.push('other');
      yield;
    },
    helper: () => done.push('helper'),
  };
  const channel = stdChannel();
  runSaga({ channel }, function* () {
    yield all(watch(creators, workers, { other: 'latest' }));
  });
  for (const action of [creators.load(1), creators.load(2), creators.other(), { type: 'HELPER' }]) channel.put(action);
  expect(done).toEqual([2, 'other']);
  expect(console.error).toHaveBeenCalledOnce();
});
