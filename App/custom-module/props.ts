import type { VantroParams } from '@/analytics/events/records';
import type { ModuleLinkParams } from '@/navigation/links/DeepLinkRouter';
import type { BuConfig } from '@/services/base/records';
import type { MaterialBannerItem } from '@/services/home/advertising';
import type { ModuleConfig, ModuleItem, ModuleLanguage } from '@/services/home/records';
import type { CmsPage } from '@/services/product/pageRecords';
import type { ModuleStyle } from '@/utils/home/moduleConfig';

/** Props that only the home page passes to its modules. */
interface HomeProps {
  buConfig?: BuConfig;
  /** Products are loaded again when it changes. */
  goodsNeedUpdateKey?: string;
  /** The kind of module, such as "heroBannerModule". */
  id?: string;

  /** The selected tab of the home page. */
  pageIndex?: number;
  /** The English title of the module's own tab, under both names. */
  titleEn?: string;
  categoryNameEn?: string;
  categoryCode?: string;
  pageLabelOrId?: string;
  cmsResponse?: CmsPage;

  isFromHomePage?: boolean;
  isHomeRouteFocused?: boolean;
  /**
   * Whether the home page is open and the module's tab is selected. Only then are products loaded, and banners advance.
   */
  isFocus?: boolean;
  /** Whether this is the module that became visible last. */
  isViewable?: boolean;

  /** The selected tab of the product list at the end of the page, whose tabs are a separate module. */
  activeIndex?: number;
  onTabPress?: (index: number) => void;
}

/** The props of every module. */
export interface CustomModuleProps extends HomeProps {
  /** The same object as long as the configuration and the language stay the same. */
  config: ModuleConfig & {
    style: ModuleStyle;
    itemSpace?: number;
    limitNum?: number;
    /** The kind of module. */
    componentId: string;
    /** In the shopper's language. If a page shows two images side by side, an item is a list of them. */
    itemList: readonly ModuleItem[];
    /** Opens the link of a tapped item. */
    handle: (link?: ModuleLinkParams) => unknown;
  };
  lang: ModuleLanguage;
}

/** Opens the link of a large banner and reports the tap. Used by hero banners and the page with all deals. */
export type OnClickBannerAction = (
  banner: ModuleItem | MaterialBannerItem,
  /** The props of the hero banner that was tapped, or that led to the page. */
  props: Pick<CustomModuleProps, 'lang'> & Partial<Omit<CustomModuleProps, 'lang'>>,
  /** Starts at 0. */
  position: number,
  source: 'HomePage' | 'promotionPage',
  /** For advertisements: the slot that the click is counted for. */
  slot?: VantroParams,
  /** Reports the tap instead of the usual event. */
  logSelection?: () => void,
) => unknown;
