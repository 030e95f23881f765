import { useId } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Defs, LinearGradient, Path, Stop } from 'react-native-svg';
import { palette } from '@/components/theme';
import { createAnimatedStyles, AnimatedView, useReducedMotion } from '@/platform/motion';

interface Look {
  circle: string;
  arc: string;
  /** Opacity gradient along the arc. */
  opacity: readonly (readonly [at: number, opacity: number])[];
}

export const numberPendingExpress: Look = {
  circle: palette.accent,
  arc: palette.brand,
  opacity: [
    [0, 0.2],
    [0.5, 0.5],
    [1, 1],
  ],
};
export const numberPendingStandard: Look = {
  circle: palette.brand,
  arc: palette.active,
  opacity: [
    [0, 0],
    [0.75, 1],
  ],
};

interface Props {
  source: Look;
  /** Wider than tall where three digits must fit. */
  width?: number;
}

const CIRCLE_SIZE = 30;

/**
 * Loading indicator behind a quantity that is being saved: a filled circle with a bright arc running along its edge.
 */
export function PendingCircle({ source: { circle, arc, opacity }, width = CIRCLE_SIZE }: Props) {
  const gradient = useId();
  const isStill = useReducedMotion();
  return (
    <View style={[styles.circle, { width, backgroundColor: circle }]}>
      <View style={[styles.arc, { left: (width - CIRCLE_SIZE) / 2, transform: [{ scaleX: width / CIRCLE_SIZE }] }]}>
        <AnimatedView style={[animatedStyles.turning, { animationPlayState: isStill ? 'paused' : 'running' }]}>
          <Svg width={CIRCLE_SIZE} height={CIRCLE_SIZE}>
            <Defs>
              <LinearGradient id={gradient} x1={15} y1={1} x2={29} y2={15} gradientUnits="userSpaceOnUse">
                {opacity.map(([offset, value]) => (
                  <Stop key={offset} offset={offset} stopColor={arc} stopOpacity={value} />
                ))}
              </LinearGradient>
            </Defs>
            <Path
              d="M15 1.25A13.75 13.75 0 0 1 28.75 15"
              fill="none"
              stroke={`url(#${gradient})`}
              strokeWidth={2.5}
              strokeLinecap="round"
            />
          </Svg>
        </AnimatedView>
      </View>
    </View>
  );
}

const rotationStyle = (rotate: string) => ({ transform: [{ rotate }] });

const styles = StyleSheet.create({
  circle: { height: CIRCLE_SIZE, borderRadius: CIRCLE_SIZE / 2, overflow: 'hidden' },
  arc: { position: 'absolute', width: CIRCLE_SIZE, height: CIRCLE_SIZE },
});
const animatedStyles = createAnimatedStyles({
  turning: {
    animationName: {
      '0%': rotationStyle('0deg'),
      '23.08%': rotationStyle('90deg'),
      '46.15%': rotationStyle('180deg'),
      '69.23%': rotationStyle('270deg'),
      '100%': rotationStyle('360deg'),
    },
    animationDuration: 650,
    animationTimingFunction: 'linear',
    animationIterationCount: 'infinite',
  },
});
