import type { RouteProp } from '@react-navigation/native';
import type { LazyComponent } from '@/components/kit/lazyComponent';
import type { TextKey } from '@/i18n';
import type { ExpressTabParams, RouteParams } from '../params';
import { screen } from '../screen';
import { tabScreens } from '../tabs/tabScreens';

/** These two open above the tabs too. */
export const ExpressCart = screen(() => import('@/pages/express/cart/ExpressCart'));
export const ExpressOrderHistoryList = screen(() => import('@/pages/express/orders/ExpressOrderHistoryList'));

export interface ExpressTabsProps {
  route: RouteProp<RouteParams, 'ExpressTabs'>;
}

interface ExpressTab {
  /** Its URL path, relative to the express shop's. */
  path: string;
  label: TextKey;
  component: LazyComponent;
}

export const expressTabs: Readonly<Record<keyof ExpressTabParams, ExpressTab>> = {
  ExpressHomeScreen: {
    path: '',
    label: 'expressTabHome',
    component: screen(() => import('@/pages/express/home/ExpressHomeScreen')),
  },
  Category: { path: 'category', label: 'expressTabCategory', component: tabScreens.Category.component },
  OrderHistoryIndex: { path: 'orders', label: 'expressTabOrders', component: ExpressOrderHistoryList },
  Cart: { path: 'cart', label: 'expressTabMyCart', component: ExpressCart },
};
