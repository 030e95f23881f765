/** The field or a view around it, as React Native provides them on phones. Only scroll views have `scrollTo`. */
export interface ScrollableElement extends Pick<
  Element,
  'clientHeight' | 'getBoundingClientRect' | 'scrollHeight' | 'scrollTop'
> {
  parentElement: ScrollableElement | null;
  scrollTo?: (offset: { y: number }) => void;
}

/** Room below the field for its error message or a button. */
const SPACE_BELOW = 100;

/** Scrolls to a field outside the visible area. If it is too tall to fit, its top is shown. */
export function bringIntoView(field: ScrollableElement) {
  const { top, bottom } = field.getBoundingClientRect();
  let scroller = field.parentElement;
  while (scroller && !(scroller.scrollTo && scroller.scrollHeight > scroller.clientHeight))
    scroller = scroller.parentElement;
  if (!scroller) return;
  const scrollerRect = scroller.getBoundingClientRect();
  const distanceToTop = top - scrollerRect.top;
  const isAbove = bottom <= scrollerRect.top;
  const scrollDistance = isAbove ? distanceToTop : Math.min(bottom + SPACE_BELOW - scrollerRect.bottom, distanceToTop);
  if (isAbove || scrollDistance > 0) scroller.scrollTo?.({ y: scroller.scrollTop + scrollDistance });
}
