/*
 * Turns the short settings of the data files into the records that the app reads. `moduleRecord`
 * passes all settings but the id to `expandModuleSettings`, which walks arrays and objects. A key
 * with an entry in `forms` is replaced by the fields which that entry returns; other keys keep
 * their name and have their value expanded in turn. The forms share `linkRecord` and the banner
 * helpers, and keep no state.
 */
import { localTime, midnight } from '../clock';
import type { Language } from '../language';
import { brands, categories, type Category, type Text } from '../product/catalogue';
import { iconPath, logoPath } from '../product/media';
import { findBanner, headlineOf } from './banners';

// The data files use a short form, which is expanded here into the shop's own format.

type Fields = Readonly<Record<string, unknown>>;
const isRecord = (value: unknown): value is Fields => typeof value === 'object' && value !== null;
const isText = (value: unknown): value is Text => isRecord(value) && 'EN' in value && 'ZT' in value;

const inBothLanguages = <Value>(of: (language: Language) => Value) => ({ en: of('EN'), zt: of('ZT') });

/** The path of a banner's image: without text, with text in a language, or filled with products (`set`). */
export const bannerPath = (name: string, wording?: Language | 'set') =>
  `/medias/home/${name}${wording ? `-${wording}` : ''}.svg`;
export function bannerHeadline(name: string, language: Language) {
  const banner = findBanner(name);
  return banner ? headlineOf(banner, language) : '';
}

/**
 * Searches a whole level before its children, so a match on this level wins over a deeper one.
 * Categories without children search an empty list, which ends the recursion.
 */
export const findCategory = (code: string, among: readonly Category[] = categories): Category | undefined =>
  among.find((one) => one.code === code) ??
  among.map(({ children = [] }) => findCategory(code, children)).find((found) => found !== undefined);

/** The matching path of the web shop, by kind of page. */
const ADDRESSES: Record<string, string> = { PLPC: '/c/', PLOPC: '/c/', BRD: '/b/', PDP: '/p/' };

/** "PLPC/05020100" links to that category. Some kinds of pages, such as "FLASHSALE", need no value. */
function linkRecord(link: string, label: string) {
  // Only the first slash separates the kind from the value. "PLPC/05020100" gives the url
  // "/c/05020100"; "FLASHSALE" has an empty value, so its id falls back to "FLASHSALE" and its url
  // is "/".
  const [kind = '', ...rest] = link.split('/');
  const value = rest.join('/');
  return {
    path: kind,
    name: kind,
    id: value || kind,
    label,
    previewName: label,
    landingRefValue: value || kind,
    url: `${ADDRESSES[kind] ?? '/'}${value}`,
    ...(kind === 'BRD' && { brandCode: value }),
    params: { contentType: kind, value: value || kind, label, startDate: '', endDate: '' },
  };
}

const withPrefix = (codes: string[]) => codes.map((code) => `BP_${code}`);

/** Expands each short form. */
const forms: Record<string, (value: never, all: Fields) => Fields> = {
  banner: (name: unknown) =>
    typeof name === 'string'
      ? {
          uri: inBothLanguages((language) => bannerPath(name, language)),
          altText: inBothLanguages((language) => bannerHeadline(name, language)),
        }
      : { banner: expandModuleSettings(name) },
  photo: (name: string) => ({
    uri: inBothLanguages(() => bannerPath(name)),
    altText: inBothLanguages((language) => bannerHeadline(name, language)),
  }),
  art: (emoji: string) => ({ uri: inBothLanguages(() => iconPath(emoji)) }),
  icon: (emoji: string) => ({ icon: inBothLanguages(() => iconPath(emoji)) }),
  logo(code: string) {
    const brand = brands.find((one) => one.code === code);
    return { icon: inBothLanguages(() => (brand ? logoPath(brand) : '')) };
  },
  productCodes: (codes: string[]) => ({ productCodes: withPrefix(codes) }),
  days: ([from, to]: [number, number]) => ({ startDate: localTime(midnight(from)), endDate: localTime(midnight(to)) }),
  brand(code: string) {
    const brand = brands.find((one) => one.code === code);
    return {
      uri: inBothLanguages(() => (brand ? logoPath(brand) : '')),
      targetConfigV2: inBothLanguages((language) => linkRecord(`BRD/${code}`, brand?.[language] ?? '')),
    };
  },
  /** A tile whose image and name link to the same category. */
  category(code: string) {
    // An unknown code gives an empty object, because `expandModuleSettings` would take undefined
    // as "no such form" and put the raw key back.
    const category = findCategory(code);
    if (!category) return {};
    const link = linkRecord(`PLPC/${code}`, category.EN);
    return {
      uri: inBothLanguages(() => iconPath(category.art)),
      goods: link,
      classify: { ...link, categoryCode: code, categoryName: inBothLanguages((language) => category[language]) },
    };
  },
  link(link: string | Text, { title, text, banner, photo }) {
    const linkIn = (language: Language) => (isText(link) ? link[language] : link);
    // The label comes from the first source that fits: a bilingual title or text, then the
    // headline of a banner or photo, then the name of the category in the link. A title that is a
    // plain string is passed over.
    const words = [title, text].find(isText);
    const picture = [banner, photo].find((name) => typeof name === 'string');
    const linkLabel = (language: Language) => {
      if (words) return words[language];
      if (picture) return bannerHeadline(picture, language);
      const [, code = ''] = linkIn(language).split('/');
      return findCategory(code)?.[language] ?? '';
    };
    return {
      targetConfigV2: inBothLanguages((language) => linkRecord(linkIn(language), linkLabel(language))),
      targetConfig: linkRecord(linkIn('EN'), linkLabel('EN')),
    };
  },
};

/** Expands a module's settings, at any depth. */
export function expandModuleSettings(value: unknown): unknown {
  // The order of these checks matters: arrays and texts are objects too, and would otherwise be
  // taken apart key by key.
  if (Array.isArray(value)) return value.map(expandModuleSettings);
  if (!isRecord(value)) return value;
  if (isText(value)) return inBothLanguages((language) => value[language]);
  // The entries are merged in the order of the settings, so if two forms yield the same field,
  // such as `uri` from `banner` and `photo`, the later one wins. Each form gets the unexpanded
  // `value` as its second argument.
  return Object.assign(
    {},
    ...Object.entries(value).map(
      ([key, one]) => forms[key]?.(one as never, value) ?? { [key]: expandModuleSettings(one) },
    ),
  ) as Fields;
}

/** A module in the app's format. */
export const moduleRecord = ({ id, ...config }: Fields & { id: string }) => ({
  id,
  fnkComponentId: id,
  name: id,
  config: expandModuleSettings(config),
});
