import type { LinkTarget } from '@/navigation/links/DeepLinkRouter';
import type { CustomModuleConfig, HomeTabConfig, Localized, QuickLinkItem } from '@/services/home/records';

/** A tab of the home page, or one of the links after the tabs; a link has no modules. */
export type HomeTab = Omit<HomeTabConfig & QuickLinkItem, 'configJson'> & {
  configJson: readonly CustomModuleConfig[];
};

/** A tab in the shopper's language, as passed to the tab view and the tab bar. */
export interface HomeTabRoute {
  /** Its index as a string. */
  key: string;
  index: number;
  title: string;
  titleEn?: string;
  configJson: readonly CustomModuleConfig[];
  /** Its page on the commerce platform. */
  pageLabelOrId?: string;
  categoryCode: string;
  isQuickLink: boolean;
  /** The target of a quick link. */
  params: LinkTarget;

  /** The image's URL for each language, as JSON. */
  tabIcon: string;
  bgColor?: string;
  tabTextColor: string;
  selectedTabBgColor: string;
  selectedTabTextColor: string;
  iconBgColor: string;
  selectedColor?: string;
  simpleSelectedColor?: string;
}

const isText = (value: unknown): value is string => typeof value === 'string';

/** A text in both languages, given as JSON or as an object; undefined if it is invalid. */
export function readLocalized(value?: string | Localized | null): Localized | undefined {
  try {
    return (isText(value) ? (JSON.parse(value) as Localized | null) : value) ?? undefined;
  } catch {
    return undefined;
  }
}

/** The content system escapes "&" in names, in two ways. */
export const unescapeName = (name: unknown = '') =>
  String(name)
    .replaceAll(/\\u0026/gi, '&')
    .replaceAll(/&amp;/gi, '&')
    .trim();

/** The tab's name for analytics, which is the same in every language. */
export function analyticsNameOf({ templetName, templetNameV2 }: Omit<HomeTabConfig, 'configJson'>) {
  const names = readLocalized(templetNameV2);
  const name: unknown = names?.en || names?.zt || templetName;
  return isText(name) ? unescapeName(name) : '';
}
