type Handle = () => boolean;

let handles: readonly Handle[] = [];
let guard: (() => void) | undefined;
let watcher: (() => void) | undefined;
function goesBack() {
  if (!guard) return handles.some((handle) => handle());
  guard();
  return true;
}

function onKey(event: KeyboardEvent) {
  if (event.key !== 'Escape' || event.isComposing) return;
  watcher?.();
  if (!goesBack()) return;
  event.preventDefault();
  event.stopPropagation();
}

/** The entry of the browser's history that holds no page of its own. */
let spare: string | undefined;

/**
 * A step that leaves the app cannot be called off, and would take the page away together with the sheet that lies over
 * it. So the first page gets a second entry to step back from. Browsers pass over it unless the page has been touched.
 */
function keepPage() {
  const { navigation, history } = window;
  const current = navigation?.currentEntry;
  if (!current || handles.length === 0 || !navigator.userActivation.hasBeenActive) return;
  if (navigation.entries()[current.index - 1]?.sameDocument) return;
  history.pushState(history.state, '');
  spare = navigation.currentEntry?.key;
}

/** Only a person's own step back counts, not one that the app takes; not every browser tells of it. */
function onNavigate(event: NavigateEvent) {
  if (event.navigationType !== 'traverse' || !event.userInitiated) return;
  watcher?.();
  if (event.cancelable && goesBack()) event.preventDefault();
  else if (spare && window.navigation.currentEntry?.key === spare)
    window.addEventListener('popstate', () => window.history.back(), { once: true });
}

function listen() {
  // Adding them again changes nothing.
  window.addEventListener('keydown', onKey, true);
  window.navigation?.addEventListener('navigate', onNavigate);
}

/**
 * In a browser, Escape and the browser's own back button are the back key. As on phones, the newest listener is first.
 * Listeners that leave the screen do so a moment later: until the browser has called its own step back off, it counts
 * theirs from where it was heading.
 */
export function onBackKey(handle: Handle) {
  listen();
  handles = [handle, ...handles];
  // A screen that has just been opened has an entry of its own by then.
  setTimeout(keepPage);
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

/** After so long (ms) a step is not waited for any more. */
const PATIENCE = 1000;
/** Whether the browser steps by itself, and the screens are to stay where they are. */
let isStepping = false;

async function stepTo(...keys: string[]) {
  for (const key of keys) {
    const { committed, finished } = window.navigation.traverseTo(key);
    // Whoever is quicker than this step has gone elsewhere.
    await Promise.allSettled([committed, finished]);
  }
}

/**
 * A page that is loaded anew no longer has the screens without an address. Their steps would each take a press of the
 * back button that leads nowhere, so the browser goes to the step of the screen that is shown in their place.
 */
export function skipLostScreens() {
  // A window asks its listeners in their order, so this one has to come before that of the screens.
  window.addEventListener('popstate', (event) => {
    if (isStepping) event.stopImmediatePropagation();
  });
  const { navigation } = window;
  const now = navigation?.currentEntry;
  if (!navigation || !now) return;
  const before = navigation.entries().slice(0, now.index);
  const first = before[before.findLastIndex(({ url, sameDocument }) => url !== now.url || !sameDocument) + 1];
  if (first) void stepTo(first.key);
}

/**
 * Each page that a frame went through is a step of the browser's way back, and leads nowhere once the frame has gone. A
 * browser comes to a screen by its first step, so after one step to the screen before and forth the others lie ahead.
 */
export async function skipFrameSteps() {
  const { navigation } = window;
  const now = navigation?.currentEntry;
  const before = now && navigation.entries()[now.index - 1];
  if (!now || !before?.sameDocument) return;
  isStepping = true;
  // Whoever waits for this must not wait for good.
  await Promise.race([stepTo(before.key, now.key), new Promise((resolve) => setTimeout(resolve, PATIENCE))]);
  // A browser tells of the last step a moment after it, and whoever goes on at once would take that for their own.
  await new Promise((resolve) => setTimeout(resolve));
  isStepping = false;
}

/**
 * The app's own step back from a screen with a frame only undoes the frame's last page. Gives a function that goes on from
 * there to the screen before, once the app has taken its step.
 */
export function beforeFrame() {
  const { navigation } = window;
  const now = navigation?.currentEntry;
  const before = now && navigation.entries()[now.index - 1];
  return () => {
    if (before?.sameDocument && navigation.currentEntry?.key === now?.key) void stepTo(before.key);
  };
}

/** Hears of the key before those who have a use for it, and of every step back. */
export function watchBackKey(hear: () => void) {
  listen();
  watcher = hear;
  return () => void (watcher = undefined);
}
