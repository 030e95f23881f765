/// <reference types="vite/types/importMeta.d.ts" />
import { beforeEach, expect, it } from 'vitest';
import { setAppStore } from '@/store/AppStore';
import BaseActions from '@/store/base/slice';
import { createAppStore } from '@/store/createAppStore';
import CustomModuleActions from '@/store/home/slice';
import { reducers } from '@/store/reducers';
import { I18n, inLanguage } from '.';

/**
 * `serverText` reads the app's store, so a real one with the app's reducers is set here; its
 * generator does nothing.
 */
const { store } = createAppStore(reducers, function* () {}, []);
setAppStore(store);
const letServerSpeak = (isAllowed: boolean) =>
  store.dispatch(BaseActions.getBuConfigFromCmsSuccess({ TRANSLATIONS: { ENABLE_RIDA_TRANSLATION: isAllowed } }));

// All tests share one store and one locale, so a test must not inherit what the last one set.
beforeEach(() => {
  I18n.locale = 'en-US';
  letServerSpeak(false);
});

it('defines each text once, in both languages and with the same placeholders', () => {
  const files = Object.entries(import.meta.glob<object>('./*/*.json', { eager: true, import: 'default' }));
  // Reduces a text to its key and sorted placeholders, such as `accessibility_page_of %{m} %{n}`,
  // so the two languages may order them differently.
  const outlines = (language: string) =>
    files
      .filter(([path]) => path.endsWith(`${language}.json`))
      .flatMap(([, texts]) => Object.entries(texts))
      .map(([key, text]) => [key, ...(String(text).match(/%?\{\w+\}/g) ?? []).toSorted()].join(' '))
      .toSorted();
  expect(outlines('zh')).toEqual(outlines('en'));
  // Spreading the files into one object keeps a repeated key only once, so a key in two files
  // makes this list longer than the table.
  expect(outlines('en')).toHaveLength(Object.keys(I18n.translations['en-US'] ?? {}).length);
});

it.each([
  ['zh-HK', 'hello', {}, '你好'],
  ['zh-CN', 'hello', {}, '你好'],
  ['en-US', 'accessibility_page_of', { n: 2, m: 3 }, 'Picture 2 of 3'],
  ['en-US', 'accessibility_page_of', { n: 2 }, 'Picture 2 of %{m}'],
  ['zh-CN', 'a key without a text', {}, 'a key without a text'],
  ['en-US', 7, {}, ''],
  ['en-US', undefined, {}, ''],
])('in %s, translates %o with %o as "%s"', (locale, key, options, text) => {
  I18n.locale = locale;
  expect(I18n.textOf(key, options)).toBe(text);
});

it.each([
  ['%{n} of %{m}, %{n}', '2 of 3, %{n}'],
  ['from %{m}', 'from %{m}'],
  ['$& for %{n}', '$& for 2'],
  [' ', 'Hello'],
])('uses the server’s text "%s" only if that is enabled', (own, said) => {
  store.dispatch(CustomModuleActions.setAppTranslation({ hello: own, hint: '' }));
  const hello = () => I18n.t('hello', { n: 2, m: 3 });
  expect(hello()).toBe('Hello');
  letServerSpeak(true);
  expect(hello()).toBe(said);
  // `ok` has no server text and falls back to the app's. The empty server text of `hint` stands.
  expect([I18n.t('ok'), I18n.textOf('hint')]).toEqual(['OK', '']);
});

it('defaults to the app’s language', () => {
  const languages = () =>
    ['EN', 'en_hk', 'ZT', 'zh-hk', '', undefined].map((lang) => inLanguage({ en: 'e', zt: 'z' }, lang));
  expect(languages().join('')).toBe('eezzee');
  I18n.locale = 'zh-CN';
  // Only the last two codes, the empty and the undefined one, follow the locale.
  expect(languages().join('')).toBe('eezzzz');
});
