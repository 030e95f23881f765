import type { GestureResponderEvent } from 'react-native';

let touchedAt = -Infinity;
let timestamp = -Infinity;

/** For `onStartShouldSetResponderCapture`: notes the time of each touch without capturing it. */
export function recordTouch({ nativeEvent }: GestureResponderEvent) {
  touchedAt = performance.now();
  ({ timestamp } = nativeEvent);
  return false;
}

/** Time (ms) since the last touch began. */
export const timeSinceTouch = () => performance.now() - touchedAt;

/** The device's own timestamp (ms) of the last touch. A busy app handles touches late. */
export const lastTimestamp = () => timestamp;
