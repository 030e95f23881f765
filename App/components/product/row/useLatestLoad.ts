import { startTransition, useCallback, useRef, useState } from 'react';
import type { Product } from '@/services/product/records';

export interface ShownProducts {
  /** Undefined while the first ones are loading; null if there is nothing to show. */
  products?: readonly Product[] | null;
  /** Number of the current load. */
  load: number;
}
/** Shows the products of a load. Returns false if a newer load has started. */
export type ShowProducts = (products: readonly Product[] | null) => boolean;

/** Keeps only the newest load's response. A late one may be for another tab, or another district. */
export function useLatestLoad() {
  const newest = useRef(0);
  const [shown, setShown] = useState<ShownProducts>({ load: 0 });
  const startLoad = useCallback((keepsOld = false): ShowProducts => {
    const load = ++newest.current;
    setShown(({ products }) => ({ load, products: keepsOld ? products : undefined }));
    return (products) => {
      if (load !== newest.current) return false;
      // Rendering many cards at once would interrupt scrolling.
      startTransition(() => setShown({ load, products }));
      return true;
    };
  }, []);
  return { shown, startLoad };
}
