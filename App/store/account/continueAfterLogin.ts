import { CommonActions, StackActions } from '@react-navigation/core';
import { FeatureFlags } from '@/config/FeatureFlags';
import { loginSuccess2Page } from '@/navigation/AppRouterIntercepts';
import { currentRoute, NavigationService } from '@/navigation/NavigationService';
import type { RouteParams, TabRouteName } from '@/navigation/params';
import { previousPath } from '@/platform/history';
import AppStore from '../AppStore';

/** Where the shopper was asked to log in, and so where they continue. */
export type LoginScreenParams = NonNullable<RouteParams['Login']>;

const TABS: Readonly<Record<TabRouteName, true>> = {
  Explore: true,
  Category: true,
  MyList: true,
  Cart: true,
  Account: true,
};

/** Callers can request a tab of the member's lists by these names. */
const LISTS: Readonly<Record<string, number | undefined>> = { toBuyItAgainPage: 0, toWishListPage: 1 };

interface Place {
  name: string;
  params?: object;
}

/** The screen on which a guest wanted to add a product, which still waits for a delivery place. */
function pendingAddPlace(): Place | undefined {
  const { itemCache, route } = AppStore.getState().cart;
  if (!itemCache.itemCode || typeof route !== 'object' || !route.name) return undefined;
  const isAddedThere = route.name === 'Explore' && FeatureFlags.enableMergeCart();
  return { name: route.name, params: isAddedThere ? { addToCart: true } : undefined };
}

function placeOf(
  { name = '', page = '', params, trimmedCode, cameFrom }: LoginScreenParams,
  screens: readonly string[],
): Place {
  const index = LISTS[page];
  if (index !== undefined) return { name: 'MyList', params: { index } };
  const targetScreen = [page, name].find((one) => screens.includes(one) || one in TABS);
  if (targetScreen === 'ExpressIntroScreen') return { name: targetScreen, params: { showTryNowBtn: true } };
  if (targetScreen === 'EnquireForm') return { name: targetScreen, params: { trimmedCode, ...params } };
  // `MyList` is also a page outside the tabs. For this name, only the tab bar passes `cameFrom`.
  if (targetScreen === 'MyList' && cameFrom) return { name: 'Tab', params: { screen: targetScreen, params } };
  if (targetScreen) return { name: targetScreen, params };
  return (!name && !page && pendingAddPlace()) || loginSuccess2Page;
}

/** Going back from these pages must lead to the express shop's home page. */
const isInExpressShop = (name: string) => /^Express(?!Tabs|IntroScreen)/.test(name);

const isLogin = ({ name }: { name: string }) => name === 'Login';
const screenNames = (): readonly string[] => NavigationService.navigationRef.getRootState()?.routeNames ?? [];

/** Takes the member back to what they wanted to do as a guest. */
export function continueAfterLogin(givenParams: LoginScreenParams = {}) {
  const { onSuccess, cameFrom, flagshipStoreParam } = givenParams;
  const { navigationRef } = NavigationService;
  if (onSuccess) {
    // Callers close the login page themselves, so a sign-up page above it must be closed first.
    const isBelow = currentRoute()?.name !== 'Login' && navigationRef.getRootState()?.routes.some(isLogin);
    if (isBelow) NavigationService.popTo('Login');
    onSuccess();
    return;
  }
  const screens = screenNames();
  if (cameFrom === 'FlagshipStore' && flagshipStoreParam && !AppStore.getState().cart.itemCache.itemCode) {
    NavigationService.popToTop();
    NavigationService.push('FlagshipStoreScreen', flagshipStoreParam);
    return;
  }
  const { name, params } = placeOf(givenParams, screens);
  if (isInExpressShop(name)) {
    // In one step, both would share a history entry in the browser, with the login's still below it.
    const stop = navigationRef.addListener('state', () => {
      stop();
      setTimeout(() => navigationRef.dispatch(StackActions.push(name, params)));
    });
    NavigationService.popTo('ExpressTabs');
    return;
  }
  const root = navigationRef.getRootState();
  const { screen = name } = (params ?? {}) as { screen?: string };
  // In browsers, closing the login would replace the home page's history entry with the tab's, and Back would leave the
  // shop. If the stack has a new key, the navigation replaces the login's entry instead.
  if (root && previousPath() === '/' && ['Account', 'MyList'].includes(screen))
    navigationRef.resetRoot({ ...root, key: `${root.key}+` });
  navigationRef.dispatch(
    screens.includes(name) ? StackActions.popTo(name, params) : StackActions.popTo('Tab', { screen: name, params }),
  );
}

/** Opens a screen whose name comes from a server. Returns whether it exists. */
export function openScreenByName(name: string, params: object) {
  const isThere = screenNames().includes(name);
  if (isThere) NavigationService.navigationRef.dispatch(CommonActions.navigate(name, params));
  return isThere;
}
