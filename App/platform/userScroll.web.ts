import type { HostInstance } from 'react-native';

/** A browser does not say whether a list is scrolled by the shopper or by the page; their hands do. */
export function onUserScroll(view: HostInstance, begin: () => void) {
  const listeners = new AbortController();
  for (const type of ['wheel', 'touchmove', 'keydown'])
    (view as unknown as HTMLElement).addEventListener(type, begin, { passive: true, signal: listeners.signal });
  return () => listeners.abort();
}
