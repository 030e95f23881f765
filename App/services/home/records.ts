import type { ModuleLinkParams } from '@/navigation/links/DeepLinkRouter';
import type { CmsComponent } from '@/services/product/pageRecords';

// What the shop's staff put together for the home page, and what advertisers add. Any field may be missing.

export type ModuleLanguage = 'en' | 'zt';
/** One value for each language. */
export interface Localized<Value = string> {
  en?: Value;
  zt?: Value;
  /** Of older texts and pictures. */
  zh?: Value;
}

/** A link in each language. It belongs to the store: copy one before you add to it. */
export type LocalizedLink = Localized<ModuleLinkParams>;

/** A picture, a text or a tab of a module. Which fields it has depends on the kind of module. */
export interface ModuleItem {
  id?: string;
  uid?: string;
  uri?: Localized;
  /** In place of `uri` where one picture serves both languages. */
  url?: string;
  icon?: Localized;
  text?: Localized;
  title?: Localized;
  altText?: Localized;
  targetConfigV2?: LocalizedLink;
  /** The older form of the link, the same in both languages. */
  targetConfig?: ModuleLinkParams;
  startDate?: string;
  endDate?: string;
  /** When it was last changed. */
  modifiedTime?: string | number;

  // Products
  productCodes?: readonly string[];
  categoryCodes?: readonly string[];
  /** The express stores that it is for, with commas between them. */
  storeIds?: string;
  /** In the order of a best-seller list, with ranks. */
  ranking?: boolean;
  queryString?: string;
  solrQuery?: string;
  productsInCarouselLimit?: number;
  categoryLevel?: number | string;
  apiCategoryName?: string;

  /** A category's tile: its picture and its name have links of their own. */
  goods?: ModuleLinkParams;
  classify?: ModuleLinkParams & { categoryCode?: string; categoryName?: Localized };
  /** The tile's background, from 0 to 5. */
  theme?: number;

  /** The section in which a quick link stands when all are shown. */
  quickLinkGroup?: string;
  subBrand?: readonly { uri?: Localized }[];
}

/** Settings of a module. Which fields it has depends on its kind. */
export interface ModuleConfig {
  itemList?: readonly ModuleItem[];
  mode?: string;
  name?: string;
  CarouselMode?: string;
  /** Seconds between two turns. */
  interval?: number;
  height?: number | string;
  radius?: number | string;
  marginLeftRight?: number | string;
  itemSpace?: number;
  textColor?: string;
  backgroundColor?: string;

  title?: Localized;
  text?: Localized;
  altText?: Localized;
  uri?: Localized;
  icon?: Localized;
  targetConfigV2?: LocalizedLink;
  startDate?: string;
  endDate?: string;
  banner?: { title?: Localized };

  productCodes?: readonly string[];
  categoryCodes?: readonly string[];
  categoryCode?: string;
  subCategories?: readonly { title?: Localized; categoryCode?: string; subCategoryCodes?: readonly string[] }[];
  /** Ids of components. */
  queryString?: readonly string[];
  isExclusive?: boolean;
  limitNum?: number;
  /** The component of the tab's own page that belongs to the module. */
  selectedUid?: string;
  syncMediaPlatform?: boolean;
}

export interface CustomModuleConfig {
  /** The kind of module, such as "heroBannerModule". */
  id: string;
  /** The kind as reports name it. */
  fnkComponentId?: string;
  name?: string;
  startDate?: string;
  endDate?: string;
  config?: ModuleConfig;
}

export interface HomeTabConfig {
  id?: string | number;
  /** "categoryHome" for the home page. */
  configKey?: string;
  /** The tab's modules: JSON of a list of `CustomModuleConfig`. */
  configJson?: string;
  templetName?: string;
  /** The name in both languages, as JSON. */
  templetNameV2?: string | Localized;
  text?: Localized;
  /** The page of the commerce platform that belongs to the tab. */
  pageLabelOrId?: string;
  categoryCode?: string;
  /** The picture's address for each language, as JSON. */
  tabIcon?: string;
  uri?: Localized;
  tabBgColor?: string;
  tabTextColor?: string;
  selectedTabTextColor?: string;
  selectedTabBgColor?: string;
  iconBgColor?: string;
  selectedColor?: string;
  simpleSelectedColor?: string;
}

/** A link that is among the home page's tabs. */
export interface QuickLinkItem extends Omit<HomeTabConfig, 'configJson'> {
  uid?: string;
  modifiedTime?: string | number;
  targetConfigV2?: LocalizedLink;
}

export interface QuickLinkGroupType {
  id?: string;
  /** Its place; those without one are last. */
  sequence?: number;
  /** The title for each language: "en" or "zh_HK". */
  details?: readonly { languageKey?: string; value?: string }[];
}

export interface DecoratedPage {
  success?: boolean;
  data?: {
    homepage?: readonly HomeTabConfig[];
    quickLink?: { configJson?: string };
    promotionButton?: { configJson?: string };
    quickLinkGroupTypeList?: readonly QuickLinkGroupType[];
  };
}

/** A text of the shop, found by its key: terms, guides, licences. */
export interface StaticContentEntry {
  category?: string;
  key?: string;
  /** The text's title, for links to it within a sentence. */
  title?: string;
  value?: string;
  image?: string;
}

/** A set of products for one price, as the home page shows it. */
export interface BundleComponent extends CmsComponent {
  bundleCode?: string;
  media?: { url?: string };
  description?: string;
  /** Written out, as "HK$99.00". */
  discountPrice?: string;
  originalPrice?: string;
}
export interface BundleList {
  bundleDatalist?: readonly { productCode?: string; qty?: number }[];
}

// Advertisements of the shop itself

export interface AppAdvertisement {
  /** Its place, such as "FULL_SCREEN_AD". */
  type: string;
  title?: string;
  image?: string;
  /** What a tap opens. */
  ladingTarget?: string;
  startDate?: string;
  endDate?: string;
  /** Minutes until the same advertisement may greet the shopper again, unless one of the two dates has changed. */
  hideSplashAdTime?: number;
  lastUpdatedBanner?: string;
  lastUpdatedHideSplashAdTime?: string;
}

/** A campaign that pops up over the home page. */
export interface InsiderPopupBanner extends CmsComponent {
  name?: string;
  /** The lowest comes first. */
  displayPriority?: number;
  creationTimeFromExternalSystem?: string;
  shouldDisplayMediaOnApp?: boolean;
  mediaForApp?: { url?: string; code?: string };
  media?: { url?: string; code?: string };
  startDate?: string;
  endDate?: string;
  /** How long no other campaign pops up after it, in ms. */
  eligibleDuration?: string | number;
  targetPromotion?: string;
  appLink?: string;
}
