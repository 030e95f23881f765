import { useEffect, useRef } from 'react';
import type { HostInstance } from 'react-native';
import { sidewaysScroller } from '@/platform/sideways.web';
import { followTouches } from '@/platform/touches.web';
import type { SwipeGesture } from './createSwipeGesture';

/** Props that make a view follow all touches within it, except those that scroll something sideways. */
export function useSwipeTouches(gesture: SwipeGesture) {
  const ref = useRef<HostInstance>(null);
  useEffect(
    () =>
      followTouches(ref.current as unknown as HTMLElement, {
        touchstart: (touch, { touches, target }) =>
          gesture.begin(touches.length === 1 && !sidewaysScroller(target) ? touch : undefined),
        touchmove: gesture.isSideways,
        touchend: (touch) => gesture.end(touch),
        touchcancel: () => gesture.begin(),
      }),
    [gesture],
  );
  return { ref };
}
