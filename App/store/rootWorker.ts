import { all } from 'redux-saga/effects';

/** Starts the watchers of all features, one line a feature: `...watch(NewsActions, NewsSagas)`. */
export function* rootWorker() {
  yield all([]);
}
