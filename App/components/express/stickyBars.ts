import type { ViewToken } from '@shopify/flash-list';

export interface StickyBar {
  /** Called when products scroll under the bar, or no longer do. */
  animControl: (scrolled: boolean) => void;
}

/** Notifies sticky bars when products scroll under them. A list may render a bar twice: in its row, and pinned. */
export function createStickyBars() {
  const bars = new Set<StickyBar>();
  let isScrolled = false;
  const updateBars = (scrolled: boolean) => {
    isScrolled = scrolled;
    for (const bar of bars) bar.animControl(scrolled);
  };
  return {
    /** The `ref` callback of each bar. */
    register: (bar: StickyBar | null) => {
      if (!bar) return undefined;
      bars.add(bar);
      bar.animControl(isScrolled);
      return () => void bars.delete(bar);
    },
    /** The list's `onViewableItemsChanged`. The bars are in its first row. */
    onViewableItemsChanged: ({ viewableItems }: { viewableItems: readonly Pick<ViewToken<unknown>, 'index'>[] }) => {
      if (viewableItems.length > 0) updateBars(!viewableItems.some(({ index }) => index === 0));
    },
  };
}
