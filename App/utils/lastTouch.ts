let touchedAt = -Infinity;

/** For `onStartShouldSetResponderCapture`: sees each touch begin, and leaves it to the view that it is meant for. */
export function noteTouch() {
  touchedAt = performance.now();
  return false;
}

/** How long ago the last touch began (ms). */
export const sinceTouch = () => performance.now() - touchedAt;
