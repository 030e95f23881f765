/*
 * Places a dialog and its backdrop in the app's overlay and draws nothing where it is mounted
 * itself. `isVisible` picks the entering or leaving animation, while the back action, the escape
 * gesture, a backdrop press and a long enough swipe just call `close`, so the owner has to change
 * `isVisible`. Dragging moves an inner view through `push`, apart from the animated view around
 * it, so the two movements add up instead of overwriting each other.
 */
import { useState, type ReactNode } from 'react';
import { Animated, PanResponder, Pressable, StyleSheet, View } from 'react-native';
import { featureColors } from '@/components/theme';
import { createAnimatedStyles, AnimatedView } from '@/platform/motion';
import { useAppOverlay } from '../widgets/AppOverlay';

type Direction = 'up' | 'down' | 'left' | 'right';
export interface ModalLook {
  /** How the content appears and disappears. */
  motion?: keyof typeof directionStyles;
  backdropColor?: string;
  backdropOpacity?: number;
  /** Replaces the coloured backdrop. */
  customBackdrop?: ReactNode;
  isAtBottom?: boolean;
  closesOnBackdrop?: boolean;
  /** The directions in which it can be swiped away. */
  swipes?: readonly Direction[];
}
interface Props extends ModalLook {
  isVisible: boolean;
  close: () => void;
  /** The scroll position of the content, which can be swiped down only from its top. */
  scrollOffset?: number;
  /** The largest scroll position. */
  scrollOffsetMax?: number;
  scrollTo?: (position: { y: number; animated: boolean }) => void;
  children: ReactNode;
}

const shownStyle = { opacity: 1, transform: [{ translateX: '0%' }, { translateY: '0%' }, { scale: 1 }] };
/**
 * `scale` doubles as the opacity: the zoom motion starts at 0.1 of both, while the other motions
 * stay opaque and only move. The transforms keep the order of `shownStyle`, so each is blended
 * with its counterpart.
 */
const away = (translateX: string, translateY: string, scale = 1) => ({
  opacity: scale,
  transform: [{ translateX }, { translateY }, { scale }],
});
/**
 * Filling in both directions holds the last frame when the time is up. Without it, content that
 * has moved out would jump back into place.
 */
const createAnimation = (from: object, to: object, animationDuration: number) =>
  ({ animationName: { from, to }, animationDuration, animationFillMode: 'both' }) as const;
/**
 * The duration handed on is the longer of the two, so it covers both animations: `slow` moves for
 * 1000 and fades for 800, which gives 1000.
 */
const createMotion = (start: object, end: object, duration = 300, fade = duration) => ({
  duration: Math.max(duration, fade),
  looks: createAnimatedStyles({
    in: createAnimation(start, shownStyle, duration),
    out: createAnimation(shownStyle, end, duration),
    backdropIn: createAnimation({ opacity: 0 }, { opacity: 1 }, fade),
    backdropOut: createAnimation({ opacity: 1 }, { opacity: 0 }, fade),
  }),
});
const belowStyle = away('0%', '100%');
const directionStyles = {
  usual: createMotion(belowStyle, belowStyle),
  aside: createMotion(away('-100%', '0%'), away('100%', '0%')),
  slow: createMotion(belowStyle, belowStyle, 1000, 800),
  zoom: createMotion(away('0%', '-100%', 0.1), away('0%', '-100%', 0.1), 600),
};

/** A shorter swipe (in points) does not close it. */
const SWIPE_DISTANCE = 100;
/**
 * Equal distances count as vertical: (30, 30) is `down`, but (30, 20) is `right`.
 */
function directionOf(dx: number, dy: number): Direction {
  if (Math.abs(dx) > Math.abs(dy)) return dx > 0 ? 'right' : 'left';
  return dy > 0 ? 'down' : 'up';
}

/** A modal with a choice of animations, which can be swiped away. */
export function MovingModal({
  isVisible,
  close,
  motion: name = 'usual',
  backdropColor = featureColors.black,
  backdropOpacity = 0.7,
  customBackdrop,
  isAtBottom = false,
  closesOnBackdrop = false,
  swipes = [],
  scrollOffset = 0,
  scrollOffsetMax = 0,
  scrollTo,
  children,
}: Props) {
  const { duration, looks } = directionStyles[name];
  const [push] = useState(() => new Animated.ValueXY());
  // Movements of up to 8 points are left to the content, so that a tap with a slight tremble still
  // reaches it. With `swipes` of `['down']`, a drag of (3, 40) counts at a scroll offset of 0, but
  // at 12 it is left to scroll the content.
  const isSwipe = (dx: number, dy: number) => {
    const direction = directionOf(dx, dy);
    return Math.hypot(dx, dy) > 8 && swipes.includes(direction) && !(direction === 'down' && scrollOffset > 0);
  };
  const springBack = () => Animated.spring(push, { toValue: { x: 0, y: 0 }, useNativeDriver: false }).start();
  const { panHandlers } = PanResponder.create({
    onMoveShouldSetPanResponder: (_, { dx, dy }) => isSwipe(dx, dy),
    onPanResponderMove: (_, { dx, dy }) =>
      push.setValue(Math.abs(dx) > Math.abs(dy) ? { x: dx, y: 0 } : { x: 0, y: dy }),
    onPanResponderRelease(_, { dx, dy }) {
      // The direction is checked again, as the finger may have turned since the drag began. A
      // downward drag of 120 closes; one of exactly 100 does not.
      if (isSwipe(dx, dy) && Math.hypot(dx, dy) > SWIPE_DISTANCE) close();
      if (scrollOffset > scrollOffsetMax) scrollTo?.({ y: scrollOffsetMax, animated: true });
      // This runs after a closing swipe too: `push` outlives the closing, and the content would
      // otherwise reappear displaced.
      springBack();
    },
    onPanResponderTerminate: springBack,
  });
  useAppOverlay(
    <View role="dialog" aria-modal onAccessibilityEscape={close} style={styles.fill}>
      <AnimatedView style={[styles.fill, isVisible ? looks.backdropIn : looks.backdropOut]}>
        {customBackdrop ?? <View style={[styles.fill, { backgroundColor: backdropColor, opacity: backdropOpacity }]} />}
        {closesOnBackdrop && <Pressable tabIndex={-1} aria-hidden onPress={close} style={styles.fill} />}
      </AnimatedView>
      <AnimatedView
        pointerEvents="box-none"
        style={[
          styles.fill,
          styles.pushed,
          isAtBottom ? styles.atBottom : styles.centred,
          isVisible ? looks.in : looks.out,
        ]}
      >
        <Animated.View {...panHandlers} style={{ transform: push.getTranslateTransform() }}>
          <View style={styles.pushed}>{children}</View>
        </Animated.View>
      </AnimatedView>
    </View>,
    { visible: isVisible, onBack: close, duration },
  );
  return null;
}

const styles = StyleSheet.create({
  fill: { position: 'absolute', inset: 0 },
  centred: { justifyContent: 'center', padding: 20 },
  // Otherwise, dragging with a mouse would select the text.
  pushed: { width: '100%', userSelect: 'none' },
  atBottom: { justifyContent: 'flex-end' },
});
