import { describe, expect, it, onTestFinished, vi } from 'vitest';
import { Loading } from '@/components/loading/Loading';
import { Popup } from '@/components/popup/Popup';
import { EnvConfig } from '@/config/EnvConfig';
import { recorder } from '@/platform/recorder';
import { FirebaseAnalytics } from '@/platform/sdk/analytics';
import { DeviceStore } from '@/platform/storage';
import type { CartWsDTO } from '@/services/cart/records';
import { StoreApi } from '@/services/delivery/StoreApi';
import * as LoginUtils from '@/store/account/LoginUtils';
import BaseActions from '@/store/base/slice';
import CartActions from '@/store/cart/slice';
import CouponActions from '@/store/coupons/slice';
import type { ChosenStore } from '@/store/delivery/cartSlice';
import NotificationActions from '@/store/notification/slice';
import * as payment from '@/store/payment/paymentReturn';
import StartupActions from '@/store/start-up/slice';
import { navigationAfter, actionHandlers, configure, HOME, store } from '../../../tests/links';
import { NavigationService } from '../NavigationService';
import {
  handleDeeplinkJump,
  handleModuleLink,
  pushNotificationDeepLinkHandle,
  type PushPayload,
} from './DeepLinkRouter';

const APP = EnvConfig.DEEP_LINK_SCHEME;
const followLink = (link: string) => navigationAfter(() => handleDeeplinkJump(APP + link));
const openCart = (cart: CartWsDTO = {}) => store.dispatch(CartActions.setCurrentCart({ code: 'C1', ...cart }));
const productPage = (itemCode: string) => ['ProductDetail', { itemCode, isExpressDelivery: false }];

interface Asked<Answer> {
  onSuccess: (answer: Answer) => void;
  onFailure: (code: string) => void;
}

describe('links to a pick-up store', () => {
  const stores = [
    { name: 'S-0122', zuduStoreNumber: '122' },
    { name: 'S-0123', zuduStoreNumber: '123', pickupExpressEligible: true },
  ];
  let chosen: ChosenStore[] = [];
  const openShop = () => {
    chosen = [];
    actionHandlers.GET_STORE_LIST = ({ onSuccess }: Asked<typeof stores>) => onSuccess(stores);
    actionHandlers.SET_PICK_UP_STORE = ({ storeData, onSuccess }: Asked<void> & { storeData: ChosenStore }) => {
      chosen.push(storeData);
      onSuccess();
    };
  };

  it('select the store if the shopper agrees, and open a category or the home page', async () => {
    openShop();
    openCart();
    const question = vi.spyOn(Popup, 'Confirm').mockReturnValue(undefined);
    const confirmQuestion = () => navigationAfter(() => question.mock.lastCall?.[0].onOk?.(() => {}));
    expect(await followLink('OPEN_CCE_N_PLOPC/123?1001')).toEqual([]);
    expect(chosen).toEqual([]);
    expect(await confirmQuestion()).toEqual([['ProductListing', { categoryCode: '1001' }]]);
    await followLink('OPEN_CCE/122');
    expect(await confirmQuestion()).toEqual([HOME]);
    expect(await followLink('OPEN_CCE/999')).toEqual([]);
    const choice = { deliveryMode: 'ClickCollectExpress', showPickupStore: false };
    expect(chosen).toEqual([
      { ...choice, storeId: 'S-0123', storeName: 'S-0123', pickupExpressEligible: true },
      { ...choice, storeId: 'S-0122', storeName: 'S-0122' },
    ]);
  });

  it('leave a shopper who declines in the express shop', async () => {
    openShop();
    openCart({ cartUsage: 'EXPRESS' });
    const load = vi.fn(({ onSuccess }: Asked<void>) => {
      openCart({ code: 'C2', cartUsage: 'STANDARD' });
      onSuccess();
    });
    actionHandlers.GET_LATEST_CART = load;
    const question = vi.spyOn(Popup, 'Confirm').mockReturnValue(undefined);
    await followLink('OPEN_CCE/122');
    expect(await navigationAfter(() => question.mock.lastCall?.[0].onCancel?.(() => {}))).toEqual([]);
    expect([load.mock.calls.length, chosen]).toEqual([0, []]);
    await followLink('OPEN_CCE/122');
    question.mock.lastCall?.[0].onOk?.(() => {});
    await vi.waitFor(() => expect(chosen).toHaveLength(1));
    expect(load).toHaveBeenCalledOnce();
  });

  it('are kept until the cart has loaded, but only the latest one', async () => {
    openShop();
    expect([await followLink('OPEN_CCE/122'), await followLink('OPEN_CCE_N_PLOPC/123?1001')]).toEqual([[], []]);
    const link = { isFromOpenCce: true, storeValue: '123', plpValue: '1001', cceType: 'OPEN_CCE_N_PLOPC' };
    expect([store.getState().cart, chosen]).toEqual([expect.objectContaining(link), []]);
  });

  it.each([
    ['switches to the only store that sells a category', async () => ({ name: 'S-0123' }), 1],
    ['shows the category anyway when the store cannot be found', () => Promise.reject({ message: 'No' }), 0],
  ])('%s', async (_, find, changes) => {
    openShop();
    openCart();
    configure({ SYSTEM_CONFIG: { CNC_CATE_N_STORE_MAPPING: '[{"storeId":"123","categoryId":["1001"]}]' } });
    vi.spyOn(StoreApi, 'getStoreDetail').mockImplementation(find);
    const overlay = [vi.spyOn(Loading, 'show').mockClear(), vi.spyOn(Loading, 'hidden').mockClear()];
    const question = vi.spyOn(Popup, 'Confirm').mockReturnValue(undefined);
    const category = (value: string) => () => handleModuleLink({ params: { contentType: 'PLPC', value } });

    expect(await navigationAfter(category('100'))).toEqual([['ProductListing', { categoryCode: '100' }]]);
    expect(await navigationAfter(category('1001'))).toEqual([]);
    const hidden = vi.fn();
    expect(await navigationAfter(() => question.mock.lastCall?.[0].onOk?.(hidden))).toEqual([
      ['ProductListing', { categoryCode: '1001' }],
    ]);
    expect(chosen).toHaveLength(changes);
    expect([hidden, ...overlay].map(({ mock }) => mock.calls.length)).toEqual([1, 1, 1]);
    expect(await navigationAfter(category('1001'))).toEqual([]);
  });
});

describe('links that wait for an answer', () => {
  const given = {
    GET_STORE_LIST: [{ name: 'S-0122', zuduStoreNumber: '122' }],
    SET_PICK_UP_STORE: undefined,
    GET_ORDER_DETAIL: { eligibleForAdditionalOrder: true, additionalOrderCutoffTime: '23:00' },
    GET_COUPON_VOUCHER_LIST: undefined,
  };
  it.each<[link: string, late?: keyof typeof given, answer?: unknown]>([
    ['OPEN_CCE/122', 'GET_STORE_LIST'],
    ['OPEN_CCE/122', 'SET_PICK_UP_STORE'],
    ['OPEN_CCE_N_PLOPC/122?1001', 'SET_PICK_UP_STORE'],
    ['ADDT_ORDER_PLP/1234', 'GET_ORDER_DETAIL'],
    ['ADDT_ORDER_PLP/1234', 'GET_ORDER_DETAIL', {}],
    ['ADDT_ORDER_PLP/1234'],
    ['EVOUCHER_DETAIL/V1', 'GET_COUPON_VOUCHER_LIST'],
  ])('do nothing if the shopper has opened another page: %s, %s', async (link, late, answer) => {
    const { navigationRef } = NavigationService;
    const front = vi.spyOn(navigationRef, 'getCurrentRoute').mockReturnValue({ key: 'home', name: 'Explore' });
    const dispatch = vi.spyOn(navigationRef, 'dispatch').mockClear().mockReturnValue();
    const mocks = [
      front,
      vi.spyOn(navigationRef, 'isReady').mockReturnValue(true),
      vi.spyOn(navigationRef, 'getRootState').mockReturnValue({ routes: [] } as never),
    ];
    vi.useFakeTimers({ toFake: ['setTimeout'] });
    onTestFinished(() => {
      vi.useRealTimers();
      for (const mock of mocks) mock.mockRestore();
    });
    const popups: unknown[] = [];
    const leavePage = () => {
      front.mockReturnValue({ key: 'categories', name: 'Category' });
      popups.length = 0;
    };
    vi.spyOn(Popup, 'Alert').mockImplementation((popup) => void popups.push(popup));
    vi.spyOn(Popup, 'Confirm').mockImplementation((popup) => {
      popups.push(popup);
      popup.onOk?.(() => {});
    });
    for (const [type, usual] of Object.entries(given))
      actionHandlers[type] = ({ onSuccess }: Asked<unknown>) => {
        if (type === late) leavePage();
        if (type === 'GET_COUPON_VOUCHER_LIST')
          store.dispatch(
            CouponActions.getCouponListSuccess({ list: { vouchers: [{ type: 'VOUCHER', voucherCode: 'V1' }] } }),
          );
        onSuccess(type === late && answer ? answer : usual);
      };
    store.dispatch(BaseActions.setIsLogin(true));
    configure({ ORDER: { ENABLE_ADDITIONAL_ORDER: true } });
    openCart();
    // The state after a logout.
    store.dispatch(CouponActions.getCouponListSuccess({ list: [] }));

    const navigation = followLink(link);
    await vi.advanceTimersByTimeAsync(0);
    if (!late) leavePage();
    await vi.advanceTimersByTimeAsync(1000);
    expect([await navigation, popups, dispatch.mock.calls]).toEqual([[], [], []]);
    // Otherwise, the app would start without loading the cart.
    expect(store.getState().cart.isAdditionalOrderEntry).not.toBe(true);
  });
});

it('follows only the newer of two links that wait for an answer, whichever is answered first', async () => {
  store.dispatch(BaseActions.setIsLogin(true));
  configure({ ORDER: { ENABLE_ADDITIONAL_ORDER: true } });
  store.dispatch(CouponActions.getCouponListSuccess({ list: [] }));
  const tooLate = vi.spyOn(Popup, 'Alert').mockClear().mockReturnValue(undefined);
  const order = vi.fn<(asked: Asked<object>) => void>();
  const vouchers = vi.fn<(asked: Asked<void>) => void>();
  Object.assign(actionHandlers, { GET_ORDER_DETAIL: order, GET_COUPON_VOUCHER_LIST: vouchers });
  const [older, newer] = ['ADDT_ORDER_PLP/1234', 'EVOUCHER_DETAIL/V1'];
  const answer = () =>
    navigationAfter(() => {
      order.mock.lastCall?.[0].onSuccess({});
      vouchers.mock.lastCall?.[0].onFailure('');
    });

  await followLink(older);
  await followLink(newer);
  expect([await answer(), tooLate.mock.calls.length]).toEqual([[['CouponList', { contentType: 'EVOUCHERS' }]], 0]);
  await followLink(newer);
  await followLink(older);
  expect([await answer(), tooLate.mock.calls.length]).toEqual([[], 1]);
});

describe('links for adding to an order', () => {
  it.each([
    [true, [['AdditionalProductList', { orderCode: 'ZUVAR1234', isDeepLink: true }]]],
    [false, []],
  ])('check whether the order can still be changed (%s)', async (eligibleForAdditionalOrder, places) => {
    store.dispatch(BaseActions.setIsLogin(true));
    vi.useFakeTimers({ toFake: ['setTimeout'] });
    configure({ ORDER: { ENABLE_ADDITIONAL_ORDER: true } });
    const tooLate = vi.spyOn(Popup, 'Alert').mockClear().mockReturnValue(undefined);
    actionHandlers.GET_ORDER_DETAIL = ({ onSuccess, orderNo }: Asked<object> & { orderNo: string }) =>
      onSuccess({ eligibleForAdditionalOrder, additionalOrderCutoffTime: `of ${orderNo}` });
    const navigation = navigationAfter(() => handleDeeplinkJump(`${APP}ADDT_ORDER_PLP/ZUVAR1234`));
    vi.advanceTimersByTime(1000);
    expect(await navigation).toEqual(places);
    expect(tooLate).toHaveBeenCalledTimes(places.length ? 0 : 1);
    vi.useRealTimers();
  });

  it('open the page for guests, which handles the login and this check itself', async () => {
    expect(await followLink('ADDT_ORDER_PLP/1234')).toEqual([
      ['AdditionalProductList', { orderCode: 'ZUVAR1234', isDeepLink: true }],
    ]);
  });

  it('start a mode that other links leave first', async () => {
    openCart({ cartUsage: 'ADDITIONAL_ORDER' });
    expect(await followLink('PDP/1')).toEqual([['Tab', { isFromDeepLink: true, screen: 'Explore' }], productPage('1')]);
  });
});

describe('links to an e-voucher', () => {
  const voucher = { type: 'VOUCHER', voucherCode: 'V1' };
  const stack = () => {
    const { navigationRef } = NavigationService;
    vi.spyOn(navigationRef, 'isReady').mockReturnValue(true);
    return vi.spyOn(navigationRef, 'dispatch').mockClear().mockReturnValue();
  };
  const opened = expect.objectContaining({
    payload: {
      index: 2,
      routes: [
        { name: 'Tab' },
        { name: 'CouponList' },
        { name: 'ECouponEVoucherDetail', params: { coupon: voucher, isOpenQRCode: true } },
      ],
    },
  });

  it('open the login for guests, and then the voucher', async () => {
    const dispatch = stack();
    const [[screen, { onSuccess }]] = (await followLink('EVOUCHER_DETAIL/V1')) as [[string, { onSuccess: () => void }]];
    expect([screen, dispatch.mock.calls.length]).toEqual(['Login', 0]);
    store.dispatch(BaseActions.setIsLogin(true));
    store.dispatch(CouponActions.getCouponListSuccess({ list: { vouchers: [voucher] } }));
    onSuccess();
    expect(dispatch).toHaveBeenCalledWith(opened);
  });

  it('open it above the coupon list, which is loaded first unless it contains the voucher', async () => {
    store.dispatch(BaseActions.setIsLogin(true));
    vi.useFakeTimers();
    const dispatch = stack();
    const load = vi.fn(({ onSuccess }: Asked<void>) => {
      store.dispatch(
        CouponActions.getCouponListSuccess({ list: { vouchers: [{ ...voucher, type: 'COUPON' }, voucher] } }),
      );
      onSuccess(undefined);
    });
    actionHandlers.GET_COUPON_VOUCHER_LIST = load;
    // The state after a logout.
    store.dispatch(CouponActions.getCouponListSuccess({ list: [] }));
    handleDeeplinkJump(`${APP}EVOUCHER_DETAIL/V1`);
    vi.advanceTimersByTime(499);
    expect(dispatch).not.toHaveBeenCalled();
    vi.advanceTimersByTime(1);
    expect(dispatch).toHaveBeenCalledWith(opened);

    handleDeeplinkJump(`${APP}EVOUCHER_DETAIL/V1`);
    expect([dispatch.mock.calls.length, load.mock.calls.length]).toEqual([2, 1]);
    handleDeeplinkJump(`${APP}EVOUCHER_DETAIL/V2`);
    vi.runAllTimers();
    expect([dispatch.mock.calls.length, load.mock.calls.length]).toEqual([2, 2]);
    vi.useRealTimers();
  });

  it('open the coupon list with its error message if it could not be loaded', async () => {
    store.dispatch(BaseActions.setIsLogin(true));
    store.dispatch(CouponActions.getCouponListSuccess({ list: [] }));
    actionHandlers.GET_COUPON_VOUCHER_LIST = ({ onFailure }: { onFailure: () => void }) => onFailure();
    expect(await followLink('EVOUCHER_DETAIL/V1')).toEqual([['CouponList', { contentType: 'EVOUCHERS' }]]);
  });
});

describe('links into express mode', () => {
  const address = { id: 'A1' };
  const enterExpressShop = () => followLink('HOMEEXPRESS');
  const mockStack = (...names: string[]) => {
    const root = { routes: names.map((name) => ({ name, key: name })) };
    vi.spyOn(NavigationService.navigationRef, 'getRootState').mockReturnValue(root as never);
  };
  const member = () => store.dispatch(BaseActions.setIsLogin(true));
  const answer = (addresses?: readonly object[]) =>
    void (actionHandlers.GET_EXPRESS_CART = ({ onSuccess }: Asked<typeof addresses>) => onSuccess(addresses));
  const chooseAddress = ['SelectAddress', { comeFrom: 'Tab', canGoBack: true }];

  it('open the next step that the member has to complete', async () => {
    mockStack('Tab');
    member();
    answer([address]);
    expect(await enterExpressShop()).toEqual([['ExpressIntroScreen', { showTryNowBtn: true }]]);
    await DeviceStore.setItem('shouldByPassExpressTutorial', 'true');
    expect(await enterExpressShop()).toEqual([chooseAddress]);
    await DeviceStore.setItem('EXPRESS_DEFAULT_ADDRESS', JSON.stringify(address));
    const deliver = vi.fn();
    actionHandlers.SET_DELIVERY_ADDRESS = deliver;
    openCart({ deliveryAddress: { id: 'A2' } });
    actionHandlers.VALIDATE_EXPRESS_ADDRESS = ({ onSuccess }: Asked<void>) => onSuccess();
    // The address selection opens first, in case the last address cannot be set.
    expect(await enterExpressShop()).toEqual([chooseAddress]);
    expect(deliver).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ address }));
    openCart({ deliveryAddress: address });
    expect(await enterExpressShop()).toEqual([
      ['ExpressTabs', { screen: 'ExpressHomeScreen', expressDefaultAddress: address }],
    ]);
    expect(NavigationService.push).toHaveBeenLastCalledWith('ExpressTabs', {
      screen: 'ExpressHomeScreen',
      expressDefaultAddress: address,
    });
    mockStack('Tab', 'ExpressTabs', 'ProductDetail');
    expect(await enterExpressShop()).toEqual([
      ['ExpressTabs', { screen: 'ExpressHomeScreen', expressDefaultAddress: address }],
    ]);
    expect(NavigationService.popTo).toHaveBeenLastCalledWith('ExpressTabs', {
      screen: 'ExpressHomeScreen',
      expressDefaultAddress: address,
    });
    answer([{ id: 'A2' }]);
    expect(await enterExpressShop()).toEqual([chooseAddress]);
    answer([]);
    expect(await enterExpressShop()).toEqual([
      ['AddressAdd', { isBilling: false, emptyAddress: true, comeFrom: 'Tab' }],
    ]);
    actionHandlers.GET_EXPRESS_CART = ({ onFailure }: Asked<void>) => onFailure('E140004');
    expect(await enterExpressShop()).toEqual([chooseAddress]);
    actionHandlers.GET_EXPRESS_CART = ({ onFailure }: Asked<void>) => onFailure('E1');
    expect(await enterExpressShop()).toEqual([]);
  });

  it('ask guests to log in, and then continue', async () => {
    const [login] = await enterExpressShop();
    const [name, params] = login as [string, { name: string; cameFrom: string; onSuccess: () => void }];
    expect([name, params.name, params.cameFrom]).toEqual(['Login', 'ExpressIntroScreen', 'DeepLink']);
    answer([address]);
    expect(await navigationAfter(params.onSuccess)).toEqual([['SelectAddress', { comeFrom: 'Tab' }]]);
    answer([]);
    expect(await navigationAfter(params.onSuccess)).toEqual([
      ['AddressAdd', { isBilling: false, emptyAddress: true, comeFrom: 'Tab' }],
    ]);
  });
});

describe('links that log the member in', () => {
  const link = `${EnvConfig.WEBSITE_K7_URL}/en/c/1001?ssotoken=T&cfid=M1`;
  const listing = ['ProductListing', { categoryCode: '1001' }];

  it('open their page only after a successful login', async () => {
    configure({ config: { ENABLE_CF_SINGLE_SIGN_ON: true } });
    const ssoLogin = vi.spyOn(LoginUtils, 'ssoLogin').mockImplementation(async (_, __, proceed) => proceed());
    expect(await navigationAfter(() => handleDeeplinkJump(link))).toEqual([listing]);
    expect(ssoLogin).toHaveBeenCalledWith('T', 'M1', expect.anything());
    expect(store.getState().account.isSsoLoginInProgress).toBe(true);
    ssoLogin.mockResolvedValue(undefined);
    expect(await navigationAfter(() => handleDeeplinkJump(link))).toEqual([]);

    configure({});
    ssoLogin.mockClear();
    expect(await navigationAfter(() => handleDeeplinkJump(link))).toEqual([listing]);
    expect(ssoLogin).not.toHaveBeenCalled();
  });
});

it.each([
  ['octopusPaySuccess?payId=1&status=ok', 'Octopus', 'payId=1&status=ok'],
  ['paymeSuccess?x=1?payId=7', 'EFT', 'payId=7'],
  ['wechatPaySuccess', 'EFT', ''],
])('handles the return of a payment app with %s', async (link, ...report) => {
  const paymentReturn = vi.spyOn(payment, 'paymentReturn').mockResolvedValue(undefined);
  expect(await followLink(link)).toEqual([]);
  expect(paymentReturn).toHaveBeenCalledWith(...report);
});

describe('push messages', () => {
  const tap = (payload: PushPayload) => navigationAfter(() => pushNotificationDeepLinkHandle(payload));
  const ready = () => {
    store.dispatch(StartupActions.setStage('ready'));
    store.dispatch(NotificationActions.setHomePageInit(true));
  };
  const pendingLink = () => store.getState().notification.deeplink;

  it('are followed when the home page is ready, and kept until then', async () => {
    expect(await tap({ actionType: 'PDP', action: '1' })).toEqual([]);
    expect(await tap({ actionType: 'PDP', action: '2' })).toEqual([]);
    expect(pendingLink()).toBe(`${APP}PDP/2`);
    // Otherwise, the home page would not follow the link.
    expect(store.getState().base.appOpenFromPush).toBe(true);
    ready();
    const payload = { ACTIONTYPE: 'PDP', actionType: 'BRD', ACTION: '3', action: '4' };
    expect(await tap(payload)).toEqual([productPage('3')]);
    expect(await tap({ actiontype: 'INAPPURL', action: 'INAPPURL?url=https://a.example' })).toEqual([
      ['WebviewToCart', { value: 'https://a.example' }],
    ]);
    expect(await tap({ action: '5' })).toEqual([]);
    expect(pendingLink()).toBe(`${APP}PDP/2`);
  });

  it('are kept without their login token', async () => {
    await tap({ actionType: 'INAPPURL', action: `INAPPURL?url=${EnvConfig.WEBSITE_K7_URL}/en/c/1?cfid=M&ssotoken=T` });
    expect(pendingLink()).toBe(`${APP}INAPPURL?url=${EnvConfig.WEBSITE_K7_URL}/en/c/1?cfid=M`);
  });

  it('report their campaign to analytics', async () => {
    await FirebaseAnalytics.setCollectionEnabled(true);
    await tap({ actionType: 'PDP', action: '1?utm_source=push&utm_campaign=fruit+week' });
    await tap({ actionType: 'PDP', action: '1' });
    await tap({ actionType: 'INAPPURL', action: 'INAPPURL?url=https://a.example&utm_source=push' });
    const campaigns = recorder.list().filter(({ call }) => call === 'setCampaign');
    expect(campaigns.map(({ details }) => details[0])).toEqual([
      { source: 'push', medium: '', campaign: 'fruit week', term: '', content: '' },
    ]);
  });
});
