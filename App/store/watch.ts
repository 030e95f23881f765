import type { Action } from '@reduxjs/toolkit';
import { call, takeEvery, takeLatest, takeLeading } from 'redux-saga/effects';
import { reportError } from '@/platform/errors';
import { upperSnake } from './defineActions';

/** What happens to an action that arrives while its worker still runs for an earlier one. */
const modes = { every: takeEvery, latest: takeLatest, first: takeLeading };
type Mode = keyof typeof modes;

type Worker<A extends Action = never> = (action: A) => Generator;

/** An error ends the one run that it happened in; the watcher keeps listening, and so do all others. */
const guarded = (name: string, worker: Worker) =>
  function* (action: Action) {
    try {
      yield call(worker as Worker<Action>, action);
    } catch (error) {
      reportError(error, name);
    }
  };

type CreatorTable = Record<string, (...args: never[]) => Action>;

/**
 * Starts each worker on the action of the creator that has its name. Functions named like no creator are the workers'
 * own helpers and are started on nothing.
 */
export const watch = <Creators extends CreatorTable>(
  creators: Creators,
  workers: { [Name in keyof Creators]?: Worker<ReturnType<Creators[Name]>> },
  how: { [Name in keyof Creators]?: Mode } = {},
) =>
  Object.keys(creators).flatMap((name) => {
    const worker = workers[name] as Worker | undefined;
    return worker ? [modes[how[name] ?? 'every'](upperSnake(name), guarded(name, worker))] : [];
  });
