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

const to =
  <Name extends RouteName>(...route: [name: Name, params?: RouteParams[Name]]) =>
  () =>
    openScreen(...route);

/** For screens that also receive the other fields of a link. */
const toWith = <Name extends RouteName>(name: Name, fields: Fields, own: RouteParams[Name]) =>
  openScreen(name, { ...fields, ...own });

const toListing = ({ code, fields }: Target) => toWith('ProductListing', fields, { categoryCode: code });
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
      toWith('PromotionBrand', fields, { brandCode: code, isExpressDelivery: isExpress(fields) }),
    PDP: ({ code, fields }) =>
      toWith('ProductDetail', fields, { itemCode: code, isExpressDelivery: isExpress(fields) }),
    SEARCH: to('Search'),
    BAG: openCart,

    BUYITAGAIN: to('BuyItAgain'),
    ScanAndGoIndex: to('ScanAndGoIndex'),
    INBOXLIST: to('NewsIndex'),
    InboxMessage: ({ code }) => openScreen('InboxDetail', { value: true, id: code }),
    ORDERLIST: to('OrderHistoryIndex'),
    ESHOPANDPHYSICALORDERLIST: to('OrderHistoryIndex'),
    PHYSICALORDERLIST: to('PhysicalOrderHistoryList'),
    ORDERDTL: ({ code }) => openScreen('OrderDetail', { orderNo: code }),
    ADDT_ORDER_PLP: ({ code }) => openAdditionalOrder(code),

    STOREL: to('StoreLocator'),
    OPEN_CCE: ({ code }) => switchToPickUpStore(code),
    OPEN_CCE_N_PLOPC: ({ code, query }) => switchToPickUpStore(code, query),

    PMLAND: to('PromotionIndex'),
    FLASHSALE: to('FlashSale'),
    EstampCampaign: ({ code }) => openScreen('EStampDetail', { estampType: code }),
    GRABCOUPON: ({ code }) => openScreen('GrabCoupon', code ? { openDetails: code } : undefined),
    'grab-coupon': to('GrabCoupon'),
    shareList: ({ code, detail = code }) => openScreen('CartShare', { id: detail, shareType: 'shareCart' }),
    ENROLPROMO({ link }) {
      const value = embeddedUrl(link);
      if (value && isEnrolmentPage(value)) openScreen('VOPPromotionDetail', { value });
    },

    INAPPURL: toShopPage,
    INAPPURLWITHMULTILANG: ({ link }) => toWebPage(embeddedUrl(link)),
    undefine: to('WebviewToCart'),
    // Only web URLs are opened; telephone numbers, files and the like are rejected.
    EXURL: ({ link }) => openBrowser(urlParamOf(link)),
    EXURLWITHMULTILANG: ({ link }) => openBrowser(embeddedUrl(link)),
  } satisfies Record<string, (target: Target) => void>),
);

/** These control the navigation itself, which neither links nor content may do. */
const RESERVED = ['isLogin', '$$REMOVE_PAGE'];

export const isLinkTarget = (routeName: string) => targets.has(routeName.split('/')[0] ?? '');

/** Follows a link without its scheme: a kind, a code and a query. Returns false if the kind is unknown. */
export function openLinkTarget(link: string, given?: Fields) {
  const { routeName, query, params } = parseUrl(link);
  const [type = '', code = '', detail] = routeName.split('/');
  const open = targets.get(type);
  const fields = Object.fromEntries(
    Object.entries(given ?? parseLinkFields(params)).filter(([name]) => !RESERVED.includes(name)),
  );
  open?.({ code, detail, query, link, fields });
  return Boolean(open);
}
