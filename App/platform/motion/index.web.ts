import { StyleSheet, View, type ViewStyle } from 'react-native';

// Browsers animate styles themselves. The library that phones need for this is as large as the first screen.
export const AnimatedView = View;

export const useReducedMotion = () => matchMedia('(prefers-reduced-motion: reduce)').matches;

interface Motion extends ViewStyle {
  animationName?: object;
}
const TIME = /^(animation|transition)(Duration|Delay)$/;

const toBrowserMotion = ({ animationName, ...style }: Motion) =>
  ({
    ...Object.fromEntries(
      Object.entries(style).map(([name, value]) => [name, TIME.test(name) ? `${Number(value)}ms` : value]),
    ),
    ...(animationName && { animationKeyframes: animationName }),
  }) as ViewStyle;

export const createAnimatedStyles = (styles: Readonly<Record<string, Motion>>) =>
  StyleSheet.create(Object.fromEntries(Object.entries(styles).map(([name, style]) => [name, toBrowserMotion(style)])));
