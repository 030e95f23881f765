import type { NavigatorScreenParams } from '@react-navigation/native';

export type TabParams = {
  Explore: undefined;
  Category: undefined;
  MyList: undefined;
  Cart: undefined;
  Account: undefined;
};
export type TabName = keyof TabParams;

/** Every screen by its route name, with the parameters that it takes. */
export type RouteParams = {
  Tab: NavigatorScreenParams<TabParams> | undefined;
};
export type RouteName = keyof RouteParams;
