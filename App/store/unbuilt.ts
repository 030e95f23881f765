import type { Action } from '@reduxjs/toolkit';
import { takeEvery } from 'redux-saga/effects';
import { reportError } from '@/platform/errors';
import { upperSnake } from './defineActions';
import type { ForWorkers } from './reducers';
import type { Built } from './rootWorker';

/**
 * Creators whose workers are still to be built, each with the feature that will bring it. The compiler wants a name here
 * as long as nothing answers its action, and wants it gone as soon as something does.
 */
const UNBUILT: Record<Exclude<ForWorkers, Built>, string> = {
  getGoodsReviewList: 'product',
};

type Asked = Action<string> & { onFailure?: () => void };

/** Reports a request for an unbuilt worker and fails it, so that no screen waits for ever. */
export const watchUnbuilt = takeEvery(Object.keys(UNBUILT).map(upperSnake), ({ type, onFailure }: Asked) => {
  reportError(new Error(`Nothing answers ${type} yet`), 'store');
  onFailure?.();
});
