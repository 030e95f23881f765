import type { Action } from '@reduxjs/toolkit';
import { type ForkEffect, takeEvery, takeLatest, takeLeading } from 'redux-saga/effects';
import { call } from 'typed-redux-saga';
import { currentRoute } from '@/navigation/NavigationService';
import { reportError } from '@/platform/errors';
import { upperSnake } from './defineActions';
import { callForEach } from './outcomes';

type Watch = (type: string, worker: (action: Action) => Generator) => ForkEffect<never>;

type Told = Partial<Record<'onSuccess' | 'onFailure' | 'onFinally', (...outcome: unknown[]) => void>>;

/**
 * Ignores an identical action while the first is still running, because it is a second tap. If the screen was left and
 * opened again meanwhile, its callbacks are called too.
 */
const takeOnce: Watch = (type, worker) => {
  const runningActions = new Map<string, Map<string | undefined, Told>>();
  return takeEvery(type, function* (action: Action & Told) {
    // Leaves out the callbacks, so they are not compared.
    const actionKey = JSON.stringify(action);
    const screen = currentRoute()?.key;
    const others = runningActions.get(actionKey);
    if (others) return void others.set(screen, action);
    const callers = new Map([[screen, action as Told]]);
    runningActions.set(actionKey, callers);
    const notifyAll =
      (name: keyof Told) =>
      (...outcome: unknown[]) =>
        callForEach([...callers.values()], (caller) => caller[name]?.(...outcome));
    const callbacks = {
      onSuccess: notifyAll('onSuccess'),
      onFailure: notifyAll('onFailure'),
      onFinally: notifyAll('onFinally'),
    };
    try {
      yield* worker({ ...action, ...callbacks });
    } finally {
      runningActions.delete(actionKey);
    }
  });
};

/** What happens to an action that arrives while its worker still runs for an earlier one. */
const modes = { every: takeEvery, latest: takeLatest, first: takeLeading, once: takeOnce };
type Modes<Name extends string> = { [N in Name]?: keyof typeof modes };

type Worker<A extends Action = never> = (action: A) => Generator | void;
type CreatorTable = Record<string, (...args: never[]) => Action>;

/** Each worker handles the action whose creator has the same name. */
export type Workers<Creators extends CreatorTable> = { [Name in keyof Creators]?: Worker<ReturnType<Creators[Name]>> };

/** An error ends only the run in which it is thrown. All watchers keep listening. */
const guardWorker = (name: string, worker: Worker) =>
  function* (action: Action) {
    try {
      yield* call(worker as Worker<Action>, action);
    } catch (error) {
      reportError(error, name);
    }
  };

const createWatchers = <Name extends string>(
  names: readonly Name[],
  workerOf: (name: Name) => Worker,
  watchModes: Modes<Name> = {},
) =>
  Object.fromEntries(
    names.map((name) => {
      const begin: Watch = modes[watchModes[name] ?? 'every'];
      return [name, begin(upperSnake(name), guardWorker(name, workerOf(name)))];
    }),
  ) as Record<Name, ForkEffect<never>>;

const namesOf = <Name extends string>(table: Record<Name, unknown>) => Object.keys(table) as Name[];

/** Starts each worker on the action whose creator has the same name. */
export const watch = <Name extends string>(workers: Record<Name, Worker>, watchModes?: Modes<Name>) =>
  createWatchers(namesOf(workers), (name) => workers[name], watchModes);

interface Caller {
  onFailure?: () => void;
  onFinally?: () => void;
}

/**
 * Like `watch`, for workers whose code is loaded on the first action for any of them. Actions wait until it has loaded.
 */
export function watchLazily<Name extends string>(
  load: () => Promise<{ workers: Record<Name, Worker> }>,
  watchModes: Record<NoInfer<Name>, keyof typeof modes>,
) {
  const createLazyWorker = (name: Name) =>
    function* (action: Action & Caller & { payload?: Caller }) {
      let workers: Record<Name, Worker>;
      try {
        ({ workers } = yield* call(load));
      } catch (error) {
        for (const caller of [action, action.payload]) {
          caller?.onFailure?.();
          caller?.onFinally?.();
        }
        throw error;
      }
      yield* call(workers[name] as Worker<Action>, action);
    };
  return createWatchers(namesOf(watchModes), createLazyWorker, watchModes);
}
