import type { otherTabs as native } from './otherTabs';

const VISIT = 'visit';
// Only secure pages have locks.
const hasLocks = () => typeof navigator === 'object' && 'locks' in navigator;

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
  beginVisit() {
    if (typeof window === 'undefined') return;
    sessionStorage.setItem(VISIT, 'yes');
    // It is let go when the page goes, and tells the other tabs until then, also while this one sleeps.
    if (hasLocks()) void navigator.locks.request(VISIT, { mode: 'shared' }, () => new Promise(() => {}));
  },
  async isSameVisit() {
    if (typeof window === 'undefined') return false;
    if (sessionStorage.getItem(VISIT)) return true;
    const { held = [] } = hasLocks() ? await navigator.locks.query() : {};
    return held.some(({ name }) => name === VISIT);
  },
  inTurn: async (name, work) => (hasLocks() ? navigator.locks.request(name, work) : work()),
};
