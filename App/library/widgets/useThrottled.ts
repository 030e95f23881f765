import { useRef } from 'react';

const WINDOW = 1000;

/** Treats several taps within a second as one, and always calls the newest callback. */
export function useThrottled<Args extends unknown[]>(handler?: ((...args: Args) => unknown) | null, isOff = false) {
  const lastCall = useRef(-Infinity);
  return (...args: Args) => {
    const now = performance.now();
    if (!isOff && now - lastCall.current < WINDOW) return;
    lastCall.current = now;
    handler?.(...args);
  };
}
