import type { HostInstance } from 'react-native';

const elementOf = (view: HostInstance) => view as unknown as HTMLElement;
// The focus ring is for keyboard users, not for taps.
let usesKeys = false;
window.addEventListener('keydown', () => (usesKeys = true), true);
window.addEventListener('pointerdown', () => (usesKeys = false), true);

const FOCUSABLE = 'button, a[href], input, textarea, [tabindex="0"]';
const focusableIn = (element: HTMLElement) =>
  [...element.querySelectorAll<HTMLElement>(FOCUSABLE)].filter(({ tabIndex }) => tabIndex >= 0);

const groupOf = (element: Element) => element.closest('[role="radiogroup"]');
function radiosBeside(element: Element) {
  const group = groupOf(element);
  const radios = [...(group?.querySelectorAll<HTMLElement>('[role="radio"]') ?? [])];
  return radios.filter((radio) => radio.tabIndex >= 0 && groupOf(radio) === group);
}
const chosenOf = (radios: readonly HTMLElement[]) => radios.find(({ ariaChecked }) => ariaChecked === 'true');

/** Safari ignores `scroll-margin` when the focus moves, which would leave it behind a header or a button. */
export const revealFocus = () => document.activeElement?.scrollIntoView({ block: 'nearest' });

let skippedRadios: HTMLElement[] = [];
let isTabbing = false;
function endTab() {
  for (const radio of skippedRadios) radio.tabIndex = 0;
  isTabbing = false;
}
/** A radio group is a single tab stop, at the selected radio. Other controls in the group are reached as usual. */
function tabFrom(target: HTMLElement) {
  // On a busy device, the next key press can arrive before the timer of the last one has fired.
  endTab();
  const radios = radiosBeside(target);
  const stop = radios.includes(target) ? target : (chosenOf(radios) ?? radios[0]);
  skippedRadios = radios.filter((radio) => radio !== stop);
  for (const radio of skippedRadios) radio.tabIndex = -1;
  isTabbing = true;
  // By then, the browser has moved the focus.
  setTimeout(() => {
    endTab();
    revealFocus();
  });
}
window.addEventListener('focusin', ({ target, relatedTarget }) => {
  if (!isTabbing || !(target instanceof HTMLElement) || !target.matches('[role="radio"]')) return;
  const group = groupOf(target);
  if (group && !(relatedTarget instanceof Node && group.contains(relatedTarget)))
    chosenOf(radiosBeside(target))?.focus();
});

const STEPS: Partial<Record<string, number>> = { ArrowLeft: -1, ArrowUp: -1, ArrowRight: 1, ArrowDown: 1 };
/** The `keyCode` of Enter, unless an input method handles the key. */
const ENTER = 13;
function handleKeyDown(event: KeyboardEvent) {
  const { key, target, repeat } = event;
  if (!(target instanceof HTMLElement)) return;
  // react-native-web leaves Enter on links to the browser, which only handles it if they have an `href`.
  if (key === 'Enter' && !repeat && target.matches('[role="link"]:not([href])')) target.click();
  // Android's keyboards compose each word, even in English, and react-native-web ignores Enter meanwhile. An Enter for the
  // input method itself has another code.
  if (key === 'Enter' && event.keyCode === ENTER) Object.defineProperty(event, 'isComposing', { value: false });
  if (key === 'Tab') tabFrom(target);
  const step = STEPS[key];
  if (!step || !target.matches('[role="tab"], [role="radio"]')) return;
  const neighbours = target.matches('[role="tab"]')
    ? [...(target.closest('[role="tablist"]')?.querySelectorAll<HTMLElement>('[role="tab"]') ?? [])]
    : radiosBeside(target);
  if (neighbours.length < 2) return;
  neighbours.at((neighbours.indexOf(target) + step) % neighbours.length)?.focus();
  event.preventDefault();
}
// Listens in the capture phase, because react-native-web stops the propagation of key events.
window.addEventListener('keydown', handleKeyDown, true);

/** The last focused element and the ones around it on its page or dialog, from the nearest to the farthest. */
let focusPath: HTMLElement[] = [];
window.addEventListener('focusin', ({ target }) => {
  if (!(target instanceof HTMLElement)) return;
  focusPath = [target];
  const page = target.closest('main, [role$="dialog"]');
  for (let one: Element | null = target; page && one && one !== page; one = one.parentElement)
    for (const near of [one, one.nextElementSibling, one.previousElementSibling])
      if (near instanceof HTMLElement) focusPath.push(near);
});
const takesFocus = (element: HTMLElement) =>
  (element.tabIndex >= 0 || element.matches('main')) && element.checkVisibility() && !element.closest('[inert]');
const hasTouchScreen = () => window.matchMedia('(pointer: coarse)').matches;
const opensKeyboard = (element: HTMLElement) => element.matches('input, textarea') && hasTouchScreen();

/**
 * If the focused element has gone, focuses the page. Otherwise, the next press of Tab could leave the app, and screen readers
 * would be silent. Not its first control: that is often "Go back", which another press of Enter would activate.
 */
function focusPage(element: HTMLElement) {
  if (!usesKeys || hasTouchScreen()) return;
  const page = [...element.querySelectorAll<HTMLElement>('main')].findLast(takesFocus) ?? element;
  page.tabIndex = -1;
  page.style.outline = 'none';
  page.focus({ preventScroll: true });
}

/** Takes a view out of the tab order, or returns it there, without moving the focus. */
export const setInert = (view: HostInstance, isInert: boolean) => {
  elementOf(view).inert = isInert;
};

/** For each covered view, the elements that may get the focus when it is shown again. The first ones are preferred. */
const focusTargetsOf = new WeakMap<Element, HTMLElement[]>();

/**
 * Below an overlay that covers the whole app, such as the loading one, nothing can be focused. If a view is shown again
 * there, the focus returns to it when the overlay closes.
 */
function focusAfterOverlay(view: HTMLElement, focusTargets: readonly HTMLElement[]) {
  const coveredView = view.closest('[inert]');
  if (coveredView) focusTargetsOf.get(coveredView)?.unshift(...focusTargets);
}

/**
 * Takes a covered view out of the tab order. The returned function undoes this and restores the focus. If the focused
 * element has been removed, such as a line of the cart, the nearest one on the same page gets the focus.
 */
export function makeInert(view: HostInstance) {
  const element = elementOf(view);
  const { activeElement, body } = document;
  // Browsers send no `focusin` event for an iframe, such as a bank's page.
  if (activeElement instanceof HTMLElement && activeElement !== body && activeElement !== focusPath[0])
    focusPath = [activeElement];
  // The focus is already lost if a text field was submitted, or if the pressed button has disappeared.
  const focusTargets = activeElement !== body || usesKeys ? focusPath.filter((place) => element.contains(place)) : [];
  focusTargetsOf.set(element, focusTargets);
  element.inert = true;
  return () => {
    element.inert = false;
    focusTargetsOf.delete(element);
    focusAfterOverlay(element, focusTargets);
    const focused = focusTargets.find((place) => place === activeElement && place.checkVisibility());
    const next = focused ?? focusTargets.flatMap((place) => [place, ...focusableIn(place)]).find(takesFocus);
    // A page that has opened meanwhile, or just before, has never had the focus.
    if (!next && (focusTargets.length > 0 || element.querySelector('main'))) focusPage(element);
    if (next && (next === focused || !opensKeyboard(next))) next.focus({ preventScroll: true });
  };
}

/** With `scrolls`, the page scrolls to the focused element, as it does for a text field. */
export function focusFirst(view: HostInstance, scrolls = false) {
  const element = elementOf(view);
  const first = focusableIn(element)[0] ?? element;
  first.focus({ preventScroll: !scrolls });
  if (usesKeys) return;
  first.style.outline = 'none';
  first.addEventListener('blur', () => first.style.removeProperty('outline'), { once: true });
}

/** Call this before part of a view disappears: if the focus is in it, it moves to the last remaining button. */
export function moveFocusToLastButton(view: HostInstance) {
  const element = elementOf(view);
  if (element.contains(document.activeElement)) focusableIn(element).at(-1)?.focus({ preventScroll: true });
}

/** Moves the focus to a view that has opened beside others. The returned function moves it back. */
export function focusTemporarily(view: HostInstance) {
  const element = elementOf(view);
  const { activeElement } = document;
  element.focus({ preventScroll: true });
  return () => {
    if (element.contains(document.activeElement) && activeElement instanceof HTMLElement)
      activeElement.focus({ preventScroll: true });
  };
}

/** If a view is unmounted while it has the focus, its replacement gets the focus. */
export function moveFocusToReplacement(view: HostInstance) {
  const element = elementOf(view);
  const parent = element.parentElement;
  return () => {
    if (!parent || !element.contains(document.activeElement)) return;
    setTimeout(() => {
      if (document.activeElement === document.body) focusableIn(parent)[0]?.focus({ preventScroll: true });
    });
  };
}

/** Restores the focus when a hidden view is shown again. */
export function rememberFocus(view: HostInstance) {
  let lastFocused: HTMLElement | undefined;
  elementOf(view).addEventListener('focusin', ({ target }) => {
    if (target instanceof HTMLElement) lastFocused = target;
  });
  return () => {
    // On a tablet, focusing a text field would open the on-screen keyboard.
    if (!lastFocused || lastFocused.matches('input, textarea')) return;
    focusAfterOverlay(lastFocused, [lastFocused]);
    if (document.activeElement !== document.body) return;
    if (lastFocused.isConnected) lastFocused.focus({ preventScroll: true });
    else focusPage(elementOf(view));
  };
}

export const isTyping = () => document.activeElement?.matches('input, textarea') ?? false;

/**
 * Browsers scroll to the focused element, even where nothing else can scroll. In a dialog, this would shift a sheet that
 * is still sliding in. Text fields may need it, next to an on-screen keyboard.
 */
export function keepInPlace(view: HostInstance) {
  const dialog = elementOf(view);
  const undoScroll = ({ target }: Event) => {
    if (target instanceof Element && target.parentElement === dialog && !isTyping()) target.scrollTo(0, 0);
  };
  dialog.addEventListener('scroll', undoScroll, true);
}

/**
 * In a panel that is partly open, browsers scroll to a focused element below the edge, so that it is visible. Without
 * this, the panel would stay shifted afterwards.
 */
export function resetScrollOnBlur(view: HostInstance) {
  const element = elementOf(view);
  element.addEventListener('focusout', () => {
    for (const child of element.children) child.scrollTo(0, 0);
  });
}
