import type { LinkingOptions } from '@react-navigation/native';
import { Platform } from 'react-native';
import type { RouteParams } from './params';

/** What a screen is only told to open faster, or for reports, has no place in its address. */
const unsaid = (...names: string[]) => Object.fromEntries(names.map((name) => [name, () => 'undefined']));

/** In the browser each tab has an address of its own, so that reload and back work. Links from outside are no routes. */
export const linking: LinkingOptions<RouteParams> = {
  enabled: Platform.OS === 'web',
  prefixes: [],
  config: {
    initialRouteName: 'Tab',
    screens: {
      NewsIndex: 'messages',
      Tab: { screens: { Explore: '', Category: 'category', MyList: 'my-list', Cart: 'cart', Account: 'account' } },
      ProductListing: {
        path: 'products/:categoryCode?',
        stringify: unsaid(
          'iconUrl',
          'configJson',
          'isBypassGetCategories',
          'noAnimation',
          'promotionData',
          'redemptionProductList',
          'productCodes',
          'itemListData',
        ),
      },
      ProductDetail: {
        path: 'product/:itemCode',
        stringify: unsaid('baseProductData', 'itemListData', 'itemIndex', 'vantroParams'),
      },
    },
  },
};
