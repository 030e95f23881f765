import Animated, { css } from 'react-native-reanimated';

export { useReducedMotion } from 'react-native-reanimated';

/** A view that the styles of `createMotions` move. */
export const MovingView = Animated.View;

/** Styles with animations and transitions as in a browser; times are in ms. */
export const createMotions = css.create;
