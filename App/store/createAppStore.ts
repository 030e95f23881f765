import { type Action, configureStore, isPlain, isPlainObject, type Middleware, type Reducer } from '@reduxjs/toolkit';
import createSagaMiddleware, { type Saga } from 'redux-saga';
import { reportError } from '@/platform/errors';
import { errorNotificationMiddleware, screenTracking, trackingMiddleware } from './middleware';
import type { RootState } from './reducers';

/** How long (ms) the development checks may take before they log a warning. A cart with its products is large. */
const warnAfter = 1000;
/** Actions carry callbacks, so the serializability check must allow functions. */
const isSerializable = (value: unknown) => typeof value === 'function' || isPlain(value);

/**
 * Makes code that mutates the state throw. Redux's own check would traverse the whole state on each action, which takes
 * seconds with a large cart; it skips frozen objects.
 */
function deepFreeze(value: unknown) {
  if (!(Array.isArray(value) || isPlainObject(value)) || Object.isFrozen(value)) return;
  Object.freeze(value);
  Object.values(value).forEach(deepFreeze);
}
const withFrozenState =
  <S, A extends Action>(reducer: Reducer<S, A>): Reducer<S, A> =>
  (state, action) => {
    const next = reducer(state, action);
    deepFreeze(next);
    return next;
  };

export function createAppStore(reducer: Reducer<RootState>, rootWorker: Saga, middlewares: readonly Middleware[]) {
  const runner = createSagaMiddleware({ onError: (error) => reportError(error, 'root worker') });
  const store = configureStore({
    reducer: __DEV__ ? withFrozenState(reducer) : reducer,
    middleware: (defaults) =>
      defaults({ immutableCheck: { warnAfter }, serializableCheck: { warnAfter, isSerializable } }).concat([
        ...middlewares,
        screenTracking,
        trackingMiddleware,
        runner,
        errorNotificationMiddleware,
      ]),
  });
  return { store, task: runner.run(rootWorker), runner };
}
