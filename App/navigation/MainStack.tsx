import { createNativeStackNavigator } from '@react-navigation/native-stack';
import type { ComponentType } from 'react';
import { withAppIntercepts } from './AppRouterIntercepts';
import type { RouteName, RouteParams } from './params';
import { screen } from './screen';
import { AdaptiveHomeTabs } from './tabs/AdaptiveHomeTabs';

const Stack = createNativeStackNavigator<RouteParams>();

const NeutralPage = screen(() => import('@/pages/neutral/NeutralPage'));

/** The route table: every screen but the tabs comes in through `screen(() => import(...))`. */
const routes: Record<RouteName, ComponentType> = {
  Tab: AdaptiveHomeTabs,
  Login: screen(() => import('@/pages/account/LoginPage')),
  Cart: NeutralPage,
  MyListPage: NeutralPage,
  MaintainPage: NeutralPage,
  NewsIndex: screen(() => import('@/pages/news/NewsIndex')),
  NetError: NeutralPage,
  ThankYou: NeutralPage,
  UpgradeSuccess: NeutralPage,
};

export const MainStack = () => (
  <Stack.Navigator UNSTABLE_router={withAppIntercepts} screenOptions={{ headerShown: false }}>
    {(Object.keys(routes) as RouteName[]).map((name) => (
      <Stack.Screen key={name} name={name} component={routes[name]} />
    ))}
  </Stack.Navigator>
);
