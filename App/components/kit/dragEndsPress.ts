import { PanResponder, Platform } from 'react-native';

/** A finger that has moved further (points) is not pressing anything. By then, lists have begun to scroll. */
const PRESS_RANGE = 20;

/**
 * Props for a view with buttons that is swiped or pulled. Phones end a press only if the touch scrolls something or leaves
 * the button, so the touch would also open the product under the finger. Browsers need nothing.
 */
export const dragEndsPress =
  Platform.OS === 'web'
    ? {}
    : PanResponder.create({
        onMoveShouldSetPanResponderCapture: (_, { dx, dy }) => Math.hypot(dx, dy) > PRESS_RANGE,
        onShouldBlockNativeResponder: () => false,
      }).panHandlers;
