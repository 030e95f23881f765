import { useCallback, useRef } from 'react';

const DOUBLE_TAP = 300;

/** Detects the second tap of a double tap. When a tap removes a row, the second one would hit the row that moves up. */
export function useDoubleTaps() {
  const last = useRef(0);
  return useCallback(() => {
    const isSecond = Date.now() - last.current < DOUBLE_TAP;
    last.current = Date.now();
    return isSecond;
  }, []);
}
