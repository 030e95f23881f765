let touchedAt = -Infinity;

/** For `onStartShouldSetResponderCapture`: notes the time of each touch without capturing it. */
export function recordTouch() {
  touchedAt = performance.now();
  return false;
}

/** Time (ms) since the last touch began. */
export const timeSinceTouch = () => performance.now() - touchedAt;
