import { getLocales } from 'expo-localization';

/** The device's first language, as a tag such as "en-HK" or "zh-Hant-HK". */
export const deviceLanguage = () => getLocales()[0]?.languageTag ?? 'en';

/** Only a browser has a page to be read aloud. */
export const setPageLanguage: (language: string) => void = () => undefined;
