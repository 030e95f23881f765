import { all } from 'redux-saga/effects';
import * as NewsSagas from './news/sagas';
import NewsActions from './news/slice';
import { watch } from './watch';

/** Starts the watchers of all features, one line a feature. */
export function* rootWorker() {
  yield all([...watch(NewsActions, NewsSagas)]);
}
