import type { LazyComponent } from '@/components/kit/lazyComponent';
import { HomeFallback } from '@/pages/home/HomeFallback';
import type { ScreenRules } from '../AppRouterIntercepts';
import type { TabRouteName } from '../params';
import { screen } from '../screen';

export interface TabScreen extends ScreenRules {
  /** The path of the screen's URL in the browser; ":itemCode" in it becomes the param of that name. */
  path?: string;
  component: LazyComponent;
}
/** Also opens above the tabs. */
export const MyList = screen(() => import('@/pages/wishlist/Wishlist'));

/** The screen behind each tab. */
export const tabScreens: Readonly<Record<TabRouteName, TabScreen>> = {
  Explore: { path: '', component: screen(() => import('@/pages/home/HomeScreen'), { Waiting: HomeFallback }) },
  Category: { path: 'category', component: screen(() => import('@/pages/category/CategoryMenuScreen')) },
  MyList: { path: 'lists', membersOnly: true, component: MyList },
  Cart: { membersOnly: true, component: screen(() => import('@/pages/cart/CartPage')) },
  Account: { path: 'account', membersOnly: true, component: screen(() => import('@/pages/account/tab/MyAccount')) },
};
