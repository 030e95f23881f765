/** Data that survives a reload of the page, in one browser tab. Phones have no reloads. */
export const reloadProofStorage = {
  keep: (() => {}) as (name: string, text: string) => void,
  /** Returns the text that was kept before a reload. If the page was opened by its URL, there is none. */
  recall: (() => undefined) as (name: string) => string | undefined,
};
