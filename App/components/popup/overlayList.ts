import type { ReactNode } from 'react';
import { currentRoute, NavigationService } from '@/navigation/NavigationService';
import { attempt } from './attempt';

/** From the lowest to the highest; within a level the newest lies on top. */
const LEVELS = ['loading', 'popup', 'notice'] as const;

interface Placement {
  level: (typeof LEVELS)[number];
  /** Takes the keyboard and the screen reader away from everything below. */
  covers?: boolean;
  /** Is about the whole app, and stays when a link leads to another screen. */
  isOfApp?: boolean;
  /** Handles the back key while this is the topmost covering overlay. Without it the screens get the key. */
  onBack?: () => void;
  /** Removes the element when it fails to draw. By default the host does. */
  onFail?: () => void;
}
interface Entry extends Placement {
  key: number;
  element: ReactNode;
}

let entries: readonly Entry[] = [];
let lastKey = 0;
let afterRemoval: (() => void)[] = [];
const listeners = new Set<() => void>();

function setEntries(next: readonly Entry[]) {
  entries = next;
  for (const listener of listeners) listener();
}
export const listOverlays = () => entries;
/** Whether something must be answered or finished first: a popup, a request, a payment in another app. */
export const isSomethingOpen = () => entries.some(({ covers }) => covers);
export const drop = (key: number) => setEntries(entries.filter((entry) => entry.key !== key));
export function subscribe(listener: () => void) {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}
export function settleRemovals() {
  const settled = afterRemoval;
  afterRemoval = [];
  for (const then of settled) attempt(then, 'overlay');
}

export type Overlay = ReturnType<typeof addOverlay>;

/** Draws an element over all screens until it is removed. Calls from before the app is drawn are kept for it. */
export function addOverlay(element: ReactNode, placement: Placement) {
  const key = ++lastKey;
  const isHere = (entry: Entry) => entry.key === key;
  const rank = ({ level }: Entry) => LEVELS.indexOf(level);
  setEntries([...entries, { ...placement, key, element }].sort((one, other) => rank(one) - rank(other)));
  return {
    update: (changed: ReactNode) =>
      setEntries(entries.map((entry) => (isHere(entry) ? { ...entry, element: changed } : entry))),
    /** Calls `then` once nothing of it is on the screen any more, and never when it had gone before. */
    remove(then?: () => void) {
      if (!entries.some(isHere)) return;
      if (then) afterRemoval.push(then);
      drop(key);
      if (!listeners.size) settleRemovals();
    },
  };
}

/** Finds the overlays that belong to the screen in front. Returns a function that closes them, as the back key would. */
export function overlaysOfScreen() {
  const opened = entries.filter(({ level, isOfApp }) => level === 'popup' && !isOfApp);
  return () => {
    for (const { key, onBack, onFail = () => drop(key) } of opened.toReversed()) {
      if (!entries.some((entry) => entry.key === key)) continue;
      attempt(onBack, 'back key');
      // Most popups ignore the back key because they want an answer. With the screen gone, none will come.
      onFail();
    }
  };
}

/** For a link that is about to be followed: what is open now goes with this screen. */
export function closeWhenLeft() {
  const closeOld = overlaysOfScreen();
  const from = currentRoute()?.key;
  // Some links lead on only after an answer, and some nowhere.
  const stop = NavigationService.navigationRef.addListener('state', () => {
    if (currentRoute()?.key === from) return;
    stop();
    closeOld();
  });
}
