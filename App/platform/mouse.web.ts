import type { HostInstance } from 'react-native';
import { closestHorizontalScroller } from './horizontalScroller.web';

/** Movement (px) up to which a press still counts as a click. */
const MAX_CLICK_MOVEMENT = 8;

/**
 * Lets the mouse drag rows sideways as a finger does: most mice have no horizontal wheel, and the rows show no scroll
 * bar. A drag does not count as a click.
 */
export function enableMouseDragging() {
  let from: { x: number; y: number; pressed?: DOMRect; row?: Element | null; left: number } | undefined;
  let isDragged = false;
  const addListener = <Type extends keyof WindowEventMap>(type: Type, act: (event: WindowEventMap[Type]) => void) =>
    window.addEventListener(type, act, true);

  addListener('pointerdown', ({ pointerType, button, clientX: x, clientY: y, target }) => {
    isDragged = false;
    from = undefined;
    if (pointerType !== 'mouse' || button !== 0) return;
    const row = closestHorizontalScroller(target);
    const pressed = target instanceof Element ? target.closest('[role], a, button') : undefined;
    from = { x, y, pressed: pressed?.getBoundingClientRect(), row, left: row?.scrollLeft ?? 0 };
  });
  addListener('pointermove', ({ clientX, clientY }) => {
    if (!from) return;
    const moved = clientX - from.x;
    const { top = -Infinity, bottom = Infinity } = from.pressed ?? {};
    // Leaving a button upwards or downwards counts as a drag too: a map's marker moves with the mouse and would be clicked.
    const hasLeft = Math.abs(clientY - from.y) > MAX_CLICK_MOVEMENT && (clientY < top || clientY > bottom);
    isDragged ||= Math.abs(moved) > MAX_CLICK_MOVEMENT || hasLeft;
    if (!isDragged || !from.row) return;
    from.row.scrollLeft = from.left - moved;
    // Otherwise, the mouse would also select the texts that it moves. Where the row can't move, they can be selected.
    if (from.row.scrollLeft !== from.left) getSelection()?.removeAllRanges();
  });
  addListener('pointerup', () => (from = undefined));
  // The browser takes over if selected text is dragged.
  addListener('pointercancel', () => (from = undefined));
  addListener('click', (event) => {
    if (!isDragged) return;
    isDragged = false;
    event.stopPropagation();
    event.preventDefault();
  });
}

const preventZoom = (event: WheelEvent) => {
  if (event.ctrlKey) event.preventDefault();
};
/**
 * A `ref` that keeps the browser from zooming the page when a view is pinched on a trackpad, which it reports as a wheel
 * event with the Ctrl key. React's own listeners can't prevent this.
 */
export const preventPageZoom = (view: HostInstance | null) =>
  (view as unknown as HTMLElement | null)?.addEventListener('wheel', preventZoom, { passive: false });
