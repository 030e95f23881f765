import { useContext, useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, Text, View, type StyleProp, type TextStyle } from 'react-native';
import { InViewContext } from '@/components/home/InViewContext';
import { AnimatedView, useReducedMotion } from '@/platform/motion';

/** How long (ms) a line stays once all of it has been visible, and how fast a long one scrolls, in points per ms. */
const DWELL = 6000;
const SPEED = 0.016;

interface Props {
  /** The lines. For other lines, change the `key`, so that the ticker starts again. */
  data: readonly { content: string }[];
  scrollHeight?: number;
  /** The duration of a step, in ms. */
  duration?: number;
  textStyle?: StyleProp<TextStyle>;
  /** Called with the index of the line that becomes visible. */
  onChange?: (index: number) => void;
}

/** An animated transform. */
const moveStyle = (transform: { translateX: number } | { translateY: number }, time: number, delay = 0) => ({
  transform: [transform],
  transitionProperty: 'transform',
  transitionTimingFunction: 'linear' as const,
  transitionDuration: `${time}ms` as const,
  transitionDelay: `${delay}ms` as const,
});

/** A ticker that shows lines of text in turn. A line that is too long scrolls sideways first. */
export function ScrollVertical({ data, scrollHeight = 32, duration = 500, textStyle, onChange }: Props) {
  const isOnScreen = useContext(InViewContext);
  const slide = useReducedMotion() ? 0 : duration;
  const [width, setWidth] = useState<number>();
  const [widths, setWidths] = useState<Readonly<Record<number, number>>>({});
  // The last line is followed by a copy of the first one, from which the column jumps back to its top unnoticed.
  const [{ step, isSliding }, setPlace] = useState({ step: 0, isSliding: false });
  const count = data.length;
  const overflowOf = (index: number) => Math.max(0, (widths[index] ?? 0) - (width ?? 0));
  const scroll = overflowOf(step) / SPEED;
  const isMeasured = width !== undefined && widths[step % count] !== undefined;

  const showNext = useEffectEvent(() => {
    setPlace({ step: step + 1, isSliding: true });
    onChange?.((step + 1) % count);
  });
  useEffect(() => {
    if (!isOnScreen || !isMeasured) return undefined;
    const arrival = isSliding ? slide : 0;
    const timer =
      step === count
        ? setTimeout(() => setPlace({ step: 0, isSliding: false }), arrival)
        : setTimeout(() => showNext(), arrival + scroll + DWELL);
    return () => clearTimeout(timer);
  }, [isOnScreen, isMeasured, step, count, isSliding, slide, scroll]);

  return (
    <View
      style={[styles.frame, { height: scrollHeight }]}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
    >
      <AnimatedView style={moveStyle({ translateY: -step * scrollHeight }, isSliding ? slide : 0)}>
        {[...data, ...data.slice(0, 1)].map(({ content }, index) => {
          // The line that is leaving keeps its horizontal position.
          const offset = isOnScreen && (index === step || index === step - 1) ? -overflowOf(index) : 0;
          return (
            <View key={index} style={[styles.line, { height: scrollHeight }]}>
              <AnimatedView style={moveStyle({ translateX: offset }, -offset / SPEED, isSliding && offset ? slide : 0)}>
                <Text
                  numberOfLines={1}
                  onLayout={({ nativeEvent }) =>
                    index < count && setWidths((previous) => ({ ...previous, [index]: nativeEvent.layout.width }))
                  }
                  style={textStyle}
                >
                  {content}
                </Text>
              </AnimatedView>
            </View>
          );
        })}
      </AnimatedView>
    </View>
  );
}

const styles = StyleSheet.create({
  frame: { flex: 1, overflow: 'hidden' },
  // Wide enough to keep any text on one line.
  line: { width: 10_000, flexDirection: 'row', alignItems: 'center' },
});
