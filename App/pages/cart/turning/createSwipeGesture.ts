interface Touch {
  pageX: number;
  pageY: number;
}

/** Minimum length of a swipe that switches tabs. */
const FAR = 60;

/** Distinguishes a swipe that switches tabs from scrolling. `turn` receives whether it goes to the next tab. */
export function createSwipeGesture(turn: (isForward: boolean) => void) {
  let start: Touch | undefined;
  const wayOf = ({ pageX, pageY }: Touch) => {
    if (!start) return 0;
    const [right, down] = [pageX - start.pageX, pageY - start.pageY];
    return Math.abs(right) > 2 * Math.abs(down) ? right : 0;
  };
  return {
    /** Without a touch, the gesture is cancelled until the next one begins. */
    begin: (touch?: Touch) => {
      start = touch;
    },
    isSideways: (touch: Touch) => wayOf(touch) !== 0,
    end(touch: Touch) {
      const way = wayOf(touch);
      start = undefined;
      if (Math.abs(way) > FAR) turn(way < 0);
    },
  };
}
export type SwipeGesture = ReturnType<typeof createSwipeGesture>;
