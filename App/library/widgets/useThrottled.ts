import { useRef } from 'react';

const WINDOW = 1000;

/** Takes several taps within a second for one, and always does what the newest drawing wants. */
export function useThrottled<Args extends unknown[]>(act?: ((...args: Args) => unknown) | null, isOff = false) {
  const last = useRef(-Infinity);
  return (...args: Args) => {
    const now = performance.now();
    if (!isOff && now - last.current < WINDOW) return;
    last.current = now;
    act?.(...args);
  };
}
