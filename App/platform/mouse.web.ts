/** A hand moves the mouse a little even when it only clicks. */
const STILL = 8;

const scrollsSideways = (element: Element) =>
  element.scrollWidth > element.clientWidth && /auto|scroll/.test(getComputedStyle(element).overflowX);

let isOn = false;
/** Lets the mouse pull rows sideways as a finger does. What has been pulled has not been clicked. */
export function dragWithMouse() {
  if (isOn) return;
  isOn = true;
  let from: { x: number; row?: Element | null; left: number } | undefined;
  let isDragged = false;
  const on = <Type extends keyof WindowEventMap>(type: Type, act: (event: WindowEventMap[Type]) => void) =>
    window.addEventListener(type, act, true);

  on('pointerdown', ({ pointerType, clientX: x, target }) => {
    isDragged = false;
    from = undefined;
    if (pointerType !== 'mouse') return;
    let row = target instanceof Element ? target : null;
    while (row && !scrollsSideways(row)) row = row.parentElement;
    from = { x, row, left: row?.scrollLeft ?? 0 };
  });
  on('pointermove', ({ clientX }) => {
    if (!from) return;
    const moved = clientX - from.x;
    isDragged ||= Math.abs(moved) > STILL;
    if (isDragged && from.row) from.row.scrollLeft = from.left - moved;
  });
  on('pointerup', () => (from = undefined));
  on('click', (event) => {
    if (!isDragged) return;
    isDragged = false;
    event.stopPropagation();
    event.preventDefault();
  });
}
