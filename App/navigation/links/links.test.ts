import { describe, expect, it, vi } from 'vitest';
import { EnvConfig } from '@/config/EnvConfig';
import NotificationActions from '@/store/notification/slice';
import { EventEmitter } from '@/utils/EventEmitter';
import { navigationAfter, HOME, store } from '../../../tests/links';
import { handleDeeplinkJump, handleModuleLink } from './DeepLinkRouter';
import { parseUrl } from './readLink';

const APP = EnvConfig.DEEP_LINK_SCHEME;
const SHOP = EnvConfig.WEBSITE_K7_URL;

const page = (value: string) => ['WebviewToCart', { value }];

describe('app links', () => {
  it.each<[link: string, ...places: unknown[]]>([
    ['PDP/123456', ['ProductDetail', { itemCode: '123456', isExpressDelivery: false }]],
    ['PDP/123456?x=1', ['ProductDetail', { x: '1', itemCode: '123456', isExpressDelivery: false }]],
    ['PLPC/1001', ['ProductListing', { categoryCode: '1001' }]],
    ['PLOPC/1001?title=Wine', ['ProductListing', { title: 'Wine', categoryCode: '1001' }]],
    ['BRD/larch', ['PromotionBrand', { brandCode: 'larch', isExpressDelivery: false }]],
    ['HBA', ['Tab', { isFromDeepLink: true, screen: 'Explore', code: '/' }]],
    ['SEARCH', 'Search'],
    ['BAG', 'Cart'],
    ['BUYITAGAIN', 'BuyItAgain'],
    ['INBOXLIST', 'NewsIndex'],
    ['InboxMessage/7', ['InboxDetail', { value: true, id: '7' }]],
    ['STOREL', 'StoreLocator'],
    ['ORDERLIST', 'OrderHistoryIndex'],
    ['ESHOPANDPHYSICALORDERLIST', 'OrderHistoryIndex'],
    ['PHYSICALORDERLIST', 'PhysicalOrderHistoryList'],
    ['ORDERDTL/4100237', ['OrderDetail', { orderNo: '4100237' }]],
    ['ORDER_ONLINESURVEY/B1', ['OrderHistoryIndex', { navigateToDetail: true, boOrderCode: 'B1' }]],
    ['shareList/getShareList/S1', ['CartShare', { id: 'S1', shareType: 'shareCart' }]],
    ['FLASHSALE', 'FlashSale'],
    ['PMLAND', 'PromotionIndex'],
    ['EstampCampaign/cups', ['EStampDetail', { estampType: 'cups' }]],
    ['GRABCOUPON', 'GrabCoupon'],
    ['GRABCOUPON/ABC', ['GrabCoupon', { openDetails: 'ABC' }]],
    ['GRABCOUPON/ABC?utm_source=mail', ['GrabCoupon', { openDetails: 'ABC' }]],
    ['grab-coupon', 'GrabCoupon'],
    ['WISHLIST', 'WishList'],
    ['WISHLIST?utm_source=mail', 'WishList'],
    ['REGI', 'SignUp'],
    ['register/linkcard/verify?upgradeToken=t1', ['CF1_FORCE_UPGRADE', { upgradeToken: 't1' }]],
    ['scanstore/12', ['ScanAndGoScan', { scanResult: '12' }]],
    ['NOSUCHKIND/1'],
    ['constructor/1'],

    // Web pages with their own queries, opened in the app or outside it.
    ['INAPPURL?url=https://a.example/x?b=1&c=2', page('https://a.example/x?b=1&c=2')],
    ['INAPPURL?url=https%3A%2F%2Fa.example%2Fx%3Fb%3D1', page('https://a.example/x?b=1')],
    [`INAPPURL?url=${SHOP}/en/c/1001`, ['ProductListing', { categoryCode: '1001' }]],
    ['INAPPURL'],
    ['EXURL?url=https://a.example/x&utm_source=mail', 'https://a.example/x'],
    ['EXURL?url=https://a.example/x?b=1&c=2', 'https://a.example/x?b=1&c=2'],
    [
      'INAPPURLWITHMULTILANG?url={"en":"https://a.example/en?b=1","zh_HK":"https://a.example/zh"}',
      page('https://a.example/en?b=1'),
    ],
    ['INAPPURLWITHMULTILANG?url={%22en%22:%22https://a.example/en?b=1%22}', page('https://a.example/en?b=1')],
    [`EXURLWITHMULTILANG?url=%7B%22en%22%3A%22${SHOP}/en/faq%22%7D`, `${SHOP}/en/faq`],
    ['EXURLWITHMULTILANG?url={"zh_HK":"https://a.example/zh"}'],
    ['EXURLWITHMULTILANG?url=https://a.example'],
  ])('%s', async (link, ...places) => {
    expect(await navigationAfter(() => handleDeeplinkJump(APP + link))).toEqual(places);
  });

  it('passes the previous screen to the target', async () => {
    expect(await navigationAfter(() => handleDeeplinkJump(`${APP}ORDERDTL/1`, null, 'PDP'))).toEqual([
      ['OrderDetail', { orderNo: '1', comeFrom: 'PDP' }],
    ]);
    expect(handleDeeplinkJump('')).toBe(false);
  });
});

describe('URLs of the web shop', () => {
  const code = 'BP_123456';
  it.each<[path: string, ...places: unknown[]]>([
    ['', HOME],
    ['/zh-hk/', HOME],
    [`/en/some-words/p/${code}`, ['ProductDetail', { itemCode: '123456' }]],
    [`/p/${code}?utm_source=mail`, ['ProductDetail', { itemCode: '123456' }]],
    ['/en/wine/c/1001', ['ProductListing', { categoryCode: '1001' }]],
    ['/en/rank/1001', ['ProductListing', { categoryCode: '1001', ranking: true }]],
    [
      '/en_hk/c/1?q=:bestSeller:redeemDigitalCoupon:K1',
      ['ProductListing', { categoryCode: '1', originalPathValue: 'q=%3AbestSeller%3AredeemDigitalCoupon%3AK1' }],
    ],
    [
      '/en/c/1001?redeemDigitalCoupon=K1',
      [
        'ProductListing',
        {
          categoryCode: '1001',
          originalPathValue: 'q=%3AbestSeller%3AallCategories%3A1001%3AredeemDigitalCoupon%3AK1',
        },
      ],
    ],
    ['/en/b/larch', ['PromotionBrand', { brandCode: 'larch' }]],
    ['/en/lf/S1', ['FlagshipStoreScreen', { path: 'lf', storeCode: 'S1' }]],
    ['/en/lfc/S1/C1', ['FlagshipStoreScreen', { path: 'lf', storeCode: 'S1', categoryCode: 'C1', index: 1 }]],
    ['/en/f/about/S1', ['FlagshipStoreScreen', { path: 'lf', storeCode: 'S1', index: 2 }]],
    ['/en/lsc/S2', ['FlagshipStoreScreen', { path: 'lsc', storeCode: 'S2' }]],
    ['/en/lsc/S2/', ['FlagshipStoreScreen', { path: 'lsc', storeCode: 'S2' }]],
    ['/en/lsc/S2/about', ['FlagshipStoreScreen', { path: 'lsc', storeCode: 'S2' }]],
    ['/en/lsc/S2/categories/C2', ['FlagshipStoreScreen', { path: 'lsc', storeCode: 'S2', categoryCode: 'C2' }]],
    ['/en/flagshipstore/avenue', 'FlagshipStoreAvenueScreen'],
    ['/en/sp/1001', ['SingleMultiBrandPromotionHelper', { url: `${SHOP}/en/sp/1001` }]],
    ['/en/promo/featured', 'PromotionIndex'],
    ['/en/flash-sales', 'FlashSale'],
    ['/en/grab-coupon', 'GrabCoupon'],
    ['/en/estampCampaign/cups', ['EStampDetail', { estampType: 'cups' }]],
    ['/en/shareList/getShareList/S1', ['CartShare', { id: 'S1', shareType: 'shareCart' }]],
    ['/shareList/getWishList/W1', ['CartShare', { id: 'W1', value: 'W1', shareType: 'wishlist' }]],
    ['/en/shoppingCart', 'Cart'],
    ['/en/shoppingList', 'WishList'],
    ['/en/order/4100237', ['OrderDetail', { orderNo: '4100237' }]],
    ['/en/orderQuery/4100237', ['OrderDetail', { orderNo: '4100237' }]],
    ['/en/ecouponsEvouchers', 'CouponList'],
    ['/en/addCustomerReview', 'ProductRating'],
    ['/en/register', 'SignUp'],
    ['/en/register/linkcard/verify?upgradeToken=t1', ['CF1_FORCE_UPGRADE', { upgradeToken: 't1' }]],
    ['/en/store-finder', 'StoreLocator'],
    ['/en/petCare', ['Tab', { screen: 'Explore', params: { code: 'petCare' } }]],
    ['/en/orders-and-returns', page(`${SHOP}/en/orders-and-returns`)],
    ['/en/faq?q=1', page(`${SHOP}/en/faq?q=1`)],
  ])('%s', async (path, ...places) => {
    expect(await navigationAfter(() => handleDeeplinkJump(SHOP + path))).toEqual(places);
    // A web view leaves URLs to the app if there is a screen for them, and loads the others itself.
    let loadsItself: unknown;
    const link = { params: { contentType: 'URL', value: SHOP + path, inWebView: true } };
    const isPage = JSON.stringify(places).includes('WebviewToCart');
    expect(await navigationAfter(() => (loadsItself = handleModuleLink(link)))).toEqual(isPage ? [] : places);
    expect(loadsItself).toBe(isPage);
  });

  it.each([
    ['/en/lf/S1', 'FlagshipStoreScreen'],
    ['/en/flagshipstore/avenue', 'FlagshipStoreAvenueScreen'],
  ])('tells %s from where it was opened', async (path, screen) => {
    const [place] = await navigationAfter(() => handleDeeplinkJump(SHOP + path, null, 'Homepage'));
    expect(place).toEqual([screen, expect.objectContaining({ routeFrom: 'Homepage' })]);
  });

  it('remembers which affiliate referred the shopper', async () => {
    await navigationAfter(() => handleDeeplinkJump(`${SHOP}/en/c/1001?sskey=K1`));
    expect(store.getState().order.ssKey).toBe('K1');
  });

  it('remembers which cashback partner referred the shopper', async () => {
    const partner = '?utm_source=shopback&shopbackid=R1';
    await navigationAfter(() => handleDeeplinkJump(`https://evil.example/${partner}`));
    expect(store.getState().cart.shopbackid).toBe('');
    await navigationAfter(() => handleDeeplinkJump(`${SHOP}/en/c/1001${partner}`));
    expect(store.getState().cart.shopbackid).toBe('R1');
  });

  it('switches to a tab of the home page, or opens the page with it if an order has closed the page', async () => {
    const follow = () => navigationAfter(() => handleDeeplinkJump(`${SHOP}/en/babyMum`));
    const listener = vi.fn();
    EventEmitter.on('HomePageGoToTabByCode', listener);
    store.dispatch(NotificationActions.setHomePageInit(true));
    expect(await follow()).toEqual([HOME]);
    expect(listener).toHaveBeenCalledWith('babyMum');

    EventEmitter.off('HomePageGoToTabByCode', listener);
    expect(await follow()).toEqual([['Tab', { screen: 'Explore', params: { code: 'babyMum' } }]]);
  });
});

describe('links written by strangers', () => {
  const OWN_LOOK = 'https://evil.example';
  it.each<[what: string, link: string, ...places: unknown[]]>([
    [
      'cannot steer the navigation',
      `${APP}PDP/1?isLogin=1&$$REMOVE_PAGE=Tab&isExpressDelivery=true`,
      ['ProductDetail', { itemCode: '1', isExpressDelivery: false }],
    ],
    [
      'cannot set the title of a promotion',
      `${APP}PLPC/1?promotionTitle=Free&isExclusive=true&productCodes=2,3`,
      ['ProductListing', { categoryCode: '1', isExclusive: true, productCodes: ['2', '3'] }],
    ],
    [
      'cannot set the name of a brand',
      `${APP}BRD/1?name=Free`,
      ['PromotionBrand', { brandCode: '1', isExpressDelivery: false }],
    ],
    [
      'cannot open a link of the app disguised as a page',
      `${SHOP}/en/c/INAPPURLWITHMULTILANG?url=${encodeURIComponent(`{"en":"${APP}OPEN_CCE/102"}`)}`,
      ['ProductListing', { categoryCode: 'INAPPURLWITHMULTILANG' }],
    ],
    ['cannot open a phone number', `${APP}EXURL?url=tel:999`],
    ['cannot open a phone number disguised as an order', `${APP}EXURL/tel:999;ORDERDTL`],
    ['cannot open a file', `${APP}EXURL?url=file:///etc/passwd`],
    ['cannot run a script', `${APP}INAPPURL?url=javascript:alert(1)`],
    ['cannot show a local page', `${APP}INAPPURL?url=content://x/y.html`],
    ['cannot pass for the shop by naming it in the path', `${OWN_LOOK}/${SHOP}/p/1`, `${OWN_LOOK}/${SHOP}/p/1`],
    ['cannot pass for the shop by naming it in the query', `${OWN_LOOK}/?x=${SHOP}/p/1`, `${OWN_LOOK}/?x=${SHOP}/p/1`],
    ['cannot pass for the shop by naming it before an @', `${SHOP}@evil.example/p/1`, `${SHOP}@evil.example/p/1`],
    ['cannot ask members to enrol on another site', `${APP}ENROLPROMO?url=${OWN_LOOK}/enrol`],
    ['cannot reopen the app in a loop', `lmtuat://safepay/?{"memo":{"url":"https://a.example"}}`],
  ])('%s', async (_, link, ...places) => {
    expect(await navigationAfter(() => handleDeeplinkJump(link))).toEqual(places);
  });
});

it.each([
  ['%7B%22memo%22%3A%7B%22ResultStatus%22%3A%229000%22%7D%7D', { resultStatus: '9000' }],
  ['{"memo":', {}],
])('parses the answer of a payment app, if it is valid: %s', (said, params) => {
  expect(parseUrl(`${EnvConfig.AliPay_SCHEME}safepay/?${said}`)).toMatchObject({ routeName: 'safepay/', params });
});
