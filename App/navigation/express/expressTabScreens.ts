import type { LazyPart } from '@/components/kit/lazily';
import type { ExpressTabParams } from '../params';
import { screen } from '../screen';
import { tabScreens } from '../tabs/tabScreens';

/** These two open above the tabs too. */
export const ExpressCart = screen(() => import('@/pages/express/cart/ExpressCart'));
export const ExpressOrderHistoryList = screen(() => import('@/pages/express/orders/ExpressOrderHistoryList'));

/** The screen behind each tab of the express shop. */
export const expressTabScreens: Readonly<Record<keyof ExpressTabParams, LazyPart>> = {
  ExpressHomeScreen: screen(() => import('@/pages/express/home/ExpressHomeScreen')),
  Category: tabScreens.Category.component,
  OrderHistoryIndex: ExpressOrderHistoryList,
  Cart: ExpressCart,
};
