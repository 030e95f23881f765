import { getLocales } from 'expo-localization';

/** The device's first language, as a tag such as "en-HK" or "zh-Hant-HK". */
export const deviceLanguage = () => getLocales()[0]?.languageTag ?? 'en';
