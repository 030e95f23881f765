/** A view that contains the field, as React Native provides it on phones. Only what scrolls has `scrollTo`. */
export interface Place extends Pick<Element, 'clientHeight' | 'getBoundingClientRect' | 'scrollHeight' | 'scrollTop'> {
  parentElement: Place | null;
  scrollTo?: (offset: { y: number }) => void;
}

/** Enough for what belongs to a field: what is wrong with it, or the button below. */
const SPARE = 100;

/** Scrolls down to a field that lies below what can be seen. Of one that is higher than that, the beginning shows. */
export function bringIntoView(field: Place) {
  const { top, bottom } = field.getBoundingClientRect();
  let place = field.parentElement;
  while (place && !(place.scrollTo && place.scrollHeight > place.clientHeight)) place = place.parentElement;
  if (!place) return;
  const seen = place.getBoundingClientRect();
  const way = Math.min(bottom + SPARE - seen.bottom, top - seen.top);
  if (way > 0) place.scrollTo?.({ y: place.scrollTop + way });
}
