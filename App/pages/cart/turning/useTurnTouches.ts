import type { GestureResponderEvent, ViewProps } from 'react-native';
import type { TurnGesture } from './turnGesture';

const touchOf = ({ nativeEvent }: GestureResponderEvent) => nativeEvent.changedTouches[0] ?? nativeEvent;

/** Props that make a view follow all touches within it. The phone cancels those that scroll something. */
export const useTurnTouches = (gesture: TurnGesture): ViewProps => ({
  onTouchStart: (event) => gesture.begin(event.nativeEvent.touches.length === 1 ? touchOf(event) : undefined),
  onTouchCancel: () => gesture.begin(),
  onTouchEnd: (event) => gesture.end(touchOf(event)),
});
