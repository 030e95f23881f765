import { EnvConfig } from '@/config/EnvConfig';
import AppStore from '@/store/AppStore';
import settings from '../../../settings.json';
import { toUrl, webHostOf } from './url';

// These functions recognise pages of the web shop by their URL. They accept any text, and never match URLs of other
// sites, whatever these contain.

const configuredHosts = Object.values(settings.hosts).flatMap((hosts: Readonly<Record<string, string>>) =>
  Object.values(hosts),
);
const buConfig = () => AppStore.getState().base.buConfig;

/** Whether the URL belongs to one of the shop's own servers. */
export function isLmtDomain(url: string) {
  const site = webHostOf(url);
  // The configuration can change the web shop's URL while the app runs.
  const own = [EnvConfig.WEBSITE_K7_URL, EnvConfig.HYBRIS_URL, ...configuredHosts];
  return site !== undefined && own.some((address) => webHostOf(address) === site);
}
/** Whether the URL belongs to the host that the configuration names for the web shop. */
export function isLmtHost(url: string) {
  const site = webHostOf(url);
  return site !== undefined && webHostOf(String(buConfig()?.ESTORE?.ESTORE_URL_DOMAIN)) === site;
}
/** Whether the URL belongs to the loyalty programme, which has its own website. */
export function isLoyaltySite(url: string) {
  const host = buConfig()?.CF?.WEBSITE_HOST;
  return Boolean(host) && toUrl(url)?.hostname === host;
}

/** Only the path, because campaigns add query parameters to any URL. */
const shopPath = (url: string) => (isLmtDomain(url) || isLmtHost(url) ? toUrl(url)?.pathname : undefined);

const pathMatcher = (pattern: RegExp) => (url: string) => pattern.test(shopPath(url) ?? '');
/** Returns the code in the path. */
const codeReader = (pattern: RegExp) => (url: string) => {
  const path = shopPath(url);
  return path === undefined ? false : pattern.exec(path)?.[1];
};

export const isHomePage = pathMatcher(/^\/(en|zh-hk)?\/?$/);
/** A single word after the language, such as the name of a home page tab. */
export const isHomePageWithParam = codeReader(/^\/(?:en|zh-hk)\/(\w+)\/?$/);
export const isHomePageCategory = codeReader(/(foodBeverages|babyMum|personalCareHealth|houseWare|petCare)/);

export const isPDP = codeReader(/\/p\/(?:BP_)?(\d+)/);
export const isPLP = codeReader(/\/(?:c|lc|wmc|wmlc|rank)\/([\w-]+)/);
export const isBrand = codeReader(/\/(?:b|wmb)\/([\w-]+)/);
export const isPOP = codeReader(/\/order(?:Query)?(?:\/|(?=\d))([\w-]+)/);
export const isShareList = codeReader(/\/getShareList\/?([^/]+)/);
export const isShareWishList = codeReader(/\/getWishList\/?([^/]+)/);
export const isEstampCampaign = codeReader(/estampCampaign.*\/([^/]+)$/);
export const isProm = codeReader(/\/promo\/(featured)/);

/** Stores of brands and suppliers. Returns the part of the path with the store and category. */
export const isFlagshipListing = codeReader(/(\/f\/[a-z\d]+(?:\/[a-z\d]+)?)/i);
export const isFlagshipListing2 = codeReader(/(\/lfc\/[a-z\d]+(?:\/[a-z\d]+)?)/i);
export const isFlagshipLanding = codeReader(/(\/lf\/[a-z\d]+(?:\/[a-z\d]+)?)/i);
export const isSellerCenterLanding = codeReader(/(\/lsc\/.*)/);
export const isFlagshipStoreAvenue = pathMatcher(/flagshipstore\/avenue/);

/** Promotions of one brand, or of several. */
export const isBrandPromotion = pathMatcher(/\/[sm]p\//);

export const isStoreFinder = pathMatcher(/store-finder/);
export const isAddCustomerReview = pathMatcher(/addCustomerReview/);
export const isFlashSale = pathMatcher(/flash-sales/);
export const isExpressDelivery = pathMatcher(/homedeliveryexpress/);
export const isEcouponsEvouchers = pathMatcher(/ecouponsEvouchers/);
export const isShoppingCart = pathMatcher(/shoppingCart/);
export const isMyList = pathMatcher(/shoppingList/);
export const isRegister = pathMatcher(/register(\/.*)?$/);
export const isGrabCoupon = pathMatcher(/grab-coupon/);

/** The cashback partner adds its name to the query parameters of its links. */
export const isShopback = (url: string) => isLmtDomain(url) && url.includes('shopback');

/** The promotion that a search keyword links to; empty if the page shows all of them. */
export function isPromoWebSite(url: string, contentType?: string) {
  const path = shopPath(url);
  if (contentType !== 'HOTSEARCHURL' || !path?.includes('/promo/')) return undefined;
  return path.split('/promo/').at(-1)?.split('/')[0];
}

/** The two pages where members enrol for a bank offer. */
export function isVOP(url: string) {
  const withoutWebViewFlag = (address: string) => address.replace('?appwebview=true', '');
  const { VOP_ENROL_PROMO_PAGE_EN, VOP_ENROL_PROMO_PAGE_ZH_HK } = buConfig()?.VOP ?? {};
  return [VOP_ENROL_PROMO_PAGE_EN, VOP_ENROL_PROMO_PAGE_ZH_HK].some(
    (page) => typeof page === 'string' && page !== '' && withoutWebViewFlag(page) === withoutWebViewFlag(url),
  );
}
