import type { otherTabs as native } from './otherTabs';
import { withTabStorage } from './tabStorage.web';

const VISIT = 'visit';
/** Only secure pages have locks, and where storage is blocked, so are locks. */
const locks = () => withTabStorage(() => navigator.locks);

/** All tabs of a browser share the same storage. */
export const otherTabs: typeof native = {
  exist: true,
  onChange(key, onValue) {
    // Tests that render nothing have no window.
    if (typeof window === 'undefined') return;
    window.addEventListener('storage', (event) => {
      if (event.key === key) onValue();
    });
  },
  onReturn(act) {
    // On phones, the focus only returns from the browser's own controls.
    if (typeof window === 'undefined' || window.matchMedia('(pointer: coarse)').matches) return;
    window.addEventListener('blur', () => {
      // An iframe in this page, such as a bank's, may have got the focus instead.
      if (!document.hasFocus()) window.addEventListener('focus', act, { once: true });
    });
    // For a hidden page, React Native's own `AppState` changes.
    document.addEventListener('visibilitychange', () => window.removeEventListener('focus', act));
  },
  agree: async () => {},
  beginVisit() {
    withTabStorage((store) => store.setItem(VISIT, 'yes'));
    // The lock is released when the page closes. Until then, the other tabs can see it, even while this one is
    // suspended.
    void locks()?.request(VISIT, { mode: 'shared' }, () => new Promise(() => {}));
  },
  async isSameVisit() {
    if (withTabStorage((store) => store.getItem(VISIT))) return true;
    const { held = [] } = (await locks()?.query()) ?? {};
    return held.some(({ name }) => name === VISIT);
  },
  inTurn: async (name, work) => locks()?.request(name, work) ?? work(),
};
