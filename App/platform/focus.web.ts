import type { View } from 'react-native';

const elementOf = (view: View) => view as unknown as HTMLElement;
// Whoever taps does not look for the ring that shows where the keyboard is.
let usesKeys = false;
window.addEventListener('keydown', () => (usesKeys = true), true);
window.addEventListener('pointerdown', () => (usesKeys = false), true);

const FOCUSABLE = 'button, a[href], input, textarea, [tabindex="0"]';

/** Keeps the keyboard out of a view until it is uncovered; then the focus returns to where it was. */
export function coverForKeyboard(view: View) {
  const element = elementOf(view);
  const { activeElement } = document;
  const focused = activeElement instanceof HTMLElement && element.contains(activeElement) ? activeElement : undefined;
  element.inert = true;
  return () => {
    element.inert = false;
    focused?.focus({ preventScroll: true });
  };
}

export function focusFirst(view: View) {
  const element = elementOf(view);
  const first = [...element.querySelectorAll<HTMLElement>(FOCUSABLE)].find(({ tabIndex }) => tabIndex >= 0) ?? element;
  first.focus({ preventScroll: true });
  if (usesKeys) return;
  first.style.outline = 'none';
  first.addEventListener('blur', () => first.style.removeProperty('outline'), { once: true });
}
