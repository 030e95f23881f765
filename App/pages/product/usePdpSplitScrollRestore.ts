import { useRoute } from '@react-navigation/native';
import { useEffect, useRef, useState, type RefObject } from 'react';
import { useWindowDimensions } from 'react-native';
import { isPageMoving } from '@/components/split/moving';

/** How long to wait for the page to reach its earlier height. */
export const PDP_SCROLL_RESTORE_TIMEOUT_MS = 5000;

/** The scroll position of each product's page on each screen, until the app is closed. */
const offsets = new Map<string, number>();
/** The scroll position of the page that was scrolled or opened last. */
let latest = 0;
const ScrollPositionStore = {
  restorePosition: (key: string, itemCode: string) => (isPageMoving(itemCode) ? latest : offsets.get(key)),
  remember(key: string, offset: number) {
    offsets.set(key, offset);
    latest = offset;
  },
};

interface Scroller {
  scrollTo: (position: { y: number; animated: boolean }) => void;
}

/**
 * Restores the scroll position of a page that is remounted on the same screen, or that moves into or out of the pane
 * beside a list. A product that is opened on a new screen starts at the top.
 */
export function usePdpSplitScrollRestore(itemCode: string, scroller: RefObject<Scroller | null>) {
  const key = `${useRoute().key} ${itemCode}`;
  const { height: windowHeight } = useWindowDimensions();
  const [initialOffset] = useState(() => ScrollPositionStore.restorePosition(key, itemCode));
  const target = useRef(initialOffset);
  useEffect(() => {
    latest = initialOffset ?? 0;
    const timer = setTimeout(() => (target.current = undefined), PDP_SCROLL_RESTORE_TIMEOUT_MS);
    return () => clearTimeout(timer);
  }, [initialOffset]);
  return {
    /** The scroll position that will be restored. */
    startsAt: initialOffset ?? 0,
    rememberScroll: (offset: number) => {
      // Ignore scroll events until the position has been restored, because the shopper did not cause them.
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
