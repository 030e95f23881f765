import { useRef } from 'react';

const WINDOW = 1000;

/** Treats several taps within a second as one, and always calls the newest callback. */
export function useThrottled<Args extends unknown[]>(act?: ((...args: Args) => unknown) | null, isOff = false) {
  const last = useRef(-Infinity);
  return (...args: Args) => {
    const now = performance.now();
    if (!isOff && now - last.current < WINDOW) return;
    last.current = now;
    act?.(...args);
  };
}
