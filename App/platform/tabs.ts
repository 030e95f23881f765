/** Runs `work` in only one browser tab at a time. Phones have no tabs. */
export const withTabLock = <Answer>(_name: string, work: () => Promise<Answer>) => work();
