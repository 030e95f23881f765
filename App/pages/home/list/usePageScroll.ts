import { useCallback, useEffect, useMemo, useRef, useState, type ComponentRef } from 'react';
import {
  Platform,
  type LayoutChangeEvent,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  type ScrollView,
} from 'react-native';
import type { VisibleRange } from '@/components/home/PageScrollContext';
import { EventEmitter } from '@/utils/EventEmitter';
import { createRowTracker } from './createRowTracker';
import { useHomeScrollRestore } from './useHomeScrollRestore';
import { rowsInView, topOf, useRenderedRows } from './useRenderedRows';

type ScrollEvent = NativeSyntheticEvent<NativeScrollEvent>;

/** Scrolling has ended after this time (ms) without a scroll event. */
const STILL_TIME = 180;

interface Page {
  pageKey: string;
  isShown: boolean;
  /** Number of rows. */
  count: number;
  /** Index of the row with the endless list, or -1. */
  endlessIndex: number;
  /** Identifies the shopper, delivery place and prices that the rows are for; undefined until the place is known. */
  audience?: string;
  /** How much of the list's top the header covers. */
  topInset: number;
  onOffset: (offset: number) => void;
  onScrolling: (isScrolling: boolean) => void;
}

/** Tracks the scroll position of a page of the home tab, and which of its rows are rendered and seen. */
export function usePageScroll(page: Page) {
  const { pageKey, isShown, count, endlessIndex, audience, topInset, onOffset, onScrolling } = page;
  const listRef = useRef<ComponentRef<typeof ScrollView>>(null);
  const { restore, initialNumToRender } = useHomeScrollRestore({ pageKey, active: isShown, topInset, listRef });
  const { renderedRows, renderMoreRows } = useRenderedRows({
    restore,
    count,
    endlessIndex,
    audience,
    isShown,
    initialRows: initialNumToRender,
  });

  const [inView, setInView] = useState({ first: 0, last: initialNumToRender });
  const [viewable, setViewable] = useState<number>();
  const [rowTracker] = useState(() => createRowTracker(setViewable));
  useEffect(() => (isShown ? rowTracker.reset : undefined), [rowTracker, isShown]);

  const [listeners] = useState(() => new Map<(stretch: VisibleRange) => void, number>());
  const subscribeToScroll = useCallback(
    (row: number, onScroll: (stretch: VisibleRange) => void) => {
      listeners.set(onScroll, row);
      return () => void listeners.delete(onScroll);
    },
    [listeners],
  );

  const updateVisibleRows = useCallback(() => {
    const { offset, height: screen } = restore.view();
    const rows = rowsInView(restore, count);
    const [first = 0, last = 0] = [rows[0]?.row, rows.at(-1)?.row];
    setInView((previous) => (previous.first === first && previous.last === last ? previous : { first, last }));
    renderMoreRows();
    for (const [onScroll, row] of listeners) {
      const top = topOf(restore, row);
      if (screen) onScroll({ from: offset - top, to: offset - top + screen, height: restore.heightOf(row) });
    }
    if (offset <= 0) return;
    const isVisible = ({ top, height }: (typeof rows)[number]) => {
      const visibleHeight = Math.min(top + height, offset + screen) - Math.max(top, offset);
      return visibleHeight >= Math.min(height, screen / 2);
    };
    rowTracker.update(rows.filter(isVisible).map(({ row }) => row));
  }, [restore, count, renderMoreRows, rowTracker, listeners]);

  const [isScrolling, setIsScrolling] = useState(false);
  const stillTimer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(stillTimer.current), []);
  useEffect(() => {
    if (isShown) onScrolling(isScrolling);
  }, [isShown, isScrolling, onScrolling]);

  const isGoingToTop = useRef(false);
  useEffect(() => {
    const goToTop = () => {
      restore.reset();
      isGoingToTop.current = restore.view().offset > 0;
      listRef.current?.scrollTo({ y: 0, animated: true });
    };
    EventEmitter.on('HomePageGoToTop', goToTop);
    return () => EventEmitter.off('HomePageGoToTop', goToTop);
  }, [restore]);

  const onItemLayout = useCallback(
    (row: number, { nativeEvent }: LayoutChangeEvent) => {
      restore.onItemLayout(row, nativeEvent.layout);
      updateVisibleRows();
    },
    [restore, updateVisibleRows],
  );

  const list = useMemo(
    () => ({
      // Above 16, phones often leave out the last event, such as the one at the top.
      scrollEventThrottle: Platform.OS === 'web' ? 72 : 16,
      onScroll({ nativeEvent }: ScrollEvent) {
        // Browsers report the last scroll event with a delay, and a page that is hidden by then has no size.
        if (!nativeEvent.layoutMeasurement.height) return;
        restore.onScroll(nativeEvent);
        updateVisibleRows();
        onOffset(nativeEvent.contentOffset.y);
        setIsScrolling(true);
        clearTimeout(stillTimer.current);
        stillTimer.current = setTimeout(() => {
          setIsScrolling(false);
          // Browsers do not report the end of momentum scrolling.
          if (Platform.OS === 'web') restore.onMomentumScrollEnd(nativeEvent);
          // Android stops an animated scroll if a row above the visible ones changes its height.
          if (Platform.OS === 'android' && isGoingToTop.current) listRef.current?.scrollTo({ y: 0, animated: false });
          isGoingToTop.current = false;
        }, STILL_TIME);
      },
      onScrollBeginDrag() {
        isGoingToTop.current = false;
        restore.onScrollBeginDrag();
      },
      onScrollEndDrag: ({ nativeEvent }: ScrollEvent) => restore.onScrollEndDrag(nativeEvent),
      onMomentumScrollBegin: restore.onMomentumScrollBegin,
      onMomentumScrollEnd: ({ nativeEvent }: ScrollEvent) => restore.onMomentumScrollEnd(nativeEvent),
      onScrollToTop: restore.reset,
      onLayout({ nativeEvent }: LayoutChangeEvent) {
        restore.onListLayout(nativeEvent.layout);
        updateVisibleRows();
      },
      onContentSizeChange: (_: number, height: number) => restore.onContentSizeChange(height),
      // When a late module appears above the visible ones, phones would otherwise push these away under the finger.
      maintainVisibleContentPosition: { minIndexForVisible: 0 },
    }),
    [restore, updateVisibleRows, onOffset],
  );

  return { listRef, list, restore, renderedRows, inView, viewable, onItemLayout, subscribeToScroll };
}
