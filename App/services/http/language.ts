import { I18N_LANG, I18n, inLanguage, LANG } from '@/i18n';
import { setPageLanguage } from '@/platform/language';
import { setLang } from './settings';

/** Puts the app's texts and the servers' answers into one language. */
export function setAppLang(language?: string) {
  const lang = language || LANG.default;
  setLang({ lang });
  I18n.locale = inLanguage(I18N_LANG, lang);
  // Chinese characters have other forms in Hong Kong than elsewhere.
  setPageLanguage(inLanguage({ en: 'en', zt: 'zh-HK' }));
}

/** The app's language as the commerce platform calls it. */
export const commerceLanguage = () => inLanguage({ en: 'en_hk', zt: 'zh_hk' });
