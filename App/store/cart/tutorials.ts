import { call, put } from 'typed-redux-saga';
import { DeviceStore } from '@/platform/storage';
import { runWithCallbacks } from '../outcomes';
import type { Workers } from '../watch';
import CartActions from './slice';

/** Closes a tutorial for good. */
const createTutorialCloser = (close: (isShown: boolean) => { type: string }, key: string) =>
  function* () {
    yield* put(close(false));
    yield* runWithCallbacks(
      {},
      call(() => DeviceStore.setItem(key, 'false')),
    );
  };
export const closeCartTutorial = createTutorialCloser(CartActions.setShowTutorial, 'ShowCartTutorial');
export const closeSwipeAndEditTutorial = createTutorialCloser(
  CartActions.setShowSwipeAndEditTutorial,
  'ShowSwipeAndEditTutorial1',
);
export const closeCompareTutorial = createTutorialCloser(CartActions.setShowCompareTutorial, 'ShowCompareTutorial');

export const workers = { closeCartTutorial, closeSwipeAndEditTutorial, closeCompareTutorial } satisfies Workers<
  typeof CartActions
>;
