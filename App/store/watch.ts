import type { Action } from '@reduxjs/toolkit';
import { type ForkEffect, takeEvery, takeLatest, takeLeading } from 'redux-saga/effects';
import { call } from 'typed-redux-saga';
import { reportError } from '@/platform/errors';
import { upperSnake } from './defineActions';

/** What happens to an action that arrives while its worker still runs for an earlier one. */
const modes = { every: takeEvery, latest: takeLatest, first: takeLeading };
type Modes<Name extends string> = { [N in Name]?: keyof typeof modes };

type Worker<A extends Action = never> = (action: A) => Generator | void;
type CreatorTable = Record<string, (...args: never[]) => Action>;

/** Each answers the action whose creator has its name. */
export type Workers<Creators extends CreatorTable> = { [Name in keyof Creators]?: Worker<ReturnType<Creators[Name]>> };

/** An error ends the one run that it happened in; the watcher keeps listening, and so do all others. */
const guarded = (name: string, worker: Worker) =>
  function* (action: Action) {
    try {
      yield* call(worker as Worker<Action>, action);
    } catch (error) {
      reportError(error, name);
    }
  };

const start = <Name extends string>(
  names: readonly string[],
  workerOf: (name: Name) => Worker,
  how: Modes<Name> = {},
) =>
  Object.fromEntries(
    (names as readonly Name[]).map((name) => [
      name,
      modes[how[name] ?? 'every'](upperSnake(name), guarded(name, workerOf(name))),
    ]),
  ) as Record<Name, ForkEffect<never>>;

/** Starts each worker on the action of its name. */
export const watch = <Name extends string>(workers: Record<Name, Worker>, how?: Modes<Name>) =>
  start(Object.keys(workers), (name: Name) => workers[name], how);

/** The same for workers whose code comes with the first action of their slice. What is asked for until then waits. */
export function watchLater<Name extends string>(
  creators: CreatorTable,
  load: () => Promise<{ workers: Record<Name, Worker> }>,
  how?: Modes<Name>,
) {
  let hasBegun = false;
  const waiting = (name: Name) =>
    function* (action: Action & { onFailure?: () => void }) {
      // What has not been loaded has nothing to forget.
      if (name === 'memberLeft' && !hasBegun) return;
      hasBegun = true;
      let worker: Worker<Action> | undefined;
      try {
        worker = (yield* call(load)).workers[name] as typeof worker;
      } catch (error) {
        action.onFailure?.();
        throw error;
      }
      if (worker) yield* call(worker, action);
    };
  return start(Object.keys(creators), waiting, how);
}
