import { deviceLanguage } from '@/platform/language';
import AppStore from '@/store/AppStore';
import accountEn from './account/en.json';
import accountZh from './account/zh.json';
import cartEn from './cart/en.json';
import cartZh from './cart/zh.json';
import categoryEn from './category/en.json';
import categoryZh from './category/zh.json';
import deliveryEn from './delivery/en.json';
import deliveryZh from './delivery/zh.json';
import filtersEn from './filters/en.json';
import filtersZh from './filters/zh.json';
import guideEn from './guide/en.json';
import guideZh from './guide/zh.json';
import homeEn from './home/en.json';
import homeZh from './home/zh.json';
import kitEn from './kit/en.json';
import kitZh from './kit/zh.json';
import listingEn from './listing/en.json';
import listingZh from './listing/zh.json';
import newsEn from './news/en.json';
import newsZh from './news/zh.json';
import ordersEn from './orders/en.json';
import ordersZh from './orders/zh.json';
import paymentEn from './payment/en.json';
import paymentZh from './payment/zh.json';
import productEn from './product/en.json';
import productZh from './product/zh.json';
import searchEn from './search/en.json';
import searchZh from './search/zh.json';
import shellEn from './shell/en.json';
import shellZh from './shell/zh.json';
import waitingRoomEn from './waiting-room/en.json';
import waitingRoomZh from './waiting-room/zh.json';
import webViewEn from './web-view/en.json';
import webViewZh from './web-view/zh.json';
import wishlistEn from './wishlist/en.json';
import wishlistZh from './wishlist/zh.json';

/** The session's language codes. */
export const LANG = { default: 'EN', en: 'EN', zt: 'ZT' } as const;
export const I18N_LANG = { en: 'en-US', zt: 'zh-CN' } as const;

const english = {
  ...accountEn,
  ...cartEn,
  ...categoryEn,
  ...deliveryEn,
  ...filtersEn,
  ...guideEn,
  ...homeEn,
  ...kitEn,
  ...listingEn,
  ...newsEn,
  ...ordersEn,
  ...paymentEn,
  ...productEn,
  ...searchEn,
  ...shellEn,
  ...waitingRoomEn,
  ...webViewEn,
  ...wishlistEn,
};
const chinese: Record<keyof typeof english, string> = {
  ...accountZh,
  ...cartZh,
  ...categoryZh,
  ...deliveryZh,
  ...filtersZh,
  ...guideZh,
  ...homeZh,
  ...kitZh,
  ...listingZh,
  ...newsZh,
  ...ordersZh,
  ...paymentZh,
  ...productZh,
  ...searchZh,
  ...shellZh,
  ...waitingRoomZh,
  ...webViewZh,
  ...wishlistZh,
};

type Texts = Readonly<Record<string, string | undefined>>;
type Options = Readonly<Record<string, string | number>>;
const translations: Record<string, Texts> = { 'en-US': english, 'zh-CN': chinese, 'zh-HK': chinese };

/** The server may replace any text; of its placeholders only the first %{n} and, after it, the first %{m} are filled. */
function serverText(key: string, { n, m }: Options) {
  const { base, customModuleStore } = AppStore.getState();
  if (base.buConfig?.TRANSLATIONS?.ENABLE_RIDA_TRANSLATION !== true) return undefined;
  const text = customModuleStore.appTranslation[key];
  if (typeof text !== 'string') return undefined;
  return text.includes('%{n}')
    ? text.replace('%{n}', () => String(n ?? '')).replace('%{m}', () => String(m ?? ''))
    : text;
}

const builtIn = (key: string, options: Options) =>
  (translations[I18n.locale]?.[key] ?? translations[I18n.defaultLocale]?.[key] ?? key).replace(
    /%\{(\w+)\}/g,
    (placeholder, name: string) => String(options[name] ?? placeholder),
  );

export const I18n = {
  translations,
  defaultLocale: I18N_LANG.en as string,
  locale: (deviceLanguage().startsWith('zh') ? I18N_LANG.zt : I18N_LANG.en) as string,
  currentLocale: () => I18n.locale,
  /** "en" or "zh" */
  currentLanguage: () => I18n.locale.slice(0, 2),
  /** The text of a key in the app's language, with each %{name} filled from the options; a key without a text is its own text. */
  t: (key: unknown, options: Options = {}): string =>
    typeof key === 'string' ? (serverText(key, options) ?? builtIn(key, options)) : '',
};
