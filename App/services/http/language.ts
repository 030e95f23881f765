import { I18N_LANG, I18n, LANG } from '@/i18n';
import { setPageLanguage } from '@/platform/language';
import { setLang } from './settings';

/** Puts the app's texts and the servers' answers into one language. */
export function setAppLang(language?: string) {
  const lang = language || LANG.default;
  setLang({ lang });
  I18n.locale = lang.toUpperCase() === LANG.en ? I18N_LANG.en : I18N_LANG.zt;
  setPageLanguage(I18n.locale);
}
