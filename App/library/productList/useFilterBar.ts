import { useState } from 'react';
import { Animated } from 'react-native';
import { FilterSortViewStyle } from './enums';
import type { FilterSortView } from './types';

const NEAR_TOP = 100;
const AWAY = -60;

export const hasSlidingBar = (view?: FilterSortView) =>
  Boolean(view?.animationBar?.animation) && view?.type === FilterSortViewStyle.onTop;

/** Hides the bar while the shopper scrolls down, and shows it again on the way up. */
export function useFilterBar(view?: FilterSortView) {
  const [bar] = useState(() => {
    const offset = new Animated.Value(0);
    let last = 0;
    let isHidden = true;
    const slide = (toValue: number, duration: number) => {
      isHidden = toValue < 0;
      Animated.timing(offset, { toValue, duration, useNativeDriver: false }).start();
    };
    const follow = (now: number) => {
      if (now < NEAR_TOP || now < last) {
        if (isHidden) slide(0, 300);
      } else if ((now > NEAR_TOP || now > last) && !isHidden) slide(AWAY, 200);
      last = now;
    };
    return { offset, follow };
  });
  return {
    filterBarAnimation: bar.offset,
    animationFilterSortBar: (now: number) => {
      if (hasSlidingBar(view)) bar.follow(now);
    },
  };
}
