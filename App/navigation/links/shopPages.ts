import AppStore from '@/store/AppStore';
import { EventEmitter } from '@/utils/EventEmitter';
import {
  getFlagshipStoreCategoryCodeFromDeepLink,
  getFlagshipStoreCodeFromDeepLink,
  getSellerCenterCategoryCodeFromDeepLink,
  getSellerCenterStoreCodeFromDeepLink,
} from '@/utils/flagship/storeLinks';
import { toUrl } from '@/utils/links/url';
import * as shop from '@/utils/links/webShop';
import { NavigationService } from '../NavigationService';
import type { RouteName, RouteParams } from '../params';
import type { LinkTarget } from './DeepLinkRouter';
import { checkShouldBypassTutorial } from './expressMode';
import { openCart, openScreen } from './openScreen';

interface Page {
  /** The part of the URL that the test has matched. */
  match: string;
  url: string;
  link: LinkTarget;
}
type Test = (url: string, contentType?: string) => string | boolean | undefined;

const opensScreen =
  <Name extends RouteName>(name: Name, params?: (page: Page) => RouteParams[Name]) =>
  (page: Page) =>
    openScreen(name, params?.(page));

const queryOf = (url: string) => toUrl(url)?.searchParams;

const ALL_PRODUCTS = '1';
/** A listing's URL can contain a search, or a coupon whose products are shown. */
function searchIn(url: string, categoryCode: string) {
  const query = queryOf(url);
  const coupon = query?.get('redeemDigitalCoupon');
  const category = categoryCode === ALL_PRODUCTS ? '' : `:allCategories:${categoryCode}`;
  const search = query?.get('q') ?? (coupon && `:bestSeller${category}:redeemDigitalCoupon:${coupon}`);
  return search && { originalPathValue: `q=${encodeURIComponent(search)}` };
}

/** A URL may end in a slash, which adds no further part. */
const partsOf = (path: string) => path.replace(/\/+$/, '').split('/');

const PRODUCTS_TAB = 1;
const ABOUT_TAB = 2;
function merchantStore({ match, link: { routeFrom } }: Page) {
  const path = partsOf(match);
  const categoryCode = getFlagshipStoreCategoryCodeFromDeepLink(path);
  const tab = path.includes('about') ? ABOUT_TAB : categoryCode && PRODUCTS_TAB;
  return {
    path: 'lf',
    storeCode: getFlagshipStoreCodeFromDeepLink(path),
    categoryCode,
    index: tab || undefined,
    routeFrom,
  };
}
function sellerCenterStore({ match, link: { routeFrom } }: Page) {
  const path = partsOf(match);
  const categoryCode = getSellerCenterCategoryCodeFromDeepLink(path);
  return { path: 'lsc', storeCode: getSellerCenterStoreCodeFromDeepLink(path), categoryCode, routeFrom };
}

function tabOfHomePage(url: string) {
  const word = shop.isHomePageWithParam(url);
  const { homeConfig } = AppStore.getState().customModuleStore;
  return homeConfig.some(({ pageLabelOrId }) => pageLabelOrId === word) && word;
}
/** If the home page is already open, it is notified; otherwise, it reads the parameter when it opens. */
function openHomeTab({ match: code }: Page) {
  if (EventEmitter.hasListener('HomePageGoToTabByCode')) {
    NavigationService.popToHomeTab();
    EventEmitter.emit('HomePageGoToTabByCode', code);
  } else NavigationService.popTo('Tab', { screen: 'Explore', params: { code } });
}

/** The pages of the web shop that the app has screens for. The first matching test applies. */
const pages: readonly (readonly [test: Test, open: (page: Page) => void])[] = [
  [shop.isHomePage, () => NavigationService.popToHomeTab()],
  [shop.isVOP, opensScreen('VOPPromotionDetail', ({ url }) => ({ value: url }))],

  [shop.isPDP, opensScreen('ProductDetail', ({ match }) => ({ itemCode: match }))],
  [
    shop.isPLP,
    opensScreen('ProductListing', ({ match, url }) => ({
      categoryCode: match,
      ...(url.includes('/rank/') && { ranking: true }),
      ...searchIn(url, match),
    })),
  ],
  [shop.isBrand, opensScreen('PromotionBrand', ({ match }) => ({ brandCode: match }))],

  [
    shop.isFlagshipStoreAvenue,
    opensScreen('FlagshipStoreAvenueScreen', ({ link: { routeFrom } }) => (routeFrom ? { routeFrom } : undefined)),
  ],
  [shop.isSellerCenterLanding, opensScreen('FlagshipStoreScreen', sellerCenterStore)],
  [shop.isFlagshipLanding, opensScreen('FlagshipStoreScreen', merchantStore)],
  [shop.isFlagshipListing, opensScreen('FlagshipStoreScreen', merchantStore)],
  [shop.isFlagshipListing2, opensScreen('FlagshipStoreScreen', merchantStore)],

  [shop.isBrandPromotion, opensScreen('SingleMultiBrandPromotionHelper', ({ url }) => ({ url }))],
  [shop.isProm, opensScreen('PromotionIndex')],
  [shop.isFlashSale, opensScreen('FlashSale')],
  [shop.isGrabCoupon, opensScreen('GrabCoupon')],
  [shop.isEstampCampaign, opensScreen('EStampDetail', ({ match }) => ({ estampType: match }))],
  [
    shop.isPromoWebSite,
    ({ match }) =>
      match
        ? openScreen('ProductListing', { categoryCode: match, filterType: 'promoType' })
        : openScreen('PromotionIndex'),
  ],

  [shop.isShareWishList, opensScreen('CartShare', ({ match }) => ({ id: match, value: match, shareType: 'wishlist' }))],
  [shop.isShareList, opensScreen('CartShare', ({ match }) => ({ id: match, shareType: 'shareCart' }))],
  [shop.isShoppingCart, openCart],
  [shop.isMyList, opensScreen('WishList')],
  [shop.isPOP, opensScreen('OrderDetail', ({ match }) => ({ orderNo: match }))],
  [shop.isEcouponsEvouchers, opensScreen('CouponList')],
  [shop.isAddCustomerReview, opensScreen('ProductRating')],

  // The link in the e-mail that asks members to renew an old card.
  [
    (url) => shop.isRegister(url) && (queryOf(url)?.get('upgradeToken') ?? undefined),
    opensScreen('CF1_FORCE_UPGRADE', ({ match }) => ({ upgradeToken: match })),
  ],
  [shop.isRegister, opensScreen('SignUp')],
  [shop.isStoreFinder, opensScreen('StoreLocator')],
  [shop.isExpressDelivery, () => void checkShouldBypassTutorial()],

  [shop.isHomePageCategory, openHomeTab],
  [tabOfHomePage, openHomeTab],
];

const pageAt = (url: string, contentType?: string) => {
  for (const [test, open] of pages) {
    const found = test(url, contentType);
    if (found !== false && found !== undefined) return { open, match: found === true ? '' : found };
  }
};

/** Whether the app has a screen for this URL. */
export const hasScreenForUrl = (url: string) => pageAt(url) !== undefined;

/** Opens the screen for a URL of the web shop, if there is one. */
export function openShopPage(url: string, link: LinkTarget = {}) {
  const page = pageAt(url, link.contentType);
  page?.open({ match: page.match, url, link });
  return Boolean(page);
}
