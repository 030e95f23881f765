import { all } from 'redux-saga/effects';
import * as CartSagas from './cart/sagas';
import CartActions from './cart/slice';
import * as NewsSagas from './news/sagas';
import NewsActions from './news/slice';
import { watch } from './watch';

/** Starts the watchers of all features, one line a feature. */
export function* rootWorker() {
  yield all([...watch(CartActions, CartSagas), ...watch(NewsActions, NewsSagas)]);
}
