/** The browser's first language. Asking a library for it takes a noticeable part of the start. */
export const deviceLanguage = () => globalThis.navigator?.language ?? 'en';

/** The page is read aloud in this language. */
export function setPageLanguage(language: string) {
  if (typeof document !== 'undefined') document.documentElement.lang = language;
}
