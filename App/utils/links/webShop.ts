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

const shows = (pattern: RegExp) => (url: string) => pattern.test(shopPath(url) ?? '');
/** Returns the code in the path. */
const names = (pattern: RegExp) => (url: string) => {
  const path = shopPath(url);
  return path === undefined ? false : pattern.exec(path)?.[1];
};

export const isHomePage = shows(/^\/(en|zh-hk)?\/?$/);
/** A single word after the language, such as the name of a home page tab. */
export const isHomePageWithParam = names(/^\/(?:en|zh-hk)\/(\w+)\/?$/);
export const isHomePageCategory = names(/(foodBeverages|babyMum|personalCareHealth|houseWare|petCare)/);

export const isPDP = names(/\/p\/(?:BP_)?(\d+)/);
export const isPLP = names(/\/(?:c|lc|wmc|wmlc|rank)\/([\w-]+)/);
export const isBrand = names(/\/(?:b|wmb)\/([\w-]+)/);
export const isPOP = names(/\/order(?:Query)?(?:\/|(?=\d))([\w-]+)/);
export const isShareList = names(/\/getShareList\/?([^/]+)/);
export const isShareWishList = names(/\/getWishList\/?([^/]+)/);
export const isEstampCampaign = names(/estampCampaign.*\/([^/]+)$/);
export const isProm = names(/\/promo\/(featured)/);

/** Stores of brands and suppliers. Returns the part of the path with the store and category. */
export const isFlagshipListing = names(/(\/f\/[a-z\d]+(?:\/[a-z\d]+)?)/i);
export const isFlagshipListing2 = names(/(\/lfc\/[a-z\d]+(?:\/[a-z\d]+)?)/i);
export const isFlagshipLanding = names(/(\/lf\/[a-z\d]+(?:\/[a-z\d]+)?)/i);
export const isSellerCenterLanding = names(/(\/lsc\/.*)/);
export const isFlagshipStoreAvenue = shows(/flagshipstore\/avenue/);

/** Promotions of one brand, or of several. */
export const isBrandPromotion = shows(/\/[sm]p\//);

export const isStoreFinder = shows(/store-finder/);
export const isAddCustomerReview = shows(/addCustomerReview/);
export const isFlashSale = shows(/flash-sales/);
export const isExpressDelivery = shows(/homedeliveryexpress/);
export const isEcouponsEvouchers = shows(/ecouponsEvouchers/);
export const isShoppingCart = shows(/shoppingCart/);
export const isMyList = shows(/shoppingList/);
export const isRegister = shows(/register(\/.*)?$/);
export const isGrabCoupon = shows(/grab-coupon/);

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
  const bare = (address: string) => address.replace('?appwebview=true', '');
  const { VOP_ENROL_PROMO_PAGE_EN, VOP_ENROL_PROMO_PAGE_ZH_HK } = buConfig()?.VOP ?? {};
  return [VOP_ENROL_PROMO_PAGE_EN, VOP_ENROL_PROMO_PAGE_ZH_HK].some(
    (page) => typeof page === 'string' && page !== '' && bare(page) === bare(url),
  );
}
