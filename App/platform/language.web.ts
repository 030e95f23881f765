/** The browser's first language. Asking a library for it takes a noticeable part of the start. */
export const deviceLanguage = () => globalThis.navigator?.language ?? 'en';

/** The page is read aloud in this language, and Chinese characters have other forms in Hong Kong than elsewhere. */
export function setPageLanguage(locale: string) {
  if (typeof document !== 'undefined') document.documentElement.lang = locale.startsWith('en') ? 'en' : 'zh-HK';
}
