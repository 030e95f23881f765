import type { ViewToken } from '@shopify/flash-list';

export interface StickyBar {
  /** Whether products have gone under it. */
  animControl: (scrolled: boolean) => void;
}

/** Tells the bars on top of a list when products go under them. A list may draw a bar twice: in its row, and pinned. */
export function createStickyBars() {
  const bars = new Set<StickyBar>();
  let isScrolled = false;
  const show = (scrolled: boolean) => {
    isScrolled = scrolled;
    for (const bar of bars) bar.animControl(scrolled);
  };
  return {
    /** The `ref` of each bar. */
    hold: (bar: StickyBar | null) => {
      if (!bar) return undefined;
      bars.add(bar);
      bar.animControl(isScrolled);
      return () => void bars.delete(bar);
    },
    /** The list's `onViewableItemsChanged`. The bars are in its first row. */
    follow: ({ viewableItems }: { viewableItems: readonly Pick<ViewToken<unknown>, 'index'>[] }) => {
      if (viewableItems.length > 0) show(!viewableItems.some(({ index }) => index === 0));
    },
  };
}
