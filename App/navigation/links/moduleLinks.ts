import { EnvConfig } from '@/config/EnvConfig';
import { inLanguage } from '@/i18n';
import AppStore from '@/store/AppStore';
import CartActions from '@/store/cart/slice';
import { toUrl, withScheme } from '@/utils/links/url';
import { isLmtDomain, isShopback } from '@/utils/links/webShop';
import { handleDeeplinkJump, type LinkRouter, type LinkTarget, type ModuleLinkParams } from './DeepLinkRouter';
import { checkShouldBypassTutorial } from './expressMode';
import { openBrowser } from './openBrowser';
import { openScreen } from './openScreen';
import { askToSwitchStore } from './pickUpStore';
import { embeddedUrl, isAppLink } from './readLink';
import { openShopPage } from './shopPages';
import { openLinkTarget } from './targets';

interface Link extends ModuleLinkParams {
  params: LinkTarget;
  value: string;
}

/** A path, such as "/en/c/1001". Editors sometimes omit the first slash. */
const PATH = /^[\w-]*\//;
/** In content, URLs of the web shop consist of the path only. Those of search keywords may belong to another site. */
function pageOf({ value, params }: Link) {
  const { ESTORE } = AppStore.getState().base.buConfig ?? {};
  const site = (params.contentType === 'HOTSEARCHURL' && ESTORE?.ESTORE_URL_DOMAIN) || EnvConfig.WEBSITE_K7_URL;
  return embeddedUrl(PATH.test(value) ? `${String(site).replace(/\/$/, '')}/${value.replace(/^\//, '')}` : value);
}

function titleOf({ title: ownTitle, params }: Link, page: string) {
  // Without a title, the header shows the host of other sites, so that they can't pass for the shop.
  const title = ownTitle || (isLmtDomain(page) && params.title);
  if (!title) return undefined;
  if (typeof title === 'string') return { zh: title };
  return { zh: inLanguage({ en: title.en, zt: title.zt }) ?? title.zh };
}

function openWebPage(link: Link) {
  const value = pageOf(link);
  const { isHideCart, isPdf, isExpressDelivery, params } = link.params;
  if (value)
    openScreen('WebviewToCart', {
      value,
      title: titleOf(link, value),
      isHideCart,
      isPdf,
      isExpressDelivery,
      params,
    });
}

/** Remembers the cashback partner that referred the shopper, to notify it of their next order. */
function rememberPartner(page: string) {
  const reference = isShopback(page) && toUrl(page)?.searchParams.get('shopbackid');
  if (reference) AppStore.dispatch(CartActions.setShopbackid(reference));
}

/**
 * Opens the app's own screen for a URL, or else the web page. Returns true only if a web view has to load the URL
 * itself.
 */
function openAddress(link: Link) {
  const page = pageOf(link);
  if (page) rememberPartner(page);
  if (isAppLink(link.value)) handleDeeplinkJump(link.value);
  else if (!page || !openShopPage(page, link.params)) {
    if (link.params.inWebView) return true;
    openWebPage(link);
  }
  return false;
}

function openPageOrUpgrade(link: Link) {
  const upgradeToken = link.params.params?.upgradeToken;
  if (!link.value && typeof upgradeToken === 'string') openScreen('CF1_FORCE_UPGRADE', { upgradeToken });
  else openWebPage(link);
}

const toOrder = ({ value: orderNo, params: { isExpressDelivery, comeFrom } }: Link) =>
  openScreen('OrderDetail', { orderNo, isExpressDelivery, comeFrom });
const toExpressProducts = ({ value, params: { contentType }, comeFrom }: Link) =>
  openScreen('ExpressPromotionBrand', { contentType, value, comeFrom });

/** Content types that only link records have, or that have a different meaning in app links. */
const records = new Map<string, (link: Link) => unknown>(
  Object.entries({
    URL: openAddress,
    HQUERY: openAddress,
    HOTSEARCHURL: openAddress,
    INAPPURL: openPageOrUpgrade,
    INAPPURLWITHMULTILANG: openWebPage,
    EXURL: ({ value }) => openBrowser(value),
    HOMEEXPRESS: checkShouldBypassTutorial,
    HDEPLPP: toExpressProducts,
    HDEPLPAC: toExpressProducts,
    ORDERDTL: toOrder,
    EXPRESSORDERDETAIL: toOrder,
    ORDER_ONLINESURVEY: ({ value }) => openScreen('OrderHistoryIndex', { navigateToDetail: true, boOrderCode: value }),
    REGISTER: () => openScreen('SignUp'),
    PromotionDetail: ({ params: { promotionType, promotionName } }) =>
      openScreen('PromotionDetail', { promotionType, promotionName }),
  } satisfies Record<string, (link: Link) => unknown>),
);

/**
 * The fields of a record that its screen needs in addition to the code, mainly those about the list that contained it.
 */
function fieldsOf({ params, ranking, title, comeFrom }: Link) {
  const { contentType, value, inWebView, lang, generalItemListDataForSearch, ...rest } = params;
  const itemListData = params.itemListData ?? generalItemListDataForSearch;
  return { comeFrom, ranking, title, ...rest, itemListData };
}

const LISTINGS = ['PLPC', 'PLOPC'];

function openLink(type: string, link: Link) {
  const { value } = link;
  const openRecord = records.get(type);
  if (openRecord) return openRecord(link);
  if (type.includes('VOUCHER')) openScreen('CouponList', { contentType: type });
  else if (!LISTINGS.includes(type) || !askToSwitchStore(link, value))
    openLinkTarget(`${type}/${value}`, fieldsOf(link));
}

export const handleModuleLink: LinkRouter['handleModuleLink'] = (link) => {
  const params = link?.params ?? {};
  const type = params.contentType ?? link?.path;
  // Editors sometimes paste codes and URLs with spaces around them.
  const text = withScheme(String(params.value ?? '').trim());
  // If a content type needs no value, its records repeat the type there.
  const value = text === type ? '' : text;
  const answer = typeof type === 'string' ? openLink(type, { ...link, params, value }) : undefined;
  return typeof answer === 'boolean' ? answer : undefined;
};

export const urlTransform: LinkRouter['urlTransform'] = ({ params }) =>
  void handleModuleLink({ params: { ...params, contentType: 'URL' } });
