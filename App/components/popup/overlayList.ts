import type { ReactNode } from 'react';
import { currentRoute, NavigationService } from '@/navigation/NavigationService';
import { runSafely } from './runSafely';

/** From bottom to top; within a level, the newest is on top. */
const LEVELS = ['loading', 'popup', 'notice'] as const;

interface Placement {
  level: (typeof LEVELS)[number];
  /** Hides everything below from the keyboard and screen readers. */
  isModal?: boolean;
  /** Concerns the whole app, so it stays open when a link opens another screen. */
  isAppWide?: boolean;
  /** Handles the back key while this is the topmost covering overlay. Without it the screens get the key. */
  onBack?: () => void;
  /** Removes the element if it fails to render. By default, the host does. */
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
export const isBlockingOverlayOpen = () => entries.some(({ isModal }) => isModal);
export const removeOverlay = (key: number) => setEntries(entries.filter((entry) => entry.key !== key));
export function subscribe(listener: () => void) {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}
export function settleRemovals() {
  const pendingCallbacks = afterRemoval;
  afterRemoval = [];
  for (const callback of pendingCallbacks) runSafely(callback, 'overlay');
}

export type Overlay = ReturnType<typeof addOverlay>;

/**
 * Renders an element above all screens until it is removed. Elements that are added before the app is mounted appear
 * with it.
 */
export function addOverlay(element: ReactNode, placement: Placement) {
  const key = ++lastKey;
  const isThisEntry = (entry: Entry) => entry.key === key;
  const levelRank = ({ level }: Entry) => LEVELS.indexOf(level);
  setEntries([...entries, { ...placement, key, element }].sort((one, other) => levelRank(one) - levelRank(other)));
  return {
    update: (changed: ReactNode) =>
      setEntries(entries.map((entry) => (isThisEntry(entry) ? { ...entry, element: changed } : entry))),
    /** Calls `onRemoved` once the element is no longer on screen, but not if it had already been removed. */
    remove(onRemoved?: () => void) {
      if (!entries.some(isThisEntry)) return;
      if (onRemoved) afterRemoval.push(onRemoved);
      removeOverlay(key);
      if (!listeners.size) settleRemovals();
    },
  };
}

/** Finds the overlays of the focused screen. Returns a function that closes them like the back key. */
export function captureOverlays() {
  const opened = entries.filter(({ level, isAppWide }) => level === 'popup' && !isAppWide);
  return () => {
    for (const { key, onBack, onFail = () => removeOverlay(key) } of opened.toReversed()) {
      if (!entries.some((entry) => entry.key === key)) continue;
      runSafely(onBack, 'back key');
      // Most popups ignore the back key because they want an answer. With the screen gone, none will come.
      onFail();
    }
  };
}

/** Call this before following a link: when it opens another screen, the current overlays close. */
export function closeOverlaysOnLeave() {
  const closeOld = captureOverlays();
  const openedFrom = currentRoute()?.key;
  // Some links open a screen only after an answer, and some open none.
  const unsubscribe = NavigationService.navigationRef.addListener('state', () => {
    if (currentRoute()?.key === openedFrom) return;
    unsubscribe();
    closeOld();
  });
}
