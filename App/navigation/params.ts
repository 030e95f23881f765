import type { NavigatorScreenParams } from '@react-navigation/native';
import type { BundleComponent } from '@/services/home/records';
import type { ListPair, VantroParams } from '@/analytics/events/records';
import type { Product } from '@/services/product/records';

export type TabParams = {
  Explore: undefined;
  Category: undefined;
  MyList: undefined;
  Cart: undefined;
  Account: undefined;
};
export type TabName = keyof TabParams;

/** A product, and what is known of it before its page has loaded. */
export interface ProductDetailParams {
  itemCode: string;
  baseProductData?: Product;
  /** The list that it was found in, and its place there. */
  itemListData?: ListPair;
  itemIndex?: number;
  searchType?: string;
  vantroParams?: VantroParams;
  isExpressDelivery?: boolean;
}

/** Every screen by its route name, with the parameters that it takes. */
export type RouteParams = {
  Tab: NavigatorScreenParams<TabParams> | undefined;
  /** The screen that asked for the login, to return to. */
  Login: { name?: string; params?: object } | undefined;
  /** What waits for a way of delivery; `resetQuantity` is called when the shopper turns back. */
  Delivery: { comeFrom?: string; isCCMethod?: boolean; resetQuantity?: () => void } | undefined;
  ProductDetail: ProductDetailParams | undefined;
  ProductListing: { categoryCode?: string } | undefined;
  FlashSale: undefined;
  BundleDetail: { data: BundleComponent };
  PromotionBrand: { brandCode: string };
  /** Opens the page of the brand that is chosen. */
  SelectAllBrands: { searchForBrandDetail: 'Y' };
  MaintainPage: undefined;
  NewsIndex: undefined;
  NetError: { name?: string; params?: object } | undefined;
  ThankYou: { username: string; password: string } | undefined;
  Tutorial: undefined;
  UpgradeSuccess: undefined;
};
export type RouteName = keyof RouteParams;
