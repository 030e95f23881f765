import type { VantroParams } from '@/analytics/events/records';
import type { ModuleLinkParams } from '@/navigation/links/DeepLinkRouter';
import type { BuConfig } from '@/services/base/records';
import type { MaterialBannerItem } from '@/services/home/advertising';
import type { ModuleConfig, ModuleItem, ModuleLanguage } from '@/services/home/records';
import type { CmsPage } from '@/services/product/pageRecords';
import type { ModuleStyle } from '@/utils/home/moduleConfig';

/** What the home page tells its modules. Other pages tell them nothing. */
interface HomeProps {
  buConfig?: BuConfig;
  /** Products are to be loaded again when it changes. */
  goodsNeedUpdateKey?: string;
  /** The kind of module, such as "heroBannerModule". */
  id?: string;

  /** The tab in front. */
  pageIndex?: number;
  /** The English title of the module's own tab, under both names. */
  titleEn?: string;
  categoryNameEn?: string;
  categoryCode?: string;
  pageLabelOrId?: string;
  cmsResponse?: CmsPage;

  isFromHomePage?: boolean;
  isHomeRouteFocused?: boolean;
  /** The home page is open and the module's tab in front: only then are products loaded and pictures turned. */
  isFocus?: boolean;
  /** The module is the one that came into view last. */
  isViewable?: boolean;

  /** The tab of the product list at the end of the page, which has its tabs in a module of their own. */
  activeIndex?: number;
  onTabPress?: (index: number) => void;
}

/** What every module is drawn with. */
export interface CustomModuleProps extends HomeProps {
  /** The same record as long as the configuration and the language stay the same. */
  config: ModuleConfig & {
    style: ModuleStyle;
    /** The kind of module. */
    componentId: string;
    /** In the shopper's language. Where a page shows two pictures side by side, an item is a list of them. */
    itemList: readonly ModuleItem[];
    /** Opens what a tapped item leads to. */
    handle: (link?: ModuleLinkParams) => unknown;
  };
  lang: ModuleLanguage;
}

/** Follows a large banner and reports the tap. Hero banners and the page with all deals share it. */
export type OnClickBannerAction = (
  banner: ModuleItem | MaterialBannerItem,
  /** Of the hero banner that the tap comes from, or that led to the page. */
  props: Pick<CustomModuleProps, 'lang'> & Partial<Omit<CustomModuleProps, 'lang'>>,
  /** From 0. */
  position: number,
  source: 'HomePage' | 'promotionPage',
  /** Of advertisements: the slot that the click is counted for. */
  slot?: VantroParams,
  /** Reports the tap in place of the usual event. */
  logSelection?: () => void,
) => unknown;
