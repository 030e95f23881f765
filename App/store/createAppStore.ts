import { configureStore, isPlain, type Middleware, type Reducer } from '@reduxjs/toolkit';
import createSagaMiddleware, { type Saga } from 'redux-saga';
import { reportError } from '@/platform/errors';
import { errorNotificationMiddleware, screenTracking, trackingMiddleware } from './middleware';
import type { RootState } from './reducers';

/** How long (ms) the checks of the development build may take before they complain. A cart with its products is large. */
const warnAfter = 1000;
/** Actions carry callbacks, so functions pass the check that finds what could not be saved. */
const isSerializable = (value: unknown) => typeof value === 'function' || isPlain(value);

export function createAppStore(reducer: Reducer<RootState>, rootWorker: Saga, middlewares: readonly Middleware[]) {
  const runner = createSagaMiddleware({ onError: (error) => reportError(error, 'root worker') });
  const store = configureStore({
    reducer,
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
