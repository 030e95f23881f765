/** The closest element around a touch that scrolls horizontally. */
export function closestHorizontalScroller(target: unknown) {
  let element = target instanceof Element ? target : null;
  while (
    element &&
    !(element.scrollWidth > element.clientWidth && /auto|scroll/.test(getComputedStyle(element).overflowX))
  )
    element = element.parentElement;
  return element;
}
