import { useLayoutEffect, useRef } from 'react';
import type { HostInstance } from 'react-native';
import type { PullGesture } from './pullGesture';

/** A browser that may scroll says no more of a touch, so a pull has to be claimed; React's own listeners cannot. */
export function usePullTouches(pull: PullGesture) {
  const ref = useRef<HostInstance>(null);
  // Before the page can be seen, or the first pull would be missed.
  useLayoutEffect(() => {
    const view = ref.current as unknown as HTMLElement;
    const listeners = new AbortController();
    const listen = (type: 'touchstart' | 'touchmove' | 'touchend', act: (touch: Touch, event: TouchEvent) => void) =>
      view.addEventListener(type, (event) => event.changedTouches[0] && act(event.changedTouches[0], event), {
        passive: type !== 'touchmove',
        signal: listeners.signal,
      });
    listen('touchstart', pull.touchStart);
    listen('touchmove', (touch, event) => {
      if (pull.touchMove(touch) && event.cancelable) event.preventDefault();
    });
    listen('touchend', pull.touchEnd);
    return () => listeners.abort();
  }, [pull]);
  return { ref };
}
