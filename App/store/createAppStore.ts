import { configureStore, type Middleware, type Reducer } from '@reduxjs/toolkit';
import createSagaMiddleware, { type Saga } from 'redux-saga';
import { reportError } from '@/platform/errors';
import { errorNotificationMiddleware, screenTracking, trackingMiddleware } from './middleware';
import { RESTORED } from './persistence';
import type { RootState } from './reducers';

/** Actions carry callbacks in these fields. */
const CALLBACKS = [
  'onSuccess',
  'onFailure',
  'onLoginSuccess',
  'onLoginError',
  'cashleafAccountValidateSuccess',
  'cashleafAccountValidateFailure',
  'searchProductListSuccess',
  'searchProductListFailure',
];

export function createAppStore(reducer: Reducer<RootState>, rootWorker: Saga, middlewares: readonly Middleware[]) {
  const runner = createSagaMiddleware({ onError: (error) => reportError(error, 'root worker') });
  const store = configureStore({
    reducer,
    middleware: (defaults) =>
      defaults({ serializableCheck: { ignoredActions: [RESTORED], ignoredActionPaths: CALLBACKS } }).concat([
        ...middlewares,
        screenTracking,
        trackingMiddleware,
        runner,
        errorNotificationMiddleware,
      ]),
  });
  return { store, task: runner.run(rootWorker), runner };
}
