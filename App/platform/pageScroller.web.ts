const SCROLL_KEYS = new Set(['PageDown', 'PageUp', 'Home', 'End', 'ArrowDown', 'ArrowUp', ' ']);

/** The closest element around another one that scrolls vertically. */
function scrollerAround(element: Element | null) {
  while (
    element &&
    !(element.scrollHeight > element.clientHeight && /auto|scroll/.test(getComputedStyle(element).overflowY))
  )
    element = element.parentElement;
  return element;
}

/**
 * The scroll view below the mouse pointer, or else the one in the middle of the page. A product that opens beside its list
 * is the page, even while the mouse is still over the list.
 */
function findScroller(page: Element) {
  let around: Element | null = [...page.querySelectorAll(':hover')].at(-1) ?? page;
  for (; around; around = around.parentElement) {
    const { x, y, width, height } = around.getBoundingClientRect();
    const scroller = scrollerAround(document.elementFromPoint(x + width / 2, y + height / 2));
    if (scroller instanceof HTMLElement) return scroller;
  }
  return undefined;
}

/** Browsers scroll the view around the focused element. On a new page, there is none. */
function focusScroller({ key, target, defaultPrevented }: KeyboardEvent) {
  if (defaultPrevented || !SCROLL_KEYS.has(key) || !(target instanceof HTMLElement)) return;
  // A clicked tab keeps the focus, but lies outside the page that it opens.
  const isFree = target.tabIndex < 0 || (key !== ' ' && target.matches('[role="tab"]'));
  const scroller = isFree && !scrollerAround(target) && findScroller(target);
  if (!scroller) return;
  scroller.tabIndex = -1;
  scroller.style.outline = 'none';
  scroller.focus({ preventScroll: true });
}

/** The document is never longer than the window, so without this, keys such as Page Down would do nothing. */
export const scrollByKeys = () => window.addEventListener('keydown', focusScroller, true);

/** Otherwise, only the visible part of a page would be printed. `public/index.html` lets the marked elements grow. */
export const printWholePages = () =>
  window.addEventListener('beforeprint', () => {
    const { style } = document.documentElement;
    // A page that fits into the window may still be longer than the paper.
    style.height = 'min(100%, 600px)';
    const scroller = findScroller(document.body) ?? null;
    style.height = '';
    // If it is a list, it now renders all its rows (`scripts/bundle/printedList.js`).
    scroller?.dispatchEvent(new Event('beforeprint'));
    for (const element of document.querySelectorAll('*'))
      element.toggleAttribute('data-printed', element.contains(scroller));
  });
