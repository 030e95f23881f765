import { findFocusedRoute, getPathFromState, getStateFromPath, type LinkingOptions } from '@react-navigation/native';
import { Platform } from 'react-native';
import { needsLogin } from './AppRouterIntercepts';
import type { RouteParams } from './params';

const withoutQuery = (address: string) => address.replace(/\?.*/s, '');

/**
 * In the browser each tab has an address of its own, so that reload and back work. Links from outside are no routes. An
 * address names the page and nothing else: the rest of what a page was opened with may be secret, or no text at all.
 */
export const linking: LinkingOptions<RouteParams> = {
  enabled: Platform.OS === 'web',
  prefixes: [],
  config: {
    initialRouteName: 'Tab',
    screens: {
      Cart: 'cart',
      Login: 'login',
      MyListPage: 'my-list',
      NewsIndex: 'messages',
      ProductListing: 'products/:categoryCode?',
      Tab: { screens: { Explore: '', Category: 'category', Account: 'account' } },
    },
  },
  getPathFromState: (state, options) => withoutQuery(getPathFromState(state, options)),
  getStateFromPath(address, options) {
    const state = getStateFromPath(withoutQuery(address), options);
    const name = state && findFocusedRoute(state)?.name;
    return needsLogin(name) ? { index: 1, routes: [{ name: 'Tab' }, { name: 'Login', params: { name } }] } : state;
  },
};
