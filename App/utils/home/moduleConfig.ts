import type { CustomModuleConfig, Localized, ModuleConfig, ModuleItem, ModuleLanguage } from '@/services/home/records';
import { nullToUndefined } from '../nullToUndefined';

export interface ModuleStyle {
  height?: number;
  borderRadius?: number;
  borderTopLeftRadius?: number;
  borderTopRightRadius?: number;
  borderBottomLeftRadius?: number;
  borderBottomRightRadius?: number;
  marginHorizontal: number;
  marginBottom: number;
}

/** The name of links to a list of best sellers; with `ranking` its products show their ranks. */
export const APP_ROZORAVO_PLPOC = 'PLOPC';

export const getLocalized = <Value>(record: Localized<Value> | undefined, lang: ModuleLanguage) => record?.[lang];

/** Keeps only the value in this language, or in another one if it is missing. */
function inOneLanguage<Item extends ModuleItem>(item: Item, field: 'uri' | 'text', lang: ModuleLanguage): Item {
  const value = item[field];
  return value ? { ...item, [field]: { [lang]: value[lang] || value.en || value.zh || value.zt } } : item;
}

type Shape = (items: readonly ModuleItem[], lang: ModuleLanguage) => readonly ModuleItem[];
const withPictures: Shape = (items, lang) => items.map((item) => inOneLanguage(item, 'uri', lang));
const shapes: Readonly<Record<string, Shape | undefined>> = {
  imageModule: withPictures,
  magicModule: withPictures,
  productModule: withPictures,
  textNavModule: (items, lang) => items.map((item) => inOneLanguage(item, 'text', lang)),
  posterModule: (items) => items.filter(({ classify }) => classify?.categoryCode),
  systemModule: (items, lang) => items.filter(({ title }) => title?.[lang]),
};

/**
 * Editors paste codes with spaces around them, and leave rows of their lists empty. A search would find nothing, or all
 * products. Items can also arrive as an object, or as an empty string if there are none.
 */
const withoutBlanks = (key: string, value: unknown) => {
  if (key === 'itemList' && !Array.isArray(value))
    return Object.values(Object(value)).filter((item) => typeof item === 'object');
  if (typeof value === 'string') return value.trim();
  return Array.isArray(value) ? value.filter((entry) => entry !== '') : value;
};

/** A module's key in a list. One that the shop has replaced must not keep the products of the old one. */
export const moduleKeyOf = (module: CustomModuleConfig, index: number) => `${index} ${JSON.stringify(module)}`;

/** Parses the modules in a JSON text from the shop's back end; undefined if it is invalid. */
export function parseModules(text?: string): readonly CustomModuleConfig[] | undefined {
  try {
    const modules: unknown = nullToUndefined(JSON.parse(text ?? '', withoutBlanks));
    return Array.isArray(modules) ? modules.filter((module: CustomModuleConfig) => module.id) : undefined;
  } catch {
    return undefined;
  }
}

/** The items that a module shows in a language. */
export function filterExceptionData({
  lang,
  config,
  id,
}: {
  lang: ModuleLanguage;
  config?: ModuleConfig;
  id: string;
}): readonly ModuleItem[] {
  const items = (config?.itemList ?? []).filter(Boolean);
  return shapes[id]?.(items, lang) ?? items;
}

/** A number that an editor has entered, perhaps as text. Fields that were left out are empty strings. */
export function parseNumber(value?: number | string) {
  const number = Number.parseFloat(String(value));
  return Number.isNaN(number) ? undefined : number;
}

const MARGIN = 10;
function sizeStyle(name: keyof ModuleStyle, value?: number | string): Partial<ModuleStyle> {
  const size = parseNumber(value);
  return size === undefined ? {} : { [name]: size };
}

export const getStyle = ({ height, radius, marginLeftRight }: ModuleConfig = {}): ModuleStyle => ({
  ...sizeStyle('height', height),
  ...sizeStyle('borderRadius', radius),
  marginHorizontal: Number(marginLeftRight) ? MARGIN : 0,
  marginBottom: 15,
});

const CORNERS = [
  'borderRadius',
  'borderTopLeftRadius',
  'borderTopRightRadius',
  'borderBottomLeftRadius',
  'borderBottomRightRadius',
] as const;

/** The rounded corners of a style, for the image that fills the module. */
export const getExtend = (
  style: Partial<ModuleStyle> = {},
  keys: readonly (keyof ModuleStyle)[] = CORNERS,
): Partial<ModuleStyle> => Object.fromEntries(keys.flatMap((key) => (style[key] ? [[key, style[key]]] : [])));
