import { useLayoutEffect, useRef } from 'react';
import type { HostInstance } from 'react-native';
import { addTouchListeners } from '@/platform/touches.web';
import type { PullGesture } from './createPullGesture';

/** The props that let a view detect a pull among all touches within it. */
export function usePullTouches(pull: PullGesture) {
  const ref = useRef<HostInstance>(null);
  // This must happen before the page is visible, or the first pull would be missed.
  useLayoutEffect(
    () =>
      addTouchListeners(ref.current as unknown as HTMLElement, {
        touchstart: pull.touchStart,
        touchmove: (touch, { cancelable }) => pull.touchMove(touch, !cancelable),
        touchend: pull.touchEnd,
      }),
    [pull],
  );
  return { ref };
}
