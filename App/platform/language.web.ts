/** The browser's first language. Loading a library for this would noticeably slow down the start. */
export const deviceLanguage = () => globalThis.navigator?.language ?? 'en';

/** Sets the language in which screen readers read the page. */
export function setPageLanguage(language: string) {
  if (typeof document !== 'undefined') document.documentElement.lang = language;
}
