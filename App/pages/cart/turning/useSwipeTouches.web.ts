import { useEffect, useRef } from 'react';
import type { HostInstance } from 'react-native';
import { closestHorizontalScroller } from '@/platform/horizontalScroller.web';
import { addTouchListeners } from '@/platform/touches.web';
import type { SwipeGesture } from './createSwipeGesture';

/** Props that make a view follow all touches within it, except those that scroll something sideways. */
export function useSwipeTouches(gesture: SwipeGesture) {
  const ref = useRef<HostInstance>(null);
  useEffect(
    () =>
      addTouchListeners(ref.current as unknown as HTMLElement, {
        touchstart: (touch, { touches, target }) =>
          gesture.start(touches.length === 1 && !closestHorizontalScroller(target) ? touch : undefined),
        touchmove: gesture.isHorizontal,
        touchend: (touch) => gesture.end(touch),
        touchcancel: () => gesture.start(),
      }),
    [gesture],
  );
  return { ref };
}
