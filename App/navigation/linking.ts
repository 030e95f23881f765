import {
  findFocusedRoute,
  getPathFromState,
  getStateFromPath,
  type NavigationState,
  type PartialState,
} from '@react-navigation/core';
import type { LinkingOptions } from '@react-navigation/native';
import { Platform } from 'react-native';
import { wasInExpressShop } from '@/store/cart/loading/lastShop';
import { orderNumberOf } from '@/utils/orders/codes';
import { needsLogin } from './AppRouterIntercepts';
import { expressTabs } from './express/expressTabScreens';
import { NavigationService } from './NavigationService';
import type { RouteName, RouteParams } from './params';
import { screens } from './screens';
import { tabScreens } from './tabs/tabScreens';

const paths = (table: Readonly<Record<string, { path?: string }>>) =>
  Object.fromEntries(Object.entries(table).flatMap(([name, { path }]) => (path === undefined ? [] : [[name, path]])));

const config = {
  initialRouteName: 'Tab',
  screens: {
    ...paths(screens),
    Tab: { screens: paths(tabScreens) },
    ExpressTabs: { path: screens.ExpressTabs.path, screens: paths(expressTabs) },
  },
} satisfies LinkingOptions<RouteParams>['config'];
const queryOf = (name = '') => (name in screens ? screens[name as RouteName].query : undefined);
/** Splits a URL into its path and query. */
const splitPath = (path: string): [string, string] => {
  const [own = '', ...query] = path.split('?');
  return [own, query.join('?')];
};

/**
 * Search results open above the search page, whose own URL has no keywords. After a reload, its keywords are restored
 * from the URL of the results.
 */
function searchRoutes(params: RouteParams['Search']) {
  if (params?.keyword !== undefined) {
    const { keyword: words, search: _, ...place } = params;
    return [
      { name: 'Search', params: { ...place, words } },
      { name: 'Search', params },
    ];
  }
  const { navigationRef } = NavigationService;
  const open = navigationRef.isReady() ? navigationRef.getRootState() : undefined;
  return [{ name: 'Search', params: open?.routes.find(({ name }) => name === 'Search')?.params ?? params }];
}

type State = Parameters<typeof getPathFromState>[0];
type Routes = PartialState<NavigationState>['routes'];
/** A stack of screens above the tabs, with the last one focused. */
const stack = (...routes: Routes) => ({ index: routes.length, routes: [{ name: 'Tab' }, ...routes] });

/** The thank-you page has the URL of its order: opened by a URL, it could report an old order as a new purchase. */
function withOrderUrl(route: State['routes'][number]) {
  if (route.name !== 'CheckoutSuccess') return route;
  const { checkoutOrderNumber } = route.params as RouteParams['CheckoutSuccess'];
  return { name: 'OrderDetail', params: { orderNo: orderNumberOf(checkoutOrderNumber) } };
}

/** Screens where guests log in or sign up. */
const LOGIN_SCREENS: readonly string[] = ['Login', 'SignUp'];

/**
 * The URL of these screens also names the page that opens afterwards: a phone's browser may reload it while the shopper
 * looks up the password in another app.
 */
function loginQuery({ routes }: State, { name = '', params, cameFrom }: RouteParams['Login'] = {}) {
  const pages = routes.filter((route) => !LOGIN_SCREENS.includes(route.name));
  // Some pages above the tabs have the same name as a tab.
  const isTab = name in tabScreens && (!(name in screens) || Boolean(cameFrom));
  if (name === 'Tab' || !pages.some((page) => page.name === name))
    pages.push(isTab ? { name: 'Tab', params: { screen: name } } : { name, params });
  const wanted = { routes: pages } as State;
  const after = linking.getPathFromState?.(wanted, linking.config) ?? '/';
  return after === '/' ? '' : `${new URLSearchParams({ after })}`;
}
function loginState(name: string, query: string) {
  const after = new URLSearchParams(query).get('after');
  const state = after ? linking.getStateFromPath?.(after, linking.config) : undefined;
  const page = state?.routes.at(-1);
  if (!state || !page) return stack({ name });
  // A members' page: for guests, its URL already leads to the login.
  if (LOGIN_SCREENS.includes(page.name)) return stack({ name, params: page.params });
  const wanted = page.name === 'Tab' ? findFocusedRoute(state) : page;
  return { index: state.routes.length, routes: [...state.routes, { name, params: { name: wanted?.name } }] };
}

/**
 * In the browser, tabs have their own URLs, so that reload and Back work, and other screens can have one, too. Only the
 * path and the query parameters of the screen (`urlQuery.ts`) are written and read: other parameters may be secret, and
 * must not be set by a crafted URL.
 */
export const linking: LinkingOptions<RouteParams> = {
  enabled: Platform.OS === 'web',
  prefixes: [],
  config,
  getStateFromPath(path, options) {
    const [own, query] = splitPath(path);
    // For a browser, a path that begins with two slashes names another host.
    const state = getStateFromPath(own.replace(/\/{2,}/g, '/'), options);
    const route = state && findFocusedRoute(state);
    if (route && LOGIN_SCREENS.includes(route.name)) return loginState(route.name, query);
    const more = query && queryOf(route?.name)?.read(query);
    if (route && more) Object.assign(route, { params: { ...route.params, ...more } });
    const page = state?.routes.at(-1);
    const { name, params } = route ?? {};
    const isExpress = page?.name.startsWith('Express') && screens[page.name as RouteName].membersOnly;
    // The tabs contain no login screen to redirect guests to.
    if (needsLogin(isExpress ? page?.name : name)) {
      const targetRoute = page?.state ? { name: page.name, params: { screen: name } } : { name, params };
      // After the login the usual cart is current, so the checkout would show that one.
      const { orderCode } = (params ?? {}) as { orderCode?: string };
      const isOfExpress = name?.startsWith('Checkout') && !orderCode && wasInExpressShop();
      return stack({ name: 'Login', params: isOfExpress ? { name: 'ExpressCart' } : targetRoute });
    }
    // Going back from a page of the express shop leads to its home page, even from pages that both shops have.
    const isShared = page?.name === 'ProductDetail' || page?.name === 'Checkout' || page?.name === 'OrderDetail';
    if (page && !page.state && (isExpress || (isShared && wasInExpressShop())))
      return stack({ name: 'ExpressTabs' }, page);
    return name === 'Search' ? stack(...searchRoutes(params)) : state;
  },
  getPathFromState(state, options) {
    // A screen without a URL keeps that of the screen below it.
    const { routes, index = routes.length - 1 } = state;
    const routesWithUrl = routes
      .slice(0, index + 1)
      .map(withOrderUrl)
      .filter(({ name }) => name in config.screens);
    if (!routesWithUrl.length) return '/';
    const [path] = splitPath(
      getPathFromState({ index: routesWithUrl.length - 1, routes: routesWithUrl } as typeof state, options),
    );
    const { name = '', params } = routesWithUrl.at(-1) ?? {};
    const query = LOGIN_SCREENS.includes(name) ? loginQuery(state, params) : queryOf(name)?.write(params);
    // An omitted parameter leaves its slash behind.
    return path.replace(/(.)\/$/, '$1') + (query ? `?${query}` : '');
  },
};
