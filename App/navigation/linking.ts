import type { LinkingOptions } from '@react-navigation/native';
import { Platform } from 'react-native';
import type { RouteParams } from './params';

/** In the browser each tab has an address of its own, so that reload and back work. Links from outside are no routes. */
export const linking: LinkingOptions<RouteParams> = {
  enabled: Platform.OS === 'web',
  prefixes: [],
  config: {
    initialRouteName: 'Tab',
    screens: {
      FlashSale: 'flash-sale',
      NewsIndex: 'messages',
      Tab: { screens: { Explore: '', Category: 'category', MyList: 'my-list', Cart: 'cart', Account: 'account' } },
      ProductListing: 'products/:categoryCode?',
    },
  },
};
