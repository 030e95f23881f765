import { NavigationService } from '../NavigationService';
import type { RouteName, RouteParams } from '../params';
import { openAdditionalOrder } from './additionalOrder';
import { isEnrolmentPage } from './enrolment';
import { parseLinkFields } from './fields';
import { openBrowser } from './openBrowser';
import { openCart, openScreen } from './openScreen';
import { switchToPickUpStore } from './pickUpStore';
import { urlParamOf, embeddedUrl, parseUrl } from './readLink';

type Fields = Readonly<Record<string, unknown>>;

interface Target {
  /** The second and third part of the path. */
  code: string;
  detail?: string;
  query?: string;
  /** The whole link, for targets that contain a URL. */
  link: string;
  fields: Fields;
}

const opensScreen =
  <Name extends RouteName>(...route: [name: Name, params?: RouteParams[Name]]) =>
  () =>
    openScreen(...route);

/** For screens that also receive the other fields of a link. */
const openWithFields = <Name extends RouteName>(name: Name, fields: Fields, own: RouteParams[Name]) =>
  openScreen(name, { ...fields, ...own });

const toListing = ({ code, fields }: Target) => openWithFields('ProductListing', fields, { categoryCode: code });
const isExpress = ({ isExpressDelivery }: Fields) => isExpressDelivery === true;

function toWebPage(value?: string, params?: Fields) {
  if (value) openScreen('WebviewToCart', { value, params });
}

/** With these parameters, the web shop renders its pages for the app. */
function toShopPage({ link, fields }: Target) {
  const address = urlParamOf(link);
  toWebPage(address && `${address}${address.includes('?') ? '&' : '?'}appwebview=true&uiel=Mobile`, fields);
}

/** The target of each kind of link. App links, advertisements, push messages and content share these names. */
const targets = new Map<string, (target: Target) => void>(
  Object.entries({
    HBA: () => NavigationService.popTo('Tab', { isFromDeepLink: true, screen: 'Explore', code: '/' }),
    PLPC: toListing,
    PLOPC: toListing,
    BRD: ({ code, fields }) =>
      openWithFields('PromotionBrand', fields, { brandCode: code, isExpressDelivery: isExpress(fields) }),
    PDP: ({ code, fields }) =>
      openWithFields('ProductDetail', fields, { itemCode: code, isExpressDelivery: isExpress(fields) }),
    SEARCH: opensScreen('Search'),
    BAG: openCart,

    BUYITAGAIN: opensScreen('BuyItAgain'),
    ScanAndGoIndex: opensScreen('ScanAndGoIndex'),
    INBOXLIST: opensScreen('NewsIndex'),
    InboxMessage: ({ code }) => openScreen('InboxDetail', { value: true, id: code }),
    ORDERLIST: opensScreen('OrderHistoryIndex'),
    ESHOPANDPHYSICALORDERLIST: opensScreen('OrderHistoryIndex'),
    PHYSICALORDERLIST: opensScreen('PhysicalOrderHistoryList'),
    ORDERDTL: ({ code }) => openScreen('OrderDetail', { orderNo: code }),
    ADDT_ORDER_PLP: ({ code }) => openAdditionalOrder(code),

    STOREL: opensScreen('StoreLocator'),
    OPEN_CCE: ({ code }) => switchToPickUpStore(code),
    OPEN_CCE_N_PLOPC: ({ code, query }) => switchToPickUpStore(code, query),

    PMLAND: opensScreen('PromotionIndex'),
    FLASHSALE: opensScreen('FlashSale'),
    EstampCampaign: ({ code }) => openScreen('EStampDetail', { estampType: code }),
    GRABCOUPON: ({ code }) => openScreen('GrabCoupon', code ? { openDetails: code } : undefined),
    'grab-coupon': opensScreen('GrabCoupon'),
    shareList: ({ code, detail = code }) => openScreen('CartShare', { id: detail, shareType: 'shareCart' }),
    ENROLPROMO({ link }) {
      const value = embeddedUrl(link);
      if (value && isEnrolmentPage(value)) openScreen('VOPPromotionDetail', { value });
    },

    INAPPURL: toShopPage,
    INAPPURLWITHMULTILANG: ({ link }) => toWebPage(embeddedUrl(link)),
    undefine: opensScreen('WebviewToCart'),
    // Only web URLs are opened; telephone numbers, files and the like are rejected.
    EXURL: ({ link }) => openBrowser(urlParamOf(link)),
    EXURLWITHMULTILANG: ({ link }) => openBrowser(embeddedUrl(link)),
  } satisfies Record<string, (target: Target) => void>),
);

/** These control the navigation itself, which neither links nor content may do. */
const RESERVED = ['isLogin', '$$REMOVE_PAGE'];

export const isLinkTarget = (routeName: string) => targets.has(routeName.split('/')[0] ?? '');

/** Follows a link without its scheme: a kind, a code and a query. Returns false if the kind is unknown. */
export function openLinkTarget(link: string, givenParams?: Fields) {
  const { routeName, query, params } = parseUrl(link);
  const [type = '', code = '', detail] = routeName.split('/');
  const openTarget = targets.get(type);
  const fields = Object.fromEntries(
    Object.entries(givenParams ?? parseLinkFields(params)).filter(([name]) => !RESERVED.includes(name)),
  );
  openTarget?.({ code, detail, query, link, fields });
  return Boolean(openTarget);
}
