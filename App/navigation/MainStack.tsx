import { createNativeStackNavigator } from '@react-navigation/native-stack';
import type { ComponentType } from 'react';
import { MaintainPage } from '@/components/shell/MaintainPage';
import { NetError } from '@/pages/start-up/NetError';
import type { RouteName, RouteParams } from './params';
import { screen } from './screen';
import { Tabs } from './Tabs';

const Stack = createNativeStackNavigator<RouteParams>();

const NeutralPage = screen(() => import('@/pages/neutral/NeutralPage'));

/** The route table: every screen but the tabs comes in through `screen(() => import(...))`. */
const routes: Record<RouteName, ComponentType> = {
  Tab: Tabs,
  Login: NeutralPage,
  Delivery: NeutralPage,
  ProductDetail: NeutralPage,
  ProductListing: NeutralPage,
  FlashSale: screen(() => import('@/pages/flash-sale/FlashSale')),
  BundleDetail: NeutralPage,
  PromotionBrand: NeutralPage,
  SelectAllBrands: NeutralPage,
  MaintainPage,
  // Without a network no code can be loaded.
  NetError,
  NewsIndex: screen(() => import('@/pages/news/NewsIndex')),
  ThankYou: NeutralPage,
  Tutorial: screen(async () => ({ default: (await import('@/components/guide')).Tutorial })),
  UpgradeSuccess: NeutralPage,
};

export const MainStack = () => (
  <Stack.Navigator screenOptions={{ headerShown: false }}>
    {(Object.keys(routes) as RouteName[]).map((name) => (
      <Stack.Screen key={name} name={name} component={routes[name]} />
    ))}
  </Stack.Navigator>
);
