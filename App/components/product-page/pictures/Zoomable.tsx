import { useEffect, useMemo, type PropsWithChildren } from 'react';
import { StyleSheet } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

interface Props extends PropsWithChildren {
  width: number;
  height: number;
  isZoomed: boolean;
  setIsZoomed: (isZoomed: boolean) => void;
}

const MAX_SCALE = 4;
const DOUBLE_TAP_SCALE = 2;
/** Below this scale, an image returns to its original size. */
const MIN_ZOOMED_SCALE = 1.05;
/** How far a finger may move during a double tap. Otherwise, two quick drags would count as one. */
const DOUBLE_TAP_RANGE = 40;

/** Keeps a zoomed image from being dragged out of view, where it could no longer be touched. */
const clampOffset = (offset: number, length: number, scale: number) => {
  'worklet';
  const limit = (length * (scale - 1)) / 2;
  return Math.min(limit, Math.max(-limit, offset));
};

/** Zooms with a pinch or a double tap, and can then be dragged. */
export function Zoomable({ width, height, isZoomed, setIsZoomed, children }: Props) {
  const scale = useSharedValue(1);
  const savedScale = useSharedValue(1);
  const x = useSharedValue(0);
  const y = useSharedValue(0);

  const gesture = useMemo(() => {
    const zoomTo = (next: number) => {
      'worklet';
      const nextScale = next < MIN_ZOOMED_SCALE ? 1 : next;
      scale.set(withTiming(nextScale));
      savedScale.set(nextScale);
      scheduleOnRN(setIsZoomed, nextScale > 1);
    };
    const pinch = Gesture.Pinch()
      .onUpdate((event) => {
        scale.set(Math.min(MAX_SCALE, Math.max(1, savedScale.get() * event.scale)));
      })
      .onEnd(() => zoomTo(scale.get()));
    const pan = Gesture.Pan()
      .enabled(isZoomed)
      .onChange(({ changeX, changeY }) => {
        x.set(clampOffset(x.get() + changeX, width, scale.get()));
        y.set(clampOffset(y.get() + changeY, height, scale.get()));
      });
    const tap = Gesture.Tap()
      .numberOfTaps(2)
      .maxDistance(DOUBLE_TAP_RANGE)
      .onEnd(() => zoomTo(savedScale.get() > 1 ? 1 : DOUBLE_TAP_SCALE));
    return Gesture.Simultaneous(pinch, pan, tap);
  }, [width, height, isZoomed, setIsZoomed, scale, savedScale, x, y]);
  // A dot can be tapped while the image is zoomed, which also ends the zoom.
  useEffect(() => {
    if (isZoomed) return;
    scale.set(withTiming(1));
    savedScale.set(1);
    x.set(withTiming(0));
    y.set(withTiming(0));
  }, [isZoomed, scale, savedScale, x, y]);

  const zoomed = useAnimatedStyle(() => ({
    transform: [
      { translateX: clampOffset(x.get(), width, scale.get()) },
      { translateY: clampOffset(y.get(), height, scale.get()) },
      { scale: scale.get() },
    ],
  }));
  return (
    <GestureDetector gesture={gesture}>
      <Animated.View style={[styles.fill, zoomed]}>{children}</Animated.View>
    </GestureDetector>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
