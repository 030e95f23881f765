import type { HostInstance } from 'react-native';

/**
 * Browsers don't report whether a list is scrolled by the shopper or by the app, so this listens for wheel, touch and
 * key events.
 */
export function onUserScroll(view: HostInstance, begin: () => void) {
  const listeners = new AbortController();
  for (const type of ['wheel', 'touchmove', 'keydown'])
    (view as unknown as HTMLElement).addEventListener(type, begin, { passive: true, signal: listeners.signal });
  return () => listeners.abort();
}
