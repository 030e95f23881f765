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
  'onFinally',
  'onFail',
  'onOutOfStock',
  'onLoginSuccess',
  'onLoginError',
  'cashleafAccountValidateSuccess',
  'cashleafAccountValidateFailure',
  'searchProductListSuccess',
  'searchProductListFailure',
  'data.onSuccess',
  'data.onFailure',
  'data.onFinally',
  'data.onLoad',
  'payload.onSuccess',
  'payload.onFailure',
  'config.didGetToken',
];
/** The waiting page hands its token to the call that waits. */
const CALLBACKS_IN_STATE = ['waitingroom.queueItWebViewConfig.didGetToken'];

export function createAppStore(reducer: Reducer<RootState>, rootWorker: Saga, middlewares: readonly Middleware[]) {
  const runner = createSagaMiddleware({ onError: (error) => reportError(error, 'root worker') });
  const store = configureStore({
    reducer,
    middleware: (defaults) =>
      defaults({
        serializableCheck: {
          ignoredActions: [RESTORED],
          ignoredActionPaths: CALLBACKS,
          ignoredPaths: CALLBACKS_IN_STATE,
        },
      }).concat([...middlewares, screenTracking, trackingMiddleware, runner, errorNotificationMiddleware]),
  });
  return { store, task: runner.run(rootWorker), runner };
}
