import Animated, { css } from 'react-native-reanimated';

export { useReducedMotion } from 'react-native-reanimated';

/** A view that supports the animated styles of `createMotions`. */
export const MovingView = Animated.View;

/** Styles with animations and transitions as in CSS; times are in ms. */
export const createMotions = css.create;
