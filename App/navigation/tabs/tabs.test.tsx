import { NavigationContainer } from '@react-navigation/native';
import { act, fireEvent, render, screen } from '@testing-library/react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';
import { afterEach, beforeAll, beforeEach, describe, expect, it, onTestFinished, vi } from 'vitest';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { setAppLang } from '@/services/http/language';
import { store } from '@/store';
import BaseActions from '@/store/base/slice';
import CartActions from '@/store/cart/slice';
import WaitingRoomActions from '@/store/waiting-room/slice';
import { EventEmitter } from '@/utils/EventEmitter';
import { openSandbox } from '../../../tests/sandbox';
import { MainStack } from '../MainStack';
import { NavigationService } from '../NavigationService';
import { CART_NAV_LOCK_MS, isCartOnTop } from './tabPress';

// The sandbox doesn't know the members used here, so all requests fail.
openSandbox().failure = 'lost=1';
const { navigationRef } = NavigationService;
const dispatch = (action: Parameters<typeof store.dispatch>[0]) => act(() => void store.dispatch(action));
const member = { uid: '1', defaultAddress: { firstName: 'Ann' } };
const logIn = () => dispatch(BaseActions.setProfileInfo(member));

const tab = (name: string) => screen.getByRole('tab', { name });
/** A little longer (ms) than the bar needs to highlight the touched tab before it opens the page. */
const FRAME = 20;
const pressOn = (touched: HTMLElement) => {
  fireEvent.click(touched);
  act(() => void vi.advanceTimersByTime(FRAME));
};
const press = (name: string) => pressOn(tab(name));
const currentScreen = () => {
  const { name, params } = navigationRef.getCurrentRoute() ?? {};
  return params ? [name, params] : [name];
};
const goBack = () => act(() => navigationRef.goBack());

const events = vi.spyOn(FAEventLogger, 'sendNavBarTabEventLog');
const insets = { top: 0, right: 0, bottom: 0, left: 0 };
// On a busy machine, importing this page takes longer than a test waits for it.
beforeAll(() => import('@/pages/account/tab/MyAccount'));
beforeEach(() => {
  vi.useFakeTimers();
  events.mockClear();
  dispatch(BaseActions.setIsLogin(false));
  render(
    <Provider store={store}>
      <SafeAreaProvider initialMetrics={{ insets, frame: { x: 0, y: 0, width: 390, height: 844 } }}>
        <NavigationContainer ref={navigationRef}>
          <MainStack />
        </NavigationContainer>
      </SafeAreaProvider>
    </Provider>,
  );
});
afterEach(() => void vi.useRealTimers());

describe('a press on a tab', () => {
  const cart = { cameFrom: 'Cart page' };
  const account = { cameFrom: 'Account' };
  it.each<[string, string, unknown[], string[]]>([
    ['guest', 'Category', ['Category', account], ['Category']],
    ['guest', 'My List', ['Login', { name: 'MyList', cameFrom: 'My List' }], []],
    ['guest', 'My Cart', ['Login', { name: 'Cart', params: cart }], ['My Cart']],
    ['guest', 'My Account', ['Login', { name: 'Account', params: account }], ['My Account']],
    ['member', 'My List', ['MyListPage'], ['My List']],
    ['member', 'My Cart', ['Cart', cart], ['My Cart']],
    ['member', 'My Account', ['Account', account], ['My Account']],
  ])('opens the right screen for a %s on "%s"', (who, name, screenAndParams, reported) => {
    if (who === 'member') logIn();
    press(name);
    expect([currentScreen(), events.mock.calls.flat()]).toEqual([screenAndParams, reported]);
  });

  it('does not close a page that a push message opens before the tab has opened', () => {
    fireEvent.click(tab('Category'));
    act(() => NavigationService.push('AboutUs'));
    act(() => void vi.advanceTimersByTime(FRAME));
    expect(currentScreen()).toEqual(['AboutUs']);
  });

  it('opens the tab while the page above it is still closing', () => {
    act(() => NavigationService.push('AboutUs'));
    pressOn(screen.getByRole('tab', { name: 'Category', hidden: true }));
    expect(currentScreen()).toEqual(['Category', account]);
  });

  it('scrolls the selected home tab to its top, and is not reported as a visit', () => {
    const scroll = vi.fn();
    EventEmitter.on('HomePageGoToTop', scroll);
    press('Home');
    expect(scroll).toHaveBeenCalledOnce();
    expect(store.getState().customModuleStore.homeScrollToTopFromDoublePressTab).toBe(true);
    expect(events).not.toHaveBeenCalled();
    EventEmitter.off('HomePageGoToTop', scroll);
  });

  it('opens only one cart, however often it is pressed', () => {
    logIn();
    const openCart = () => press('My Cart');
    openCart();
    goBack();
    vi.advanceTimersByTime(CART_NAV_LOCK_MS - 2 * FRAME);
    openCart();
    expect(isCartOnTop()).toBe(false);
    vi.advanceTimersByTime(FRAME);
    openCart();
    expect(isCartOnTop()).toBe(true);
    vi.advanceTimersByTime(CART_NAV_LOCK_MS);
    pressOn(screen.getByRole('tab', { name: 'My Cart', hidden: true }));
    expect(navigationRef.getRootState()?.routes.map(({ name }) => name)).toEqual(['Tab', 'Cart']);
  });
});

it('remounts a tab when it is selected, but not when a screen above it closes', async () => {
  logIn();
  press('My Account');
  const page = () => vi.waitFor(() => screen.getByRole('heading', { name: 'Hello, Ann!', hidden: true }));
  const opened = await page();
  act(() => NavigationService.push('AboutUs'));
  goBack();
  expect(await page()).toBe(opened);
  press('Home');
  press('My Account');
  expect(await page()).not.toBe(opened);
});

it('hides the tab bar while the shop is closed or has a queue', () => {
  const isThere = () => screen.queryByRole('tablist') !== null;
  const stateAfter = (action: Parameters<typeof dispatch>[0]) => {
    dispatch(action);
    return isThere();
  };
  expect([
    stateAfter(BaseActions.setMaintenance(true)),
    stateAfter(BaseActions.setMaintenance(false)),
    stateAfter(WaitingRoomActions.setQueueItWebViewConfig({ isVisible: true })),
    stateAfter(WaitingRoomActions.setQueueItWebViewConfig({})),
  ]).toEqual([false, true, false, true]);
});

it.each([
  ['EN', 'Hello Ann'],
  ['ZT', 'Ann 你好'],
] as const)('greets a member for a moment after the login (%s)', (lang, greeting) => {
  setAppLang(lang);
  onTestFinished(() => setAppLang('EN'));
  logIn();
  expect(screen.queryByText(greeting)).toBeInTheDocument();
  act(() => void vi.advanceTimersByTime(5000));
  expect(screen.queryByText(greeting)).not.toBeInTheDocument();
});

it('shows the number of items in the cart on its tab', () => {
  const badge = (cart: Parameters<typeof CartActions.setCurrentCart>[0]) => {
    dispatch(CartActions.setCurrentCart(cart));
    return screen.getByRole('tab', { name: /My Cart$/ }).textContent;
  };
  expect([badge({ totalUnitCount: 42 }), badge({ totalUnitCount: 0 })]).toEqual(['42My Cart', 'My Cart']);
});
