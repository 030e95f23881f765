import { useCallback, useRef } from 'react';

const DOUBLE_TAP = 300;

/** Detects the second tap of a double tap. When a tap removes a row, the second one would hit the row that moves up. */
export function useDoubleTaps() {
  const lastTap = useRef(0);
  return useCallback(() => {
    const isSecond = Date.now() - lastTap.current < DOUBLE_TAP;
    lastTap.current = Date.now();
    return isSecond;
  }, []);
}
