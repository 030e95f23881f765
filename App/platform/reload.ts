/** What outlives a reload of the page, in one tab of a browser. A phone knows no reload. */
export const acrossReload = {
  keep: (_name: string, _text: string) => {},
  /** What was kept when the page was loaded anew. Who has come by an address begins anew. */
  recall: (_name: string): string | undefined => undefined,
};
