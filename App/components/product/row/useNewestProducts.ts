import { startTransition, useCallback, useRef, useState } from 'react';
import type { Product } from '@/services/product/records';

export interface ShownProducts {
  /** Absent while the first are on their way; null when there is nothing to show at all. */
  products?: readonly Product[] | null;
  /** Counts the loads. */
  load: number;
}
/** Takes the answer of a load, and says whether it was still wanted. */
export type Show = (products: readonly Product[] | null) => boolean;

/** Keeps only the newest load's answer. A late one may be for another tab, or another district. */
export function useNewestProducts() {
  const newest = useRef(0);
  const [shown, setShown] = useState<ShownProducts>({ load: 0 });
  const begin = useCallback((keepsOld = false): Show => {
    const load = ++newest.current;
    setShown(({ products }) => ({ load, products: (keepsOld && products) || undefined }));
    return (products) => {
      if (load !== newest.current) return false;
      // Many cards at once would hold up a finger that scrolls.
      startTransition(() => setShown({ load, products }));
      return true;
    };
  }, []);
  return { shown, begin };
}
