import type { ModuleLinkParams } from '@/navigation/links/DeepLinkRouter';
import type { CmsComponent } from '@/services/product/pageRecords';

// Home page content from the shop's staff and from advertisers. Any field may be missing.

export type ModuleLanguage = 'en' | 'zt';
/** One value for each language. */
export interface Localized<Value = string> {
  en?: Value;
  zt?: Value;
  /** Older texts and images only. */
  zh?: Value;
}

/** A link in each language. It is part of the store's state, so copy it before changing it. */
export type LocalizedLink = Localized<ModuleLinkParams>;

/** An image, text or tab of a module. Its fields depend on the kind of module. */
export interface ModuleItem {
  id?: string;
  uid?: string;
  uri?: Localized;
  /** Used instead of `uri` if both languages share an image. */
  url?: string;
  icon?: Localized;
  text?: Localized;
  title?: Localized;
  altText?: Localized;
  targetConfigV2?: LocalizedLink;
  /** The older format of the link, shared by both languages. */
  targetConfig?: ModuleLinkParams;
  startDate?: string;
  endDate?: string;
  /** The time of the last change. */
  modifiedTime?: string | number;

  // Products
  productCodes?: readonly string[];
  categoryCodes?: readonly string[];
  /** Comma-separated numbers of the express stores that offer it. */
  storeIds?: string;
  /** Shows a best-seller list, with ranks. */
  ranking?: boolean;
  queryString?: string;
  solrQuery?: string;
  productsInCarouselLimit?: number;
  categoryLevel?: number | string;
  apiCategoryName?: string;

  /** Category tiles: the image and the name have separate links. */
  goods?: ModuleLinkParams;
  classify?: ModuleLinkParams & { categoryCode?: string; categoryName?: Localized };
  /** The tile's background, from 0 to 5. */
  theme?: number;

  /** ID of the quick link's group in the sheet with all links. */
  quickLinkGroup?: string;
  subBrand?: readonly { uri?: Localized }[];
}

/** A module's settings. Its fields depend on the kind of module. */
export interface ModuleConfig {
  itemList?: readonly ModuleItem[];
  mode?: string;
  name?: string;
  CarouselMode?: string;
  /** Seconds between slides. */
  interval?: number;
  height?: number | string;
  radius?: number | string;
  marginLeftRight?: number | string;
  itemSpace?: number | string;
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
  /** Component IDs. */
  queryString?: readonly string[];
  isExclusive?: boolean;
  limitNum?: number | string;
  /** ID of the module's component on the tab's own page. */
  selectedUid?: string;
  syncMediaPlatform?: boolean;
}

export interface CustomModuleConfig {
  /** The kind of module, such as "heroBannerModule". */
  id: string;
  /** The kind of module, as used in analytics. */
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
  /** The tab's modules: a JSON list of `CustomModuleConfig`. */
  configJson?: string;
  templetName?: string;
  /** The name in both languages, as JSON. */
  templetNameV2?: string | Localized;
  text?: Localized;
  /** The tab's page on the commerce platform. */
  pageLabelOrId?: string;
  categoryCode?: string;
  /** The image URL for each language, as JSON. */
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

/** A link shown among the home page's tabs. */
export interface QuickLinkItem extends Omit<HomeTabConfig, 'configJson'> {
  uid?: string;
  modifiedTime?: string | number;
  targetConfigV2?: LocalizedLink;
}

export interface QuickLinkGroupType {
  id?: string;
  /** Sort order; groups without one are last. */
  sequence?: number;
  /** The title for each language: "en" or "zh_HK". */
  details?: readonly { languageKey?: string; value?: string }[];
}

export interface HomePageContent {
  success?: boolean;
  data?: {
    homepage?: readonly HomeTabConfig[];
    quickLink?: { configJson?: string };
    promotionButton?: { configJson?: string };
    quickLinkGroupTypeList?: readonly QuickLinkGroupType[];
  };
}

/** A text of the shop, identified by its key: terms, guides, licences. */
export interface StaticContentEntry {
  category?: string;
  key?: string;
  /** The title, used for links to the text. */
  title?: string;
  value?: string;
  image?: string;
}

/** A bundle of products at one price, for the home page. */
export interface BundleComponent extends CmsComponent {
  bundleCode?: string;
  media?: { url?: string };
  description?: string;
  /** Formatted, such as "HK$99.00". */
  discountPrice?: string;
  originalPrice?: string;
}
export interface BundleList {
  bundleDatalist?: readonly { productCode?: string; qty?: number }[];
}

// The shop's own advertisements

export interface AppAdvertisement {
  /** The slot, such as "FULL_SCREEN_AD". */
  type: string;
  title?: string;
  image?: string;
  /** The link that a tap opens. */
  ladingTarget?: string;
  startDate?: string;
  endDate?: string;
  /** Minutes until the same advertisement can be shown again, unless one of the two dates has changed. */
  hideSplashAdTime?: number;
  lastUpdatedBanner?: string;
  lastUpdatedHideSplashAdTime?: string;
}

/** A campaign shown in a popup on the home page. */
export interface InsiderPopupBanner extends CmsComponent {
  name?: string;
  /** The lowest number is shown first. */
  displayPriority?: number;
  creationTimeFromExternalSystem?: string;
  /** The platform can send it as text. */
  shouldDisplayMediaOnApp?: boolean | 'true' | 'false';
  mediaForApp?: { url?: string; code?: string };
  media?: { url?: string; code?: string };
  startDate?: string;
  endDate?: string;
  /** Minimum time (ms) since the last campaign before this one may be shown. */
  eligibleDuration?: string | number;
  targetPromotion?: string;
  appLink?: string;
}
