import { deviceLanguage } from '@/platform/language';
import { openNewerBuild } from '@/platform/newerBuild';
import AppStore from '@/store/AppStore';
import account from './account/en.json';
import bankOffers from './bank-offers/en.json';
import brands from './brands/en.json';
import buyItAgain from './buy-it-again/en.json';
import cart from './cart/en.json';
import category from './category/en.json';
import checkout from './checkout/en.json';
import coupons from './coupons/en.json';
import delivery from './delivery/en.json';
import express from './express/en.json';
import filters from './filters/en.json';
import flagship from './flagship/en.json';
import forms from './forms/en.json';
import guide from './guide/en.json';
import home from './home/en.json';
import kit from './kit/en.json';
import listing from './listing/en.json';
import news from './news/en.json';
import orders from './orders/en.json';
import payment from './payment/en.json';
import product from './product/en.json';
import promotions from './promotions/en.json';
import scan from './scan/en.json';
import search from './search/en.json';
import shell from './shell/en.json';
import times from './times/en.json';
import waitingRoom from './waiting-room/en.json';
import webView from './web-view/en.json';
import wishlist from './wishlist/en.json';

/** The session's language codes. */
export const LANG = { default: 'EN', en: 'EN', zt: 'ZT' } as const;
export const I18N_LANG = { en: 'en-US', zt: 'zh-CN' } as const;

/** The texts of all features. The Chinese ones are beside them and are found automatically. */
const english = {
  ...account,
  ...bankOffers,
  ...brands,
  ...buyItAgain,
  ...cart,
  ...category,
  ...checkout,
  ...coupons,
  ...delivery,
  ...express,
  ...filters,
  ...flagship,
  ...forms,
  ...guide,
  ...home,
  ...kit,
  ...listing,
  ...news,
  ...orders,
  ...payment,
  ...product,
  ...promotions,
  ...scan,
  ...search,
  ...shell,
  ...times,
  ...waitingRoom,
  ...webView,
  ...wishlist,
};
export type TextKey = keyof typeof english;
export type Texts = Readonly<Record<TextKey, string>>;

type Options = Readonly<Record<string, string | number>>;
const translations: Record<string, Readonly<Record<string, string>> | undefined> = { 'en-US': english };

/**
 * The server may replace any text. Only the first %{n} and the first %{m} are filled in, and %{m} only if there is a
 * %{n}.
 */
function serverText(key: string, { n, m }: Options) {
  const { base, customModuleStore } = AppStore.getState();
  if (base.buConfig?.TRANSLATIONS?.ENABLE_RIDA_TRANSLATION !== true) return undefined;
  const text = customModuleStore.appTranslation[key];
  // An empty one has not been translated yet. Buttons would have no words.
  if (typeof text !== 'string' || (!text.trim() && key in english)) return undefined;
  return text.includes('%{n}')
    ? text.replace('%{n}', () => String(n ?? '')).replace('%{m}', () => String(m ?? ''))
    : text;
}

const builtIn = (key: string, options: Options) =>
  (translations[I18n.locale]?.[key] ?? translations[I18n.defaultLocale]?.[key] ?? key).replace(
    /%\{(\w+)\}/g,
    (placeholder, name: string) => String(options[name] ?? placeholder),
  );

const textOf = (key: unknown, options: Options = {}) =>
  typeof key === 'string' ? (serverText(key, options) ?? builtIn(key, options)) : '';

export const I18n = {
  translations,
  defaultLocale: I18N_LANG.en as string,
  /** Initially the device's language. Some devices report Cantonese as "yue". */
  locale: (/^(zh|yue)/.test(deviceLanguage()) ? I18N_LANG.zt : I18N_LANG.en) as string,
  currentLocale: () => I18n.locale,
  /** "en" or "zh" */
  currentLanguage: () => I18n.locale.slice(0, 2),
  /** The text of a key in the app's language, with each %{name} filled from the options. */
  t: textOf as (key: TextKey, options?: Options) => string,
  /**
   * Like `t`, for keys that a server sends or that are composed at run time. A key without a text is returned
   * unchanged.
   */
  textOf,
};

/** Whether a language code of any kind is English. Defaults to the app's language. */
export const isEnglish = (lang?: string | null) => /^en/i.test(lang || I18n.locale);

/** Picks the value for a language, by default the app's own. */
export const inLanguage = <const En, const Zt>({ en, zt }: { en: En; zt: Zt }, lang?: string | null) =>
  isEnglish(lang) ? en : zt;

/** Puts words, such as a search term, in the quotation marks of the app's language. */
export const quoted = (words: string) => inLanguage({ en: `“${words}”`, zt: `「${words}」` });

/** Timeout (ms) for loading a language's texts. */
const TIMEOUT = 30_000;
const rejectAfterTimeout = () =>
  new Promise<never>((_, reject) => setTimeout(() => reject(new Error('The texts did not arrive')), TIMEOUT));

let hasFailed = false;

/**
 * Loads a language's texts, which has to happen before the app switches to it. Browsers fetch the Chinese ones only
 * when they are needed.
 */
export async function loadTexts(lang?: string | null) {
  if (isEnglish(lang) || translations[I18N_LANG.zt]) return;
  try {
    const { default: chinese } = await Promise.race([import('./chinese'), rejectAfterTimeout()]);
    translations['zh-CN'] = chinese;
    translations['zh-HK'] = chinese;
  } catch (error) {
    // After an update, the server may no longer have the texts of this build. As in `lazyComponent`, only a second
    // failure restarts the app.
    if (hasFailed) await openNewerBuild(() => true).catch(() => undefined);
    hasFailed = true;
    throw error;
  }
}
