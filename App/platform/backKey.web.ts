type Handle = () => boolean;

let handles: readonly Handle[] = [];
let guard: (() => void) | undefined;
function goesBack() {
  if (!guard) return handles.some((handle) => handle());
  guard();
  return true;
}

function onKey(event: KeyboardEvent) {
  if (event.key !== 'Escape' || event.isComposing || !goesBack()) return;
  event.preventDefault();
  event.stopPropagation();
}
/** Only a person's own step back counts, not one that the app takes; not every browser tells of it. */
function onNavigate(event: NavigateEvent) {
  const isBack = event.navigationType === 'traverse' && event.userInitiated;
  if (isBack && event.cancelable && goesBack()) event.preventDefault();
}

/**
 * In a browser, Escape and the browser's own back button are the back key. As on phones, the newest listener is first.
 * Listeners that leave the screen do so a moment later: until the browser has called its own step back off, it counts
 * theirs from where it was heading.
 */
export function onBackKey(handle: Handle) {
  // Adding them again changes nothing.
  window.addEventListener('keydown', onKey, true);
  window.navigation?.addEventListener('navigate', onNavigate);
  handles = [handle, ...handles];
  return () => void (handles = handles.filter((one) => one !== handle));
}

/** For what lies over the screens: it has the key alone, also when a screen below begins to listen later. */
export function guardBackKey(handle: () => void) {
  guard = handle;
  const leave = onBackKey(() => false);
  return () => {
    guard = undefined;
    leave();
  };
}

/**
 * A page that is loaded anew no longer has the screens without an address. Their steps would each take a press of the
 * back button that leads nowhere, so the browser goes to the step of the screen that is shown in their place.
 */
export function skipLostScreens() {
  const { navigation } = window;
  const now = navigation?.currentEntry;
  if (!navigation || !now) return;
  const before = navigation.entries().slice(0, now.index);
  const first = before[before.findLastIndex(({ url, sameDocument }) => url !== now.url || !sameDocument) + 1];
  if (!first) return;
  const { committed, finished } = navigation.traverseTo(first.key);
  // Whoever is quicker than this step has gone elsewhere.
  void Promise.allSettled([committed, finished]);
}
