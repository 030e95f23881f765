type Act = (touch: Touch, event: TouchEvent) => unknown;

/**
 * Tells of the touches within an element until what it gives back is called. A browser that may scroll or go back says no
 * more of a touch unless `touchmove` claims it with true, which React's own listeners cannot.
 */
export function followTouches(
  element: HTMLElement,
  acts: Partial<Record<'touchstart' | 'touchmove' | 'touchend' | 'touchcancel', Act>>,
) {
  const listeners = new AbortController();
  for (const [type, act] of Object.entries(acts))
    element.addEventListener(
      type as keyof typeof acts,
      (event) => {
        const [touch] = event.changedTouches;
        if (touch && act(touch, event) === true && event.cancelable) event.preventDefault();
      },
      { passive: type !== 'touchmove', signal: listeners.signal },
    );
  return () => listeners.abort();
}
