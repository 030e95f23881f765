import { I18N_LANG, I18n, inLanguage, LANG } from '@/i18n';
import { setPageLanguage } from '@/platform/language';
import { setLang } from './settings';

/** Sets the language of the app's texts and of the servers' answers. */
export function setAppLang(language?: string) {
  const lang = language || LANG.default;
  setLang({ lang });
  I18n.locale = inLanguage(I18N_LANG, lang);
  // "zh-HK" makes browsers render Chinese characters in their Hong Kong forms.
  setPageLanguage(inLanguage({ en: 'en', zt: 'zh-HK' }));
}

/** The commerce platform's code for the app's language. */
export const commerceLanguage = () => inLanguage({ en: 'en_hk', zt: 'zh_hk' });
