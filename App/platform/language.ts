import { getLocales } from 'expo-localization';

/** The device's first language, as a tag such as "en-HK" or "zh-Hant-HK". */
export const deviceLanguage = () => getLocales()[0]?.languageTag ?? 'en';

/** Only web pages have a language of their own. */
export const setPageLanguage: (language: string) => void = () => undefined;
