import {
  clearPendingHomeScroll,
  forgetHomeScroll,
  peekPendingHomeScroll,
  saveHomeScroll,
  type HomeScrollSnapshot,
} from '@/utils/home/HomeScrollMemory';
import { computeHomeScrollAnchor, resolveHomeScrollTarget } from '@/utils/home/scrollAnchor';

export interface Page {
  pageKey: string;
  /** Whether its tab is selected. */
  active: boolean;
  /** How much of the list's top the header covers. */
  topInset: number;
}
export interface Scrolled {
  contentOffset: { y: number };
  contentSize: { height: number };
  layoutMeasurement: { height: number };
}
interface Size {
  width: number;
  height: number;
}

/** The position is exact once the rows above it have rendered. After this time (ms), it is estimated. */
const ANCHOR_WAIT = 1000;
/** After this time (ms), estimates no longer scroll the page. */
const MAX_ESTIMATE_TIME = 5000;
/** How long (ms) scrolling still counts as the shopper's after a drag, unless momentum scrolling begins. */
const DRAG_SETTLE = 300;

/** The assumed height of a row that has not been rendered yet. */
const ASSUMED_HEIGHT = 240;

type Timer = ReturnType<typeof setTimeout> | undefined;

/** Saves the scroll position of one page of the home tab, and restores it. */
export function createScrollRestore(first: Page) {
  const pending = first.active ? peekPendingHomeScroll(first.pageKey) : null;
  const heights: (number | undefined)[] = [];
  let page = first;
  let target = pending;
  let lastSnapshot = pending;
  let startedAt = Date.now();
  let applied: number | undefined;
  let offset = pending?.offset ?? 0;
  let isUser = false;
  let rowWidth: number | undefined;
  let header: number | undefined;
  let visible = 0;
  let content = 0;
  let scrollTo: ((offset: number) => void) | undefined;
  let attempting: Timer;
  let retrying: Timer;
  let settleTimer: Timer;

  const maxOffset = () => Math.max(0, content - visible);

  function stop() {
    target = null;
    clearTimeout(attempting);
    clearTimeout(retrying);
    attempting = undefined;
  }
  function tryRestore() {
    attempting = undefined;
    clearTimeout(retrying);
    if (!target || header === undefined || !visible || !content) return;
    const { offset: next, exact } = resolveHomeScrollTarget(target, header, heights, maxOffset(), page.topInset);
    const waited = Date.now() - startedAt;
    if (!exact && target.anchor && waited < ANCHOR_WAIT) {
      retrying = setTimeout(tryRestore, ANCHOR_WAIT - waited);
      return;
    }
    if (!exact && waited > MAX_ESTIMATE_TIME) return;
    if (applied !== undefined && Math.abs(next - applied) <= 1) return;
    applied = next;
    scrollTo?.(next);
  }
  /** Batched, because many rows report their heights at once. */
  function schedule() {
    if (target) attempting ??= setTimeout(tryRestore, 0);
  }
  function setTarget(snapshot: HomeScrollSnapshot | null) {
    if (snapshot) target = snapshot;
    startedAt = Date.now();
    applied = undefined;
  }
  const wasScrolled = () => (lastSnapshot && lastSnapshot.offset > 0 ? lastSnapshot : null);

  function measure({ contentOffset, contentSize, layoutMeasurement }: Scrolled) {
    // A page that another screen hides has no height, but keeps its scroll position.
    if (!page.active || !layoutMeasurement.height) return;
    offset = contentOffset.y;
    // The layout events report the sizes too, and reading them here would force a browser to lay out the page
    // synchronously.
    content ||= contentSize.height;
    visible ||= layoutMeasurement.height;
  }
  function record(event: Scrolled) {
    if (!page.active) return;
    measure(event);
    saveScroll();
  }
  function saveScroll() {
    const anchor = computeHomeScrollAnchor(offset + page.topInset, header ?? 0, heights);
    lastSnapshot = { offset, maxOffset: maxOffset(), anchor };
    saveHomeScroll(page.pageKey, lastSnapshot);
  }

  return {
    pending,
    /** Rows that are not rendered keep their last height. */
    heightOf: (row: number) => heights[row] ?? ASSUMED_HEIGHT,
    /** The part of the content in view, and the offset of the first row. */
    view: () => ({ offset, height: visible, start: header ?? 0 }),

    /** `scroll` moves the list. The returned function stops restoring. */
    mount: (scroll: (offset: number) => void) => {
      scrollTo = scroll;
      if (pending) {
        clearPendingHomeScroll(page.pageKey);
        setTarget(pending);
        schedule();
      } else forgetHomeScroll(page.pageKey);
      return () => {
        stop();
        clearTimeout(settleTimer);
      };
    },
    update: (next: Page) => {
      const wasActive = page.active;
      page = next;
      if (wasActive === next.active) return;
      if (!next.active) {
        // The page may have scrolled by itself since the last touch, because a row above the visible part has grown.
        if (!target && wasScrolled()) saveScroll();
        stop();
      }
      // It was reset while hidden, when it could not be scrolled.
      else if (!lastSnapshot) scrollTo?.(0);
      else if (wasScrolled()) {
        setTarget(lastSnapshot);
        schedule();
      }
    },
    reset: () => {
      stop();
      lastSnapshot = null;
      if (!page.active) offset = 0;
      forgetHomeScroll(page.pageKey);
    },

    onScroll: (event: Scrolled) => (isUser ? record(event) : measure(event)),
    onScrollBeginDrag: () => {
      stop();
      clearTimeout(settleTimer);
      isUser = true;
    },
    onScrollEndDrag: (event: Scrolled) => {
      if (!isUser) return;
      record(event);
      clearTimeout(settleTimer);
      settleTimer = setTimeout(() => (isUser = false), DRAG_SETTLE);
    },
    onMomentumScrollBegin: () => clearTimeout(settleTimer),
    onMomentumScrollEnd: (event: Scrolled) => {
      if (!isUser) return;
      record(event);
      clearTimeout(settleTimer);
      isUser = false;
    },

    // Hidden pages report a size of zero.
    onItemLayout: (row: number, { width, height }: Size) => {
      if (!width) return;
      if (rowWidth !== undefined && Math.abs(width - rowWidth) > 1) {
        heights.length = 0;
        setTarget(target ?? (page.active ? wasScrolled() : null));
      }
      rowWidth = width;
      heights[row] = height;
      if (target) schedule();
      // The row's content has loaded while the page was visible, so the anchor has to be saved again.
      else if (page.active && wasScrolled()) saveScroll();
    },
    onHeaderLayout: ({ width, height }: Size) => {
      if (width) header = height;
      schedule();
    },
    onListLayout: ({ height }: Size) => {
      if (height) visible = height;
      schedule();
    },
    onContentSizeChange: (height: number) => {
      if (height) content = height;
      schedule();
    },
  };
}
export type ScrollRestore = ReturnType<typeof createScrollRestore>;
