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
  /** The screen that asked for the login, to return to, unless `onSuccess` goes on by itself. */
  Login: { name?: string; params?: object; cameFrom?: string; onSuccess?: () => void } | undefined;
  /** Stands above the tabs, unlike the tab of that name. */
  Cart: { cameFrom?: string } | undefined;
  CashleafQrcode: undefined;
  Delivery: { comeFrom?: string; isCCMethod?: boolean } | undefined;
  ExpressProductListScreen: { categoryCode?: string } | undefined;
  ExpressPromotionBrand: { brandCode?: string } | undefined;
  MyListPage: undefined;
  ProductListing: { categoryCode?: string } | undefined;
  PromotionBrand: { brandCode: string };
  Search: { placeHolder?: string } | undefined;
  MaintainPage: undefined;
  NewsIndex: undefined;
  NetError: { name?: string; params?: object } | undefined;
  ThankYou: { username: string; password: string } | undefined;
  Tutorial: undefined;
  UpgradeSuccess: undefined;
};
export type RouteName = keyof RouteParams;
