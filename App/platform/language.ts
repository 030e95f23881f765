import { getLocales } from 'expo-localization';

/** The device's first language, as a tag such as "en-HK" or "zh-Hant-HK". */
export const deviceLanguage = () => getLocales()[0]?.languageTag ?? 'en';

/** A browser reads the page aloud in this language, and Chinese characters have other forms in Hong Kong than elsewhere. */
export function setPageLanguage(locale: string) {
  if (typeof document !== 'undefined') document.documentElement.lang = locale.startsWith('en') ? 'en' : 'zh-HK';
}
