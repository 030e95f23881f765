import { Platform } from 'react-native';
import { whenScreenLoaded } from '@/services/http/whenScreenLoaded';
import { needsLogin } from './AppRouterIntercepts';
import { fetchCode } from './fetchFirstScreen';
import type { RouteName } from './params';
import { screens } from './screens';

/** The page that most shoppers open next. Only one for each, because a second would delay it on a slow connection. */
const nextPages: Readonly<Record<string, RouteName | undefined>> = {
  Tab: 'ProductDetail',
  ProductListing: 'ProductDetail',
  ProductDetail: 'Cart',
  Cart: 'Checkout',
};

/** Fetches the code of the next page once the current one has loaded, so that it can request its data at once. */
export async function fetchNextPage(current = '') {
  const next = nextPages[current];
  if (Platform.OS !== 'web' || !next || needsLogin(next)) return;
  await whenScreenLoaded();
  fetchCode([screens[next]]);
}
