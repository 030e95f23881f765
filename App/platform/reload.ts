/** What outlives a reload of the page, in one tab of a browser. A phone knows no reload. */
export const acrossReload = {
  keep: (() => {}) as (name: string, text: string) => void,
  /** What was kept before the page was loaded again. After coming by an address there is nothing. */
  recall: (() => undefined) as (name: string) => string | undefined,
};
