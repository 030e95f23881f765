import { useRef } from 'react';

/** Wraps a task so that it cannot start again while it is running: a double tap counts once. */
export function useSingleFlight<Args extends unknown[]>(task: (...args: Args) => Promise<unknown>) {
  const isRunning = useRef(false);
  return async (...args: Args) => {
    if (isRunning.current) return;
    isRunning.current = true;
    try {
      await task(...args);
    } finally {
      isRunning.current = false;
    }
  };
}
