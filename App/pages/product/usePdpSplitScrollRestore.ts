import { useRoute } from '@react-navigation/native';
import { useEffect, useRef, useState, type RefObject } from 'react';
import { useWindowDimensions } from 'react-native';
import { isPageMoving } from '@/components/split/moving';

/** How long a page may take to grow as tall as it was. */
export const PDP_SCROLL_RESTORE_TIMEOUT_MS = 5000;

/** Where the page of each product was left on each screen, for as long as the app runs. */
const offsets = new Map<string, number>();
/** Where the page stands that was scrolled or opened last. */
let latest = 0;
const ScrollPositionStore = {
  restorePosition: (key: string, itemCode: string) => (isPageMoving(itemCode) ? latest : offsets.get(key)),
  remember(key: string, offset: number) {
    offsets.set(key, offset);
    latest = offset;
  },
};

interface Scroller {
  scrollTo: (place: { y: number; animated: boolean }) => void;
}

/**
 * Brings a page that is made again on the same screen, beside a list or in another language, back to where the shopper
 * had left it. A product that is opened again begins at its top.
 */
export function usePdpSplitScrollRestore(itemCode: string, scroller: RefObject<Scroller | null>) {
  const key = `${useRoute().key} ${itemCode}`;
  const { height: windowHeight } = useWindowDimensions();
  const [first] = useState(() => ScrollPositionStore.restorePosition(key, itemCode));
  const target = useRef(first);
  useEffect(() => {
    latest = first ?? 0;
    const timer = setTimeout(() => (target.current = undefined), PDP_SCROLL_RESTORE_TIMEOUT_MS);
    return () => clearTimeout(timer);
  }, [first]);
  return {
    /** Where the page is about to go back to. */
    startsAt: first ?? 0,
    rememberScroll: (offset: number) => {
      // On its way back the page passes places that the shopper never chose.
      if (!target.current) ScrollPositionStore.remember(key, offset);
    },
    onContentSizeChange: (_width: number, height: number) => {
      const y = target.current;
      if (!y || height < y + windowHeight) return;
      target.current = undefined;
      scroller.current?.scrollTo({ y, animated: false });
    },
  };
}
