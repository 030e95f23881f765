import { all } from 'redux-saga/effects';
import * as BaseSagas from './base/sagas';
import BaseActions from './base/slice';
import * as CartSagas from './cart/sagas';
import CartActions from './cart/slice';
import * as NewsSagas from './news/sagas';
import NewsActions from './news/slice';
import { watch } from './watch';

/** Starts the watchers of all features. */
export function* rootWorker() {
  yield all([
    ...watch(BaseActions, BaseSagas, {
      getInitBuConfig: 'latest',
      changeLanguage: 'latest',
      getOmniChatUnreadMessage: 'latest',
      logout: 'first',
    }),
    ...watch(CartActions, CartSagas),
    ...watch(NewsActions, NewsSagas),
  ]);
}
