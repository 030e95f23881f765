import Animated, { css } from 'react-native-reanimated';

export { useReducedMotion } from 'react-native-reanimated';

/** A view that supports the animated styles of `createAnimatedStyles`. */
export const AnimatedView = Animated.View;

/** Styles with animations and transitions as in CSS; times are in ms. */
export const createAnimatedStyles = css.create;
