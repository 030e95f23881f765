import { useCallback, useRef } from 'react';

const DOUBLE_TAP = 300;

/** Tells the second tap of a double one. Where rows leave by a tap, it would meet the row that has moved up. */
export function useDoubleTaps() {
  const last = useRef(0);
  return useCallback(() => {
    const isSecond = Date.now() - last.current < DOUBLE_TAP;
    last.current = Date.now();
    return isSecond;
  }, []);
}
