import type { GestureResponderEvent, NativeScrollEvent, NativeSyntheticEvent } from 'react-native';
import type { SwipeGesture } from './createSwipeGesture';

const touchOf = ({ nativeEvent }: GestureResponderEvent) => nativeEvent.changedTouches[0] ?? nativeEvent;

/** Props that make a view follow all touches within it, except those that scroll something. */
export const useSwipeTouches = (gesture: SwipeGesture) => ({
  onTouchStart: (event: GestureResponderEvent) =>
    gesture.start(event.nativeEvent.touches.length === 1 ? touchOf(event) : undefined),
  // Android cancels a touch that scrolls something.
  onTouchCancel: () => gesture.start(),
  // iPhones report such a touch to its end. For each scroll event, React Native asks here who responds to the touch. Only
  // sideways scrolling counts, because the cart itself may move a little during a swipe.
  onScrollShouldSetResponderCapture({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) {
    if (nativeEvent.contentOffset.x) gesture.start();
    return false;
  },
  onTouchEnd: (event: GestureResponderEvent) => gesture.end(touchOf(event)),
});
