/** The field or a view around it, as React Native provides them on phones. Only scroll views have `scrollTo`. */
export interface ScrollableElement extends Pick<
  Element,
  'clientHeight' | 'getBoundingClientRect' | 'scrollHeight' | 'scrollTop'
> {
  parentElement: ScrollableElement | null;
  scrollTo?: (offset: { y: number }) => void;
}

/** Room below the field for its error message or a button. */
const SPARE = 100;

/** Scrolls down to a field that is below the visible area. If it is too tall to fit, its top is shown. */
export function bringIntoView(field: ScrollableElement) {
  const { top, bottom } = field.getBoundingClientRect();
  let place = field.parentElement;
  while (place && !(place.scrollTo && place.scrollHeight > place.clientHeight)) place = place.parentElement;
  if (!place) return;
  const seen = place.getBoundingClientRect();
  const way = Math.min(bottom + SPARE - seen.bottom, top - seen.top);
  if (way > 0) place.scrollTo?.({ y: place.scrollTop + way });
}
