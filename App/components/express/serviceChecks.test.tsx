import { afterEach, expect, it, vi } from 'vitest';
import { setPopupOpener, type PopupOptions } from '@/components/popup/Popup';
import { NavigationService } from '@/navigation/NavigationService';
import { ExpressApi } from '@/services/express/ExpressApi';
import BaseActions from '@/store/base/slice';
import CategoryActions from '@/store/category/slice';
import { backToStandardMode, switchToStandardCart, withStandardCart } from '@/store/express/backToStandardMode';
import { EventEmitter } from '@/utils/EventEmitter';
import { openSandbox } from '../../../tests/sandbox';
import { goShopping } from '../../../tests/shopper';
import { checkNotInService } from './serviceChecks';

const shop = openSandbox();
afterEach(() => vi.restoreAllMocks());

const texts = [
  { messageCode: 'E119006', heading: 'Today' },
  { messageCode: 'E119016', heading: 'Two days' },
  { messageCode: 'E119015', heading: 'Closed', message: '{R1}-{R2}, {R1}-{R2}, {R1}' },
];

it.each([
  [true, ['E1', 'E119016'], 'Two days', 1],
  [true, ['E119006', 'E119016'], 'Today', 1],
  [true, ['E1'], undefined, 0],
  [false, ['E1', 'E119016'], 'Closed', 0],
  [false, [], undefined, 0],
  [false, undefined, 'Closed', 0],
  [true, undefined, undefined, 0],
])('with isOpening %s, a cart refused with %o shows "%s"', async (isOpening, codes, title, emitted) => {
  const { store } = await goShopping(shop, { isMember: true });
  await new Promise<void>((resolve) => store.dispatch({ type: 'GET_EXPRESS_CART', onSuccess: resolve }));
  store.dispatch(BaseActions.setErrorMessage(texts));
  const opened: PopupOptions[] = [];
  let isOpen = true;
  setPopupOpener((_, options) => {
    opened.push(options);
    return { show() {}, hidden: () => (isOpen = false), isOpen: () => isOpen };
  });
  const quota = vi.spyOn(ExpressApi, 'getSelectedStoreQuota');
  if (codes) quota.mockRejectedValue({ data: { errors: codes.map((msgCode) => ({ msgCode })) } });
  else quota.mockResolvedValue({});
  const onFull = vi.fn();
  EventEmitter.on('ExpressQuotaFull', onFull);

  const check = () => checkNotInService(isOpening, 930, 1930, '7', vi.fn(), vi.fn());
  await check();
  // A timer checks again while the popup is still open.
  await check();
  expect(opened).toEqual(title ? [expect.objectContaining({ title })] : []);
  if (title === 'Closed') expect(opened[0]).toMatchObject({ content: '9:30-19:30, 9:30-19:30, {R1}', cancelText: '' });
  expect(onFull).toHaveBeenCalledTimes(2 * emitted);
  EventEmitter.off('ExpressQuotaFull', onFull);
  isOpen = false;
});

it('leaves the express shop only once the standard cart has loaded', async () => {
  const { store, cart, overlay, said } = await goShopping(shop, { isMember: true, lines: { 301000: 1 } });
  const standard = cart().currentCart.code;
  await new Promise<void>((resolve) => store.dispatch({ type: 'GET_EXPRESS_CART', onSuccess: resolve }));
  expect(cart().currentCart.code).not.toBe(standard);
  store.dispatch(CategoryActions.setExpressStatus('done'));
  store.dispatch(BaseActions.setExpressHomepageInitDone(true));
  const home = vi.spyOn(NavigationService, 'popToHomeTab').mockReturnValue();
  const done = vi.fn();

  shop.failure = 'status=500&path=/carts';
  await backToStandardMode(done);
  expect([home.mock.calls.length, done.mock.calls.length, overlay.isOpen]).toEqual([0, 0, false]);
  expect(store.getState()).toMatchObject({ category: { expressStatus: 'done' } });
  expect(said).toEqual(['You are still in the express shop. Please try again.']);

  shop.failure = '';
  await backToStandardMode(done);
  expect([home.mock.calls.length, done.mock.calls.length, overlay.isOpen]).toEqual([1, 1, false]);
  expect(cart().currentCart.code).toBe(standard);
  await vi.waitFor(() => expect(store.getState().base.expressHomepageInitDone).toBe(false));
});

it('leaves with the standard cart even if the express cart is still loading', async () => {
  const { store, cart } = await goShopping(shop, { isMember: true });
  const standard = cart().currentCart.code;
  vi.spyOn(NavigationService, 'popToHomeTab').mockReturnValue();
  store.dispatch({ type: 'GET_EXPRESS_CART' });
  await backToStandardMode();
  await shop.rest();
  expect(cart().currentCart.code).toBe(standard);
});

it('restores the standard cart on the usual tabs, or returns to the express shop if that fails', async () => {
  const { store, cart } = await goShopping(shop, { isMember: true });
  const standard = cart().currentCart.code;
  await new Promise<void>((resolve) => store.dispatch({ type: 'GET_EXPRESS_CART', onSuccess: resolve }));
  const express = cart().currentCart.code;
  const push = vi.spyOn(NavigationService, 'push').mockReturnValue();
  shop.failure = 'lost=1';
  switchToStandardCart();
  await vi.waitFor(() => expect(push).toHaveBeenCalledExactlyOnceWith('ExpressTabs'));
  expect(cart().currentCart.code).toBe(express);
  shop.failure = '';
  switchToStandardCart();
  await vi.waitFor(() => expect(cart().currentCart.code).toBe(standard));
});

it.each([
  { how: 'once the usual cart has loaded', failure: 'delay=100', goesOn: true },
  { how: 'unless the shopper has opened another page', failure: 'delay=100', turnsTo: 'ProductDetail', goesOn: false },
  { how: 'but not with the express cart', failure: 'status=500&path=/carts', goesOn: false, isBack: true },
])('while leaving the express shop, follows a link $how', async ({ failure, turnsTo, goesOn, isBack = false }) => {
  const { store, cart, said } = await goShopping(shop, { isMember: true });
  const standard = cart().currentCart.code;
  await new Promise<void>((resolve) => store.dispatch({ type: 'GET_EXPRESS_CART', onSuccess: resolve }));
  const { navigationRef } = NavigationService;
  let place = 'ExpressHomeScreen';
  vi.spyOn(navigationRef, 'isReady').mockReturnValue(true);
  vi.spyOn(navigationRef, 'getRootState').mockReturnValue({ routes: [] } as never);
  vi.spyOn(navigationRef, 'getCurrentRoute').mockImplementation(() => ({ key: place, name: 'Explore' }));
  vi.spyOn(NavigationService, 'popToHomeTab').mockImplementation(() => void (place = 'Explore'));
  const push = vi.spyOn(NavigationService, 'push').mockReturnValue();
  const carts: unknown[] = [];
  shop.failure = failure;

  const leaving = backToStandardMode();
  withStandardCart(() => carts.push(cart().currentCart.code));
  // Another link has opened the usual tabs.
  switchToStandardCart();
  switchToStandardCart();
  await new Promise((resolve) => setTimeout(resolve));
  place = turnsTo ?? place;
  await leaving;
  expect(carts).toEqual(goesOn ? [standard] : []);
  expect([push.mock.calls, said.length]).toEqual(isBack ? [[['ExpressTabs']], 1] : [[], 0]);
});
