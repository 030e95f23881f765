import { useLayoutEffect, useRef } from 'react';
import type { HostInstance } from 'react-native';
import { followTouches } from '@/platform/touches.web';
import type { PullGesture } from './pullGesture';

/** What makes a view tell a pull of all touches within it. */
export function usePullTouches(pull: PullGesture) {
  const ref = useRef<HostInstance>(null);
  // Before the page can be seen, or the first pull would be missed.
  useLayoutEffect(
    () =>
      followTouches(ref.current as unknown as HTMLElement, {
        touchstart: pull.touchStart,
        touchmove: (touch) => pull.touchMove(touch),
        touchend: pull.touchEnd,
      }),
    [pull],
  );
  return { ref };
}
