/** A phone runs the app once. */
export const otherTabs = {
  exist: false,
  /** Calls back when another tab has changed what the device keeps under a key. */
  onChange: (() => {}) as (key: string, tell: () => void) => void,
  /** Brings this tab's state in line with the saved one. The store provides the function. */
  agree: async () => {},
  /** Begins a visit, which lasts until its last tab is closed. */
  beginVisit: () => {},
  isSameVisit: async () => false,
  /** Only one tab at a time does work with this name. */
  inTurn: <Answer>(_name: string, work: () => Promise<Answer>) => work(),
};
