import { useRoute } from '@react-navigation/native';
import { useEffect, useRef, useState, type RefObject } from 'react';
import { useWindowDimensions } from 'react-native';

/** How long a page may take to grow as tall as it was. */
export const PDP_SCROLL_RESTORE_TIMEOUT_MS = 5000;

/** Where the page of each product was left on each screen, for as long as the app runs. */
const offsets = new Map<string, number>();
const ScrollPositionStore = {
  restorePosition: (key: string) => offsets.get(key),
  remember: (key: string, offset: number) => void offsets.set(key, offset),
};

interface Scroller {
  scrollTo: (place: { y: number; animated: boolean }) => void;
}

/**
 * Brings a page that is made anew on the same screen, beside a list or in another language, back to where the shopper
 * had left it. A product that is opened again begins at its top.
 */
export function usePdpSplitScrollRestore(itemCode: string, scroller: RefObject<Scroller | null>) {
  const key = `${useRoute().key} ${itemCode}`;
  const { height: windowHeight } = useWindowDimensions();
  const [first] = useState(() => ScrollPositionStore.restorePosition(key));
  const target = useRef(first);
  useEffect(() => {
    const timer = setTimeout(() => (target.current = undefined), PDP_SCROLL_RESTORE_TIMEOUT_MS);
    return () => clearTimeout(timer);
  }, []);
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
