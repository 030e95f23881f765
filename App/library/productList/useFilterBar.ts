/*
 * Turns scroll offsets into an animated offset for a filter bar, which slides 60 points up out of
 * view and back to 0.
 */
import { useState } from 'react';
import { Animated } from 'react-native';
import { FilterSortViewStyle } from './enums';
import type { FilterSortView } from './types';

const NEAR_TOP = 100;
const HIDDEN_OFFSET = -60;

export const hasSlidingBar = (view?: FilterSortView) =>
  Boolean(view?.animationBar?.animation) && view?.type === FilterSortViewStyle.onTop;

/** Hides the bar while the shopper scrolls down, and shows it again on the way up. */
export function useFilterBar(view?: FilterSortView) {
  // The initializer runs once, so the animated value and the last offset survive re-renders, and
  // scrolling causes none.
  const [bar] = useState(() => {
    const offset = new Animated.Value(0);
    let lastOffset = 0;
    let isHidden = true;
    const slideBar = (toValue: number, duration: number) => {
      isHidden = toValue < 0;
      Animated.timing(offset, { toValue, duration, useNativeDriver: false }).start();
    };
    const handleScroll = (scrollOffset: number) => {
      // Offsets of 50, 150 and 120 show the bar, hide it and show it again. `isHidden` keeps a
      // running slide from being restarted by each scroll event.
      if (scrollOffset < NEAR_TOP || scrollOffset < lastOffset) {
        if (isHidden) slideBar(0, 300);
      } else if ((scrollOffset > NEAR_TOP || scrollOffset > lastOffset) && !isHidden) slideBar(HIDDEN_OFFSET, 200);
      lastOffset = scrollOffset;
    };
    return { offset, onScroll: handleScroll };
  });
  return {
    filterBarAnimation: bar.offset,
    animationFilterSortBar: (scrollOffset: number) => {
      if (hasSlidingBar(view)) bar.onScroll(scrollOffset);
    },
  };
}
