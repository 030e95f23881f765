import {
  useEffect,
  useImperativeHandle,
  useLayoutEffect,
  useMemo,
  useRef,
  useState,
  type ReactElement,
  type Ref,
} from 'react';
import { AppState, Platform, StyleSheet, View, type ViewStyle, type HostInstance } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, { useAnimatedStyle, useSharedValue, withTiming, type SharedValue } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { setInert } from '@/platform/focus';

export interface PagerRef {
  scrollTo: (index: number) => void;
}

interface Props<Item> {
  pages: readonly Item[];
  renderPage: (page: Item, index: number) => ReactElement;
  width: number;
  height: number;
  /** Index of the page to start with. */
  first?: number;
  /** Whether the first page follows the last. */
  loop?: boolean;
  /** Turns automatically after this many milliseconds. */
  autoplayInterval?: number;
  scrollEnabled?: boolean;
  /** Leaves vertical swipes to the screen around the pages. */
  isInScroll?: boolean;
  onPageChange: (index: number) => void;
  /**
   * A worklet that returns a page's style, given its distance from the current one. By default, pages are side by side.
   */
  getPageStyle?: (distance: number, width: number) => ViewStyle;
  /** The swipe distance from one page to the next. Defaults to the width. */
  swipeDistance?: number;
  /** How many pages are rendered on each side of the current one. */
  offscreenPageLimit?: number;
  ref?: Ref<PagerRef>;
}

/** A swipe faster than this (points per second) turns the page, however short it is. */
const FLICK = 300;

const wrapIndex = (index: number, count: number) => {
  'worklet';
  return ((index % count) + count) % count;
};

/** The shorter way to a page in a loop. */
const shortestWay = (distance: number, count: number) => {
  'worklet';
  return count / 2 - wrapIndex(count / 2 - distance, count);
};

const sideBySide = (distance: number, width: number): ViewStyle => {
  'worklet';
  return { transform: [{ translateX: width * distance }] };
};

interface PagerPageProps {
  index: number;
  count: number;
  width: number;
  loop: boolean;
  isInView: boolean;
  place: SharedValue<number>;
  getPageStyle: (distance: number, width: number) => ViewStyle;
  children: ReactElement;
}

function PagerPage({ index, count, width, loop, isInView, place, getPageStyle, children }: PagerPageProps) {
  const view = useRef<HostInstance>(null);
  // A page that returns must not take the focus from another control: pages also turn automatically. With a later effect,
  // screen readers could announce a page that is not in view.
  useLayoutEffect(() => {
    if (view.current) setInert(view.current, !isInView);
  }, [isInView]);
  const positionStyle = useAnimatedStyle(() => {
    const distance = index - place.get();
    return getPageStyle(loop ? shortestWay(distance, count) : distance, width);
  });
  return (
    <Animated.View style={[StyleSheet.absoluteFill, positionStyle]}>
      <View ref={view} style={styles.fill}>
        {children}
      </View>
    </Animated.View>
  );
}

/** A carousel whose pages are swiped with a finger or the mouse. */
export function Pager<Item>({
  pages,
  renderPage,
  width,
  height,
  first = 0,
  loop = false,
  autoplayInterval,
  scrollEnabled = true,
  isInScroll = false,
  onPageChange,
  getPageStyle = sideBySide,
  offscreenPageLimit = 1,
  swipeDistance = width,
  ref,
}: Props<Item>) {
  const count = pages.length;
  const [targetIndex, setTargetIndex] = useState(first);
  const currentIndex = wrapIndex(targetIndex, count);
  /** Keeps counting after a full loop. */
  const scrollPosition = useSharedValue(first);
  const targetPosition = useSharedValue(first);
  const start = useSharedValue(first);
  const isHeld = useSharedValue(false);

  const { gesture, scrollToPage } = useMemo(() => {
    const finishTurn = (next: number) => {
      setTargetIndex(next);
      onPageChange(next);
    };
    const scrollToPage = (next: number) => {
      'worklet';
      targetPosition.set(next);
      scrollPosition.set(withTiming(next));
      scheduleOnRN(finishTurn, wrapIndex(next, count));
    };
    const gesture = Gesture.Pan()
      .enabled(scrollEnabled && count > 1)
      .maxPointers(1)
      .activeOffsetX([-8, 8])
      // Already when the finger is put down: if a page turned under it, the tap would open the next one.
      .onBegin(() => isHeld.set(true))
      .onStart(() => start.set(scrollPosition.get()))
      .onUpdate(({ translationX }) => {
        const next = start.get() - translationX / swipeDistance;
        scrollPosition.set(loop ? next : Math.min(count - 1, Math.max(0, next)));
      })
      .onEnd(({ velocityX }) => {
        const distance = scrollPosition.get() - targetPosition.get();
        let step = Math.min(1, Math.max(-1, Math.round(distance)));
        if (Math.abs(velocityX) > FLICK) {
          // A flick turns the page after any distance, but one against the drag only takes it back.
          const flick = -Math.sign(velocityX);
          step = flick === Math.sign(distance) ? flick : 0;
        }
        scrollToPage(targetPosition.get() + step);
      })
      .onFinalize(() => isHeld.set(false));
    return { gesture: isInScroll ? gesture.failOffsetY([-12, 12]) : gesture, scrollToPage };
  }, [
    count,
    swipeDistance,
    loop,
    scrollEnabled,
    isInScroll,
    onPageChange,
    scrollPosition,
    targetPosition,
    start,
    isHeld,
  ]);

  useImperativeHandle(ref, () => {
    const scrollTo = (next: number) =>
      scrollToPage(loop ? targetPosition.get() + shortestWay(next - targetPosition.get(), count) : next);
    return { scrollTo };
  }, [scrollToPage, loop, targetPosition, count]);
  const [hasKeyboardFocus, setHasKeyboardFocus] = useState(false);
  const browserEvents: object = {
    // Turning the page would take the focus away from its controls.
    onFocus: ({ target }: FocusEvent) => setHasKeyboardFocus((target as HTMLElement).matches(':focus-visible')),
    onBlur: () => setHasKeyboardFocus(false),
  };
  useEffect(() => {
    if (!autoplayInterval || count < 2 || hasKeyboardFocus) return;
    const timer = setInterval(() => {
      // Browsers run timers in hidden tabs too, where each turn could count as a view of an advertisement.
      if (!isHeld.get() && AppState.currentState !== 'background') scrollToPage(targetPosition.get() + 1);
    }, autoplayInterval);
    return () => clearInterval(timer);
  }, [autoplayInterval, count, hasKeyboardFocus, currentIndex, scrollToPage, targetPosition, isHeld]);

  const isNear = (index: number) => {
    const distance = Math.abs(index - currentIndex);
    return distance <= offscreenPageLimit || (loop && count - distance <= offscreenPageLimit);
  };
  return (
    <GestureDetector gesture={gesture} touchAction={isInScroll ? 'pan-y' : 'none'}>
      <View {...(Platform.OS === 'web' && browserEvents)} style={[styles.pages, { width, height }]}>
        {pages.map(
          (page, index) =>
            isNear(index) && (
              <PagerPage
                key={index}
                {...{ index, count, width, loop, place: scrollPosition, getPageStyle }}
                isInView={index === currentIndex}
              >
                {renderPage(page, index)}
              </PagerPage>
            ),
        )}
      </View>
    </GestureDetector>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 }, pages: { overflow: 'hidden' } });
