import { useEffect, useImperativeHandle, useMemo, useRef, useState, type ReactElement, type Ref } from 'react';
import { StyleSheet, View, type ViewStyle, type HostInstance } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, { useAnimatedStyle, useSharedValue, withTiming, type SharedValue } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { setInert } from '@/platform/focus';

export interface PagerRef {
  scrollTo: (index: number) => void;
}

interface Props<Item> {
  pages: readonly Item[];
  drawPage: (page: Item, index: number) => ReactElement;
  width: number;
  height: number;
  /** Index of the page to start with. */
  first?: number;
  /** Whether the first page follows the last. */
  loop?: boolean;
  /** Turns automatically after this many milliseconds. */
  turnsAfter?: number;
  scrollEnabled?: boolean;
  /** Leaves vertical swipes to the screen around the pages. */
  isInScroll?: boolean;
  onTurn: (index: number) => void;
  /**
   * A worklet that returns a page's style, given its distance from the current one. By default, pages are side by side.
   */
  look?: (away: number, width: number) => ViewStyle;
  /** The swipe distance from one page to the next. Defaults to the width. */
  stride?: number;
  /** How many pages are rendered on each side of the current one. */
  reach?: number;
  ref?: Ref<PagerRef>;
}

/** A swipe faster than this (points per second) turns the page, however short it is. */
const FLICK = 300;

const wrap = (place: number, count: number) => {
  'worklet';
  return ((place % count) + count) % count;
};

/** The shorter way to a page in a loop. */
const shortest = (way: number, count: number) => {
  'worklet';
  return count / 2 - wrap(count / 2 - way, count);
};

const sideBySide = (away: number, width: number): ViewStyle => {
  'worklet';
  return { transform: [{ translateX: width * away }] };
};

interface PlaceProps {
  index: number;
  count: number;
  width: number;
  loop: boolean;
  isInView: boolean;
  place: SharedValue<number>;
  look: (away: number, width: number) => ViewStyle;
  children: ReactElement;
}

function Place({ index, count, width, loop, isInView, place, look, children }: PlaceProps) {
  const view = useRef<HostInstance>(null);
  // A page that returns must not take the focus from another control: pages also turn automatically.
  useEffect(() => {
    if (view.current) setInert(view.current, !isInView);
  }, [isInView]);
  const moved = useAnimatedStyle(() => {
    const away = index - place.get();
    return look(loop ? shortest(away, count) : away, width);
  });
  return (
    <Animated.View style={[StyleSheet.absoluteFill, moved]}>
      <View ref={view} style={styles.fill}>
        {children}
      </View>
    </Animated.View>
  );
}

/** A carousel whose pages are swiped with a finger or the mouse. */
export function Pager<Item>({
  pages,
  drawPage,
  width,
  height,
  first = 0,
  loop = false,
  turnsAfter,
  scrollEnabled = true,
  isInScroll = false,
  onTurn,
  look = sideBySide,
  reach = 1,
  stride = width,
  ref,
}: Props<Item>) {
  const count = pages.length;
  const [turnedTo, setTurnedTo] = useState(first);
  const front = wrap(turnedTo, count);
  /** Keeps counting after a full loop. */
  const place = useSharedValue(first);
  const goal = useSharedValue(first);
  const start = useSharedValue(first);
  const isHeld = useSharedValue(false);

  const { gesture, turnTo } = useMemo(() => {
    const arrive = (next: number) => {
      setTurnedTo(next);
      onTurn(next);
    };
    const turnTo = (next: number) => {
      'worklet';
      goal.set(next);
      place.set(withTiming(next));
      scheduleOnRN(arrive, wrap(next, count));
    };
    const gesture = Gesture.Pan()
      .enabled(scrollEnabled && count > 1)
      .maxPointers(1)
      .activeOffsetX([-8, 8])
      .onStart(() => {
        isHeld.set(true);
        start.set(place.get());
      })
      .onUpdate(({ translationX }) => {
        const next = start.get() - translationX / stride;
        place.set(loop ? next : Math.min(count - 1, Math.max(0, next)));
      })
      .onEnd(({ velocityX }) => {
        const way = place.get() - goal.get();
        let step = Math.min(1, Math.max(-1, Math.round(way)));
        if (Math.abs(velocityX) > FLICK) {
          // A flick turns the page after any distance, but one against the drag only takes it back.
          const flick = -Math.sign(velocityX);
          step = flick === Math.sign(way) ? flick : 0;
        }
        turnTo(goal.get() + step);
      })
      .onFinalize(() => isHeld.set(false));
    return { gesture: isInScroll ? gesture.failOffsetY([-12, 12]) : gesture, turnTo };
  }, [count, stride, loop, scrollEnabled, isInScroll, onTurn, place, goal, start, isHeld]);

  useImperativeHandle(ref, () => {
    const scrollTo = (next: number) => turnTo(loop ? goal.get() + shortest(next - goal.get(), count) : next);
    return { scrollTo };
  }, [turnTo, loop, goal, count]);
  useEffect(() => {
    if (!turnsAfter || count < 2) return;
    const timer = setInterval(() => !isHeld.get() && turnTo(goal.get() + 1), turnsAfter);
    return () => clearInterval(timer);
  }, [turnsAfter, count, front, turnTo, goal, isHeld]);

  const isNear = (index: number) => {
    const away = Math.abs(index - front);
    return away <= reach || (loop && count - away <= reach);
  };
  return (
    <GestureDetector gesture={gesture} touchAction={isInScroll ? 'pan-y' : 'none'}>
      <View style={[styles.pages, { width, height }]}>
        {pages.map(
          (page, index) =>
            isNear(index) && (
              <Place key={index} {...{ index, count, width, loop, place, look }} isInView={index === front}>
                {drawPage(page, index)}
              </Place>
            ),
        )}
      </View>
    </GestureDetector>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 }, pages: { overflow: 'hidden' } });
