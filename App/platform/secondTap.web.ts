/** Two taps within this time (ms) and distance (px) are a double tap. */
const DOUBLE_TAP_TIME = 400;
const DOUBLE_TAP_DISTANCE = 24;
const PRESSED = 'button, a, [role="button"], [role="link"], [role="radio"], [role="tab"]';

/**
 * Many people double-tap everything. If the first tap has closed a sheet or opened a page, the second one would hit
 * what has appeared there, or select its text. A control that is only re-rendered in place still gets it: "+" adds
 * twice.
 */
export function ignoreSecondTaps() {
  let first: { time: number; x: number; y: number; path: readonly EventTarget[] } | undefined;
  let isTouch = false;
  const isSecond = ({ detail, timeStamp, clientX, clientY }: MouseEvent) =>
    first !== undefined &&
    (isTouch || detail > 1) &&
    timeStamp - first.time < DOUBLE_TAP_TIME &&
    Math.hypot(clientX - first.x, clientY - first.y) < DOUBLE_TAP_DISTANCE;
  const isPageGone = () => {
    const [tapped, ...around] = (first?.path ?? []).filter((part) => part instanceof Element);
    const isVisible = (part: Element) => part.checkVisibility() && !part.closest('[inert]');
    if (!tapped || isVisible(tapped)) return false;
    const rest = around.find(isVisible);
    return !rest || rest.getBoundingClientRect().height > window.innerHeight / 2;
  };
  const addListener = <Type extends 'pointerdown' | 'mousedown' | 'click'>(
    type: Type,
    act: (event: WindowEventMap[Type]) => void,
  ) => window.addEventListener(type, act, true);

  addListener('pointerdown', ({ pointerType }) => (isTouch = pointerType === 'touch'));
  addListener('mousedown', (event) => {
    const isOnButton = event.target instanceof Element && event.target.closest(PRESSED) !== null;
    if (isSecond(event) && (isOnButton || isPageGone())) event.preventDefault();
  });
  addListener('click', (event) => {
    if (isSecond(event) && isPageGone()) {
      event.stopPropagation();
      event.preventDefault();
    } else first = { time: event.timeStamp, x: event.clientX, y: event.clientY, path: event.composedPath() };
  });
}
