import { useState } from 'react';
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';
import Animated, {
  interpolate,
  interpolateColor,
  useAnimatedReaction,
  useAnimatedStyle,
  useSharedValue,
  type SharedValue,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { palette, textStyles } from '@/components/theme';

interface Props {
  text: string;
  color: string;
  /** The scroll progress, from 0 (title visible) to 1 (title hidden). */
  anim?: SharedValue<number>;
  /** Depth of the category in the menu. Names at the top level, 0, are long. */
  level?: number;
  /** Gives the title a white background, which shrinks as the list scrolls. */
  enablePromotionHeaderStyle?: boolean;
  style?: StyleProp<ViewStyle>;
}

const SIZES = [textStyles.heading.fontSize, textStyles.title.fontSize, textStyles.title.fontSize];
const COLORS = [palette.brand, palette.onDark];

/** A list's name below its header. With `anim` it shrinks into the header as the list scrolls. */
export function LargeTitle({ text, color, anim, level = 1, enablePromotionHeaderStyle = false, style }: Props) {
  const [isAtEnd, setAtEnd] = useState(false);
  const restOffset = useSharedValue(0);
  const progress = anim ?? restOffset;
  useAnimatedReaction(
    () => progress.value >= 1,
    (isThere) => {
      if (isThere) scheduleOnRN(setAtEnd, true);
    },
  );
  const isTall = level === 0;
  const maxLines = isTall && !isAtEnd ? 2 : 1;
  const box = useAnimatedStyle(() => ({
    height: enablePromotionHeaderStyle ? interpolate(progress.value, [0, 1], [isTall ? 100 : 50, 0]) : undefined,
  }));
  const title = useAnimatedStyle(() => ({
    opacity: interpolate(progress.value, [0, 1], [1, 0]),
    fontSize: interpolate(progress.value, [0, 0.3, 1], SIZES),
    maxWidth: interpolate(progress.value, [0, 1], [365, 225]),
    color: interpolateColor(progress.value, [0, 1], COLORS),
  }));
  return (
    <Animated.View
      pointerEvents="none"
      style={[enablePromotionHeaderStyle && styles.promotion, anim && [styles.over, box], style]}
    >
      <Animated.Text
        numberOfLines={anim ? maxLines : undefined}
        style={[styles.title, { color }, anim && [styles.moving, title]]}
      >
        {text}
      </Animated.Text>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  promotion: { backgroundColor: palette.card },
  // Overlays the content below, so that nothing moves while the title shrinks.
  over: { position: 'absolute', top: '100%', left: 0, right: 0, overflow: 'hidden' },
  title: {
    ...textStyles.title,
    paddingTop: 10,
    paddingHorizontal: 15,
    lineHeight: 32,
    textAlign: 'center',
  },
  moving: { textAlign: 'left' },
});
