import { isRestarted } from './updates/updateRestart';

/** An update restarts the app during a visit. */
let isVisiting = isRestarted;

/** Phones run only one instance of the app. */
export const otherTabs = {
  exist: false,
  /** Calls `tell` when another tab has changed the stored value of `key`. */
  onChange: (() => {}) as (key: string, tell: () => void) => void,
  /** Calls `act` when the shopper returns from another window while this one was visible beside it. */
  onReturn: (() => {}) as (act: () => void) => void,
  /** Syncs this tab's state with the saved one. The store provides the function. */
  agree: async () => {},
  /** Starts a visit, which lasts until its last tab is closed, or the app. The shop can restart meanwhile. */
  beginVisit: () => {
    isVisiting = true;
  },
  isSameVisit: async () => isVisiting,
  /** Runs `work` in only one tab at a time for each name. */
  inTurn: <Answer>(_name: string, work: () => Promise<Answer>) => work(),
};
