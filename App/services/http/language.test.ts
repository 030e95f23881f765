import { expect, it } from 'vitest';
import { I18n } from '@/i18n';
import { setAppLang } from './language';
import { settings } from './settings';

it.each([
  ['zt', 'zt', 'zh-CN'],
  ['ZT', 'ZT', 'zh-CN'],
  ['en', 'en', 'en-US'],
  ['', 'EN', 'en-US'],
  [undefined, 'EN', 'en-US'],
])('sets the language of texts and requests, given %o', (lang, sent, locale) => {
  setAppLang(lang);
  expect([settings.language, I18n.locale]).toEqual([sent, locale]);
});
