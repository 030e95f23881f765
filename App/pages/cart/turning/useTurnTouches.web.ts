import { useEffect, useRef } from 'react';
import type { HostInstance } from 'react-native';
import { sidewaysScroller } from '@/platform/sideways.web';
import type { TurnGesture } from './turnGesture';

/** A browser would take a finger that goes sideways for a way back of its own, so the touch has to be claimed. */
export function useTurnTouches(gesture: TurnGesture) {
  const ref = useRef<HostInstance>(null);
  useEffect(() => {
    const view = ref.current as unknown as HTMLElement;
    const listeners = new AbortController();
    const listen = (
      type: 'touchstart' | 'touchmove' | 'touchend' | 'touchcancel',
      act: (touch: Touch, event: TouchEvent) => void,
    ) =>
      view.addEventListener(type, (event) => event.changedTouches[0] && act(event.changedTouches[0], event), {
        passive: type !== 'touchmove',
        signal: listeners.signal,
      });
    listen('touchstart', (touch, { touches, target }) =>
      gesture.begin(touches.length === 1 && !sidewaysScroller(target) ? touch : undefined),
    );
    listen('touchmove', (touch, event) => {
      if (gesture.isSideways(touch) && event.cancelable) event.preventDefault();
    });
    listen('touchend', (touch) => gesture.end(touch));
    listen('touchcancel', () => gesture.begin());
    return () => listeners.abort();
  }, [gesture]);
  return { ref };
}
