import type { otherTabs as native } from './otherTabs';
import { withTab } from './tabStorage.web';

const VISIT = 'visit';
/** Only secure pages have locks, and where storage is forbidden, locks are refused too. */
const locks = () => withTab(() => navigator.locks);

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
    withTab((store) => store.setItem(VISIT, 'yes'));
    // It is released when the page closes. Until then, the other tabs can see it, even while this one is suspended.
    void locks()?.request(VISIT, { mode: 'shared' }, () => new Promise(() => {}));
  },
  async isSameVisit() {
    if (withTab((store) => store.getItem(VISIT))) return true;
    const { held = [] } = (await locks()?.query()) ?? {};
    return held.some(({ name }) => name === VISIT);
  },
  inTurn: async (name, work) => locks()?.request(name, work) ?? work(),
};
