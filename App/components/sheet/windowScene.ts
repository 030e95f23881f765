import { useSyncExternalStore } from 'react';
import { Dimensions } from 'react-native';
import { isWindowFullScreen } from '@/platform/windowScene';

/** The resize event is sent before the window has settled, so the window is queried again after this delay. */
export const WINDOW_SCENE_RECHECK_MS = 500;

let isFullScreen = true;
const listeners = new Set<() => void>();
let sizes: ReturnType<typeof Dimensions.addEventListener> | undefined;
let recheck: ReturnType<typeof setTimeout> | undefined;

async function checkFullScreen() {
  const answer = await isWindowFullScreen?.().catch(() => true);
  const isFull = answer !== false;
  if (isFull === isFullScreen) return;
  isFullScreen = isFull;
  for (const listener of listeners) listener();
}

function checkFullScreenTwice() {
  void checkFullScreen();
  clearTimeout(recheck);
  recheck = setTimeout(() => void checkFullScreen(), WINDOW_SCENE_RECHECK_MS);
}

function stop() {
  sizes?.remove();
  sizes = undefined;
  clearTimeout(recheck);
}

function subscribe(listener: () => void) {
  listeners.add(listener);
  if (!sizes) {
    sizes = Dimensions.addEventListener('change', checkFullScreenTwice);
    void checkFullScreen();
  }
  return () => {
    listeners.delete(listener);
    if (!listeners.size) stop();
  };
}

const noSubscription = () => () => undefined;

/** Whether the app's window fills the screen. Always true if not `enabled`. */
export const useIsFullScreenWindowScene = (enabled = true) =>
  useSyncExternalStore(enabled ? subscribe : noSubscription, () => !enabled || isFullScreen);
