import { useEffect, useState } from 'react';

/**
 * Parts that arrive later than this (ms) are left out, because they would shift the list while the shopper is looking
 * at it.
 */
export const GRACE_PERIOD = 500;

/** Whether it is still worth waiting for something that affects the position of the products. */
export function useGracePeriod(isLate: boolean) {
  const [isOver, setOver] = useState(false);
  useEffect(() => {
    if (!isLate) return undefined;
    const timer = setTimeout(() => setOver(true), GRACE_PERIOD);
    return () => clearTimeout(timer);
  }, [isLate]);
  return isLate && !isOver;
}
