import type { ComponentType } from 'react';
import type { TabRouteName } from '../params';
import { screen } from '../screen';

const NeutralPage = screen(() => import('@/pages/neutral/NeutralPage'));

/** The screen behind each tab. */
export const tabScreens: Record<TabRouteName, ComponentType> = {
  Explore: screen(() => import('@/pages/home/HomeScreen')),
  Category: screen(() => import('@/pages/category/CategoryMenuScreen')),
  MyList: NeutralPage,
  Cart: screen(() => import('@/pages/cart/CartPage')),
  Account: NeutralPage,
};
