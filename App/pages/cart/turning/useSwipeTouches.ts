import type { GestureResponderEvent, ViewProps } from 'react-native';
import type { SwipeGesture } from './createSwipeGesture';

const touchOf = ({ nativeEvent }: GestureResponderEvent) => nativeEvent.changedTouches[0] ?? nativeEvent;

/** Props that make a view follow all touches within it. The phone cancels those that scroll something. */
export const useSwipeTouches = (gesture: SwipeGesture): ViewProps => ({
  onTouchStart: (event) => gesture.start(event.nativeEvent.touches.length === 1 ? touchOf(event) : undefined),
  onTouchCancel: () => gesture.start(),
  onTouchEnd: (event) => gesture.end(touchOf(event)),
});
