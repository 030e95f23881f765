import { call, put } from 'typed-redux-saga';
import { DeviceStore } from '@/platform/storage';
import { runWithCallbacks } from '../outcomes';
import type { Workers } from '../watch';
import CartActions from './slice';

/** Closes a tutorial for good. */
const closing = (close: (isShown: boolean) => { type: string }, key: string) =>
  function* () {
    yield* put(close(false));
    yield* runWithCallbacks(
      {},
      call(() => DeviceStore.setItem(key, 'false')),
    );
  };
export const closeCartTutorial = closing(CartActions.setShowTutorial, 'ShowCartTutorial');
export const closeSwipeAndEditTutorial = closing(CartActions.setShowSwipeAndEditTutorial, 'ShowSwipeAndEditTutorial1');
export const closeCompareTutorial = closing(CartActions.setShowCompareTutorial, 'ShowCompareTutorial');

export const workers = { closeCartTutorial, closeSwipeAndEditTutorial, closeCompareTutorial } satisfies Workers<
  typeof CartActions
>;
