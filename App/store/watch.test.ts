/*
 * Runs watchers on a bare saga channel, without a store, and puts actions into it to see which
 * workers run and which callbacks are called. Runs are observed through spies and the shared array
 * `done`, which is emptied before each test. Workers that stay suspended let a second action meet
 * one that is still running. The earlier tests cover `watch` and its mode `once`, the last ones
 * `watchLazily`.
 */
import type { Action } from '@reduxjs/toolkit';
import { runSaga, stdChannel } from 'redux-saga';
import { all } from 'redux-saga/effects';
import { afterEach, beforeEach, expect, expectTypeOf, it, vi } from 'vitest';
import { NavigationService } from '@/navigation/NavigationService';
import { defineActions } from './defineActions';
import { watch, watchLazily, type Workers } from './watch';

beforeEach(() => void vi.spyOn(console, 'error').mockImplementation(() => undefined));
afterEach(() => void vi.restoreAllMocks());

const { navigationRef } = NavigationService;
const { creators } = defineActions({
  load: (id: number, onFailure?: () => void) => ({ id, onFailure }),
  move: (payload: { onFailure?: () => void }) => ({ payload }),
  other: () => ({}),
});
const done: unknown[] = [];
// Emptied in place, because the workers below push to this very array.
beforeEach(() => void (done.length = 0));
const workers = {
  *load({ id }) {
    if (id === 1) throw new Error('broken');
    done.push(id);
    yield;
  },
  move: () => void done.push('moved'),
  memberLeft: () => void done.push('left'),
} satisfies Workers<typeof creators>;

/**
 * The saga runs up to its watchers before `run` returns, so actions put afterwards are not missed.
 */
function run(watchers: Record<string, unknown>) {
  const channel = stdChannel();
  runSaga({ channel }, function* () {
    yield all(watchers);
  });
  return (...actions: Action[]) => actions.forEach((action) => channel.put(action));
}

it('keeps listening after a worker has thrown', () => {
  // The error of `load(1)` ends that run alone: 2 is still recorded, and `other` has no watcher.
  run(watch(workers))(creators.load(1), creators.load(2), creators.other());
  expect(done).toEqual([2]);
  expect(console.error).toHaveBeenCalledOnce();
});

it('does not compile if a worker has no creator of its name, or expects other arguments', () => {
  type Allowed = Workers<typeof creators>;
  expectTypeOf<{ load: (action: { id: number }) => void }>().toExtend<Allowed>();
  expectTypeOf<{ load: (action: { id: string }) => void }>().not.toExtend<Allowed>();
  // All keys of `Workers` are optional, so `laod` is refused because it shares none of them.
  expectTypeOf<{ laod: () => void }>().not.toExtend<Allowed>();
});

it('ignores an identical action while the first is still running, with `once`', () => {
  const resolvers: (() => void)[] = [];
  const saves = {
    *load({ id }: { id: number }) {
      done.push(id);
      yield new Promise<void>((resolve) => resolvers.push(resolve));
    },
  };
  const put = run(watch(saves, { load: 'once' }));
  // `JSON.stringify` drops the callbacks, so both actions for 2 have the same key and the second
  // starts no run. The action for 3 has another key and runs alongside.
  put(
    creators.load(2),
    creators.load(2, () => undefined),
    creators.load(3),
  );
  expect(done).toEqual([2, 3]);
});

it('notifies each screen once, including one that was left and opened again', () => {
  const screens = ['first', 'first', 'second'];
  vi.spyOn(navigationRef, 'isReady').mockReturnValue(true);
  vi.spyOn(navigationRef, 'getCurrentRoute').mockImplementation(() => ({ key: screens.shift() ?? '', name: 'Cart' }));
  let refuse = () => {};
  const saves = {
    *load({ onFailure }: { onFailure?: () => void }) {
      refuse = () => onFailure?.();
      yield new Promise(() => {});
    },
  };
  // Has to come before the dispatches, because each of them takes a key out of `screens`.
  const callbacks = screens.map(() => vi.fn());
  run(watch(saves, { load: 'once' }))(...callbacks.map((onFailure) => creators.load(2, onFailure)));
  // The second action has replaced the first callback under the key `first`, and the third was
  // added under `second`. One refusal therefore gives the counts 0, 1 and 1.
  refuse();
  expect(callbacks.map(({ mock }) => mock.calls.length)).toEqual([0, 1, 1]);
});

it('loads the workers on the first action for them, and loses no action meanwhile', async () => {
  let arrive = () => {};
  const code = new Promise<{ workers: typeof workers }>((resolve) => (arrive = () => resolve({ workers })));
  const load = vi.fn(() => code);
  const put = run(watchLazily(load, { load: 'every', move: 'every', memberLeft: 'every' }));
  put(creators.other());
  expect(load).not.toHaveBeenCalled();
  // Both actions wait for the same promise and continue in the order in which they were put.
  put(creators.load(2), creators.load(3));
  arrive();
  await vi.waitFor(() => expect(done).toEqual([2, 3]));
});

// `bind` fixes the id 2, so both creators take just the callback.
it.each([
  ['', creators.load.bind(undefined, 2)],
  [' in its payload', (onFailure: () => void) => creators.move({ onFailure })],
])('calls `onFailure`%s if the workers cannot be loaded, and retries on the next action', async (_, create) => {
  const load = vi.fn().mockRejectedValueOnce(new Error('offline')).mockResolvedValue({ workers });
  const put = run(watchLazily(load, { load: 'every', move: 'every', memberLeft: 'every' }));
  const onFailure = vi.fn();
  put(create(onFailure));
  await vi.waitFor(() => expect(onFailure).toHaveBeenCalledOnce());
  put(creators.load(3, onFailure));
  await vi.waitFor(() => expect(done).toEqual([3]));
  // Still one call, because the second action loads the workers and succeeds.
  expect(onFailure).toHaveBeenCalledOnce();
});
