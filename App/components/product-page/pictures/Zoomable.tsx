import { useMemo, type PropsWithChildren } from 'react';
import { StyleSheet } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

interface Props extends PropsWithChildren {
  isZoomed: boolean;
  setIsZoomed: (isZoomed: boolean) => void;
}

const LARGEST = 4;
const AT_A_TAP = 2;
/** Below this scale, an image returns to its original size. */
const HARDLY = 1.05;

/** Zooms with a pinch or a double tap, and can then be dragged. */
export function Zoomable({ isZoomed, setIsZoomed, children }: Props) {
  const scale = useSharedValue(1);
  const before = useSharedValue(1);
  const x = useSharedValue(0);
  const y = useSharedValue(0);

  const gesture = useMemo(() => {
    const settle = (next: number) => {
      'worklet';
      const size = next < HARDLY ? 1 : next;
      scale.set(withTiming(size));
      before.set(size);
      if (size === 1) {
        x.set(withTiming(0));
        y.set(withTiming(0));
      }
      scheduleOnRN(setIsZoomed, size > 1);
    };
    const pinch = Gesture.Pinch()
      .onUpdate((event) => {
        scale.set(Math.min(LARGEST, Math.max(1, before.get() * event.scale)));
      })
      .onEnd(() => settle(scale.get()));
    const move = Gesture.Pan()
      .enabled(isZoomed)
      .onChange(({ changeX, changeY }) => {
        x.set(x.get() + changeX);
        y.set(y.get() + changeY);
      });
    const tap = Gesture.Tap()
      .numberOfTaps(2)
      .onEnd(() => settle(before.get() > 1 ? 1 : AT_A_TAP));
    return Gesture.Simultaneous(pinch, move, tap);
  }, [isZoomed, setIsZoomed, scale, before, x, y]);

  const zoomed = useAnimatedStyle(() => ({
    transform: [{ translateX: x.get() }, { translateY: y.get() }, { scale: scale.get() }],
  }));
  return (
    <GestureDetector gesture={gesture}>
      <Animated.View style={[styles.fill, zoomed]}>{children}</Animated.View>
    </GestureDetector>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
