import { useRef } from 'react';

/** The same task, which is not begun again while it runs: a double tap counts once. */
export function useAlone(task: () => Promise<unknown>) {
  const isRunning = useRef(false);
  return async () => {
    if (isRunning.current) return;
    isRunning.current = true;
    try {
      await task();
    } finally {
      isRunning.current = false;
    }
  };
}
