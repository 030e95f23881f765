import { getPathFromState, getStateFromPath } from '@react-navigation/core';
import type { LinkingOptions } from '@react-navigation/native';
import { Platform } from 'react-native';
import type { RouteParams } from './params';

const config: LinkingOptions<RouteParams>['config'] = {
  initialRouteName: 'Tab',
  screens: {
    FlashSale: 'flash-sale',
    NewsIndex: 'messages',
    ProductDetail: 'product/:itemCode',
    ProductListing: 'products/:categoryCode?',
    Tab: { screens: { Explore: '', Category: 'category', MyList: 'my-list', Cart: 'cart', Account: 'account' } },
  },
};
const withoutQuery = (path: string) => path.replace(/\?.*/, '');

/**
 * In the browser each tab has an address of its own, so that reload and back work, and so can any other screen. Nothing
 * but the path goes in or out: what else a screen is told may be secret, and must not come from whoever wrote an address.
 */
export const linking: LinkingOptions<RouteParams> = {
  enabled: Platform.OS === 'web',
  prefixes: [],
  config,
  getStateFromPath: (path, options) => getStateFromPath(withoutQuery(path), options),
  getPathFromState(state, options) {
    // A screen without an address leaves that of the screen beneath it.
    const { routes, index = routes.length - 1 } = state;
    const addressed = routes.slice(0, index + 1).filter(({ name }) => name in config.screens);
    if (!addressed.length) return '/';
    return withoutQuery(getPathFromState({ index: addressed.length - 1, routes: addressed } as typeof state, options));
  },
};
