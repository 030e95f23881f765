/** A mouse that moves so far (px) with its button down drags; less is a click. */
const DRAG = 6;

/**
 * Lets a mouse drag a list sideways as a finger does, since most mice have no wheel for that and the list shows no
 * scroll bar. The wheel, touches and keys stay the browser's own. Gives the end of it.
 */
export function dragScroll(list: unknown) {
  const element = list as HTMLElement;
  let start: { x: number; left: number } | undefined;
  let isDragged = false;

  function move({ clientX }: PointerEvent) {
    if (!start) return;
    const way = clientX - start.x;
    isDragged ||= Math.abs(way) > DRAG;
    if (isDragged) element.scrollLeft = start.left - way;
  }
  function release() {
    start = undefined;
    window.removeEventListener('pointermove', move);
    window.removeEventListener('pointerup', release);
  }
  function press({ pointerType, button, clientX }: PointerEvent) {
    isDragged = false;
    if (pointerType !== 'mouse' || button !== 0) return;
    start = { x: clientX, left: element.scrollLeft };
    window.addEventListener('pointermove', move);
    window.addEventListener('pointerup', release);
  }
  // Letting go of a dragged list is no click on what lies below the mouse.
  function click(event: MouseEvent) {
    if (!isDragged) return;
    event.preventDefault();
    event.stopPropagation();
  }

  element.addEventListener('pointerdown', press);
  element.addEventListener('click', click, true);
  return () => {
    release();
    element.removeEventListener('pointerdown', press);
    element.removeEventListener('click', click, true);
  };
}
