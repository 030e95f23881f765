type Act = (touch: Touch, event: TouchEvent) => unknown;

/**
 * Listens for touches within an element. Returns a function that stops this. Once a browser starts to scroll or go
 * back, it stops reporting the touch, unless the `touchmove` handler has returned true. React's own listeners can't
 * prevent this.
 */
export function addTouchListeners(
  element: HTMLElement,
  handlers: Partial<Record<'touchstart' | 'touchmove' | 'touchend' | 'touchcancel', Act>>,
) {
  const listeners = new AbortController();
  for (const [type, act] of Object.entries(handlers))
    element.addEventListener(
      type as keyof typeof handlers,
      (event) => {
        const [touch] = event.changedTouches;
        if (touch && act(touch, event) === true && event.cancelable) event.preventDefault();
      },
      { passive: type !== 'touchmove', signal: listeners.signal },
    );
  return () => listeners.abort();
}
