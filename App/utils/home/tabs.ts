import type { LinkTarget } from '@/navigation/links/DeepLinkRouter';
import type { CustomModuleConfig, HomeTabConfig, Localized, QuickLinkItem } from '@/services/home/records';

/** One of the home page's tabs, or a link that is among them; a link has no modules. */
export type HomeTab = Omit<HomeTabConfig & QuickLinkItem, 'configJson'> & {
  configJson: readonly CustomModuleConfig[];
};

/** A tab as the tab view and the tab bar pass it on, in the shopper's language. */
export interface HomeTabRoute {
  /** Its place as a text. */
  key: string;
  index: number;
  title: string;
  titleEn?: string;
  configJson: readonly CustomModuleConfig[];
  /** The page of the commerce platform that belongs to it. */
  pageLabelOrId?: string;
  categoryCode: string;
  isQuickLink: boolean;
  /** What a quick link opens. */
  params: LinkTarget;

  /** The picture's address for each language, as JSON. */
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

/** A text in both languages, which comes as JSON or as it is; nothing when it cannot be read. */
export function readLocalized(value?: string | Localized | null): Localized | undefined {
  try {
    return (isText(value) ? (JSON.parse(value) as Localized | null) : value) ?? undefined;
  } catch {
    return undefined;
  }
}

/** A tab's name in reports, the same in every language. */
export function reportedName({ templetName, templetNameV2 }: HomeTabConfig) {
  const names = readLocalized(templetNameV2);
  const name: unknown = names?.en || names?.zt || templetName;
  return isText(name)
    ? name
        .replaceAll(/\\u0026/gi, '&')
        .replaceAll(/&amp;/gi, '&')
        .trim()
    : '';
}
