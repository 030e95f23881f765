/** What outlives a reload of the page, in one tab of a browser. A phone knows no reload. */
export const acrossReload = {
  keep: (() => {}) as (name: string, text: string) => void,
  /** What was kept when the page was loaded anew. Who has come by an address begins anew. */
  recall: (() => undefined) as (name: string) => string | undefined,
};
