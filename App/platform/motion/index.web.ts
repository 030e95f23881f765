import { StyleSheet, type ViewStyle } from 'react-native';

// Browsers animate styles themselves. The library that phones need for this is as large as the first screen.
export { AnimatedView } from './AnimatedView';

export const useReducedMotion = () => matchMedia('(prefers-reduced-motion: reduce)').matches;

interface Keyframe {
  transform?: readonly Readonly<Record<string, string | number>>[];
}
interface Motion extends ViewStyle {
  animationName?: object;
}
const TIME = /^(animation|transition)(Duration|Delay)$/;

/** The styles' compiler only understands lists of transforms outside keyframes, and would drop them here. */
const toBrowserKeyframe = ({ transform, ...style }: Keyframe) => ({
  ...style,
  ...(transform && {
    transform: transform
      .flatMap((one) => Object.entries(one))
      .map(([name, value]) => `${name}(${name.startsWith('translate') && Number(value) ? `${value}px` : value})`)
      .join(' '),
  }),
});

const toBrowserMotion = ({ animationName, ...style }: Motion) =>
  ({
    ...Object.fromEntries(
      Object.entries(style).map(([name, value]) => [name, TIME.test(name) ? `${Number(value)}ms` : value]),
    ),
    ...(animationName && {
      animationKeyframes: Object.fromEntries(
        Object.entries(animationName).map(([step, style]) => [step, toBrowserKeyframe(style)]),
      ),
    }),
  }) as ViewStyle;

export const createAnimatedStyles = (styles: Readonly<Record<string, Motion>>) =>
  StyleSheet.create(Object.fromEntries(Object.entries(styles).map(([name, style]) => [name, toBrowserMotion(style)])));
