import type { CustomModuleConfig, HomeTabConfig, LinkParams, QuickLinkItem } from '@/services/home/records';

/** One of the home page's tabs, or a link that stands among them; a link has no modules. */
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
  params: LinkParams;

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
