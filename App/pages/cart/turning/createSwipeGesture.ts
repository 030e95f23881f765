interface Touch {
  pageX: number;
  pageY: number;
}

/** Minimum length of a swipe that switches tabs. */
const SWIPE_DISTANCE = 60;

/** Distinguishes a swipe that switches tabs from scrolling. `onSwipe` receives whether it goes to the next tab. */
export function createSwipeGesture(onSwipe: (isForward: boolean) => void) {
  let start: Touch | undefined;
  const horizontalDistance = ({ pageX, pageY }: Touch) => {
    if (!start) return 0;
    const [right, down] = [pageX - start.pageX, pageY - start.pageY];
    return Math.abs(right) > 2 * Math.abs(down) ? right : 0;
  };
  return {
    /** Without a touch, the gesture is cancelled until the next one begins. */
    start: (touch?: Touch) => {
      start = touch;
    },
    isHorizontal: (touch: Touch) => horizontalDistance(touch) !== 0,
    end(touch: Touch) {
      const distance = horizontalDistance(touch);
      start = undefined;
      if (Math.abs(distance) > SWIPE_DISTANCE) onSwipe(distance < 0);
    },
  };
}
export type SwipeGesture = ReturnType<typeof createSwipeGesture>;
