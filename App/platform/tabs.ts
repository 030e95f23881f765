/** Does something that no other tab of the browser may do at the same time. A phone has one app. */
export const inOneTab = <Answer>(_name: string, work: () => Promise<Answer>) => work();
