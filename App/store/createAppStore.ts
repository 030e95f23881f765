import { type Action, configureStore, isPlain, isPlainObject, type Middleware, type Reducer } from '@reduxjs/toolkit';
import createSagaMiddleware, { type Saga } from 'redux-saga';
import { reportError } from '@/platform/errors';
import { errorNotificationMiddleware, screenTracking, trackingMiddleware } from './middleware';
import type { RootState } from './reducers';

/** How long (ms) the checks of the development build may take before they complain. A cart with its products is large. */
const warnAfter = 1000;
/** Actions carry callbacks, so functions pass the check that finds what could not be saved. */
const isSerializable = (value: unknown) => typeof value === 'function' || isPlain(value);

/**
 * Makes code fail that changes the state in place. Redux's own check for that would read the whole state at each action,
 * which costs a page with a large cart seconds; it passes over what is frozen.
 */
function freeze(value: unknown) {
  if (!(Array.isArray(value) || isPlainObject(value)) || Object.isFrozen(value)) return;
  Object.freeze(value);
  Object.values(value).forEach(freeze);
}
const frozen =
  <S, A extends Action>(reducer: Reducer<S, A>): Reducer<S, A> =>
  (state, action) => {
    const next = reducer(state, action);
    freeze(next);
    return next;
  };

export function createAppStore(reducer: Reducer<RootState>, rootWorker: Saga, middlewares: readonly Middleware[]) {
  const runner = createSagaMiddleware({ onError: (error) => reportError(error, 'root worker') });
  const store = configureStore({
    reducer: __DEV__ ? frozen(reducer) : reducer,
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
