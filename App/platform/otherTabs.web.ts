import type { otherTabs as native } from './otherTabs';

/** All tabs of a browser keep what they know in one place. */
export const otherTabs: typeof native = {
  exist: true,
  onChange(key, tell) {
    // Tests of what is not drawn have no window.
    if (typeof window === 'undefined') return;
    window.addEventListener('storage', (event) => {
      if (event.key === key) tell();
    });
  },
  agree: async () => {},
  // Only secure pages have locks.
  inTurn: async (name, work) =>
    typeof navigator === 'object' && 'locks' in navigator ? navigator.locks.request(name, work) : work(),
};
