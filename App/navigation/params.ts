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
  /** The screen that asked for the login, to return to. */
  Login: { name?: string; params?: object } | undefined;
  MaintainPage: undefined;
  NewsIndex: undefined;
  NetError: { name?: string; params?: object } | undefined;
  ThankYou: { username: string; password: string } | undefined;
  Tutorial: undefined;
  UpgradeSuccess: undefined;
};
export type RouteName = keyof RouteParams;
