import type { NavigatorScreenParams } from '@react-navigation/native';
import type { Address } from '@/services/account/records';
import type { VoucherInfo } from '@/store/coupons/slice';

export type TabParams = {
  /** The page label of one of the home page's own tabs. */
  Explore: { code?: string } | undefined;
  Category: undefined;
  MyList: undefined;
  Cart: undefined;
  Account: undefined;
};
export type TabName = keyof TabParams;

/** Every screen by its route name, with the parameters that it takes. */
export type RouteParams = {
  Tab: (NavigatorScreenParams<TabParams> & { isFromDeepLink?: boolean; code?: string }) | undefined;
  /** The screen that asked for the login, to return to, unless `onSuccess` goes on by itself. */
  Login: { name?: string; params?: object; cameFrom?: string; onSuccess?: () => void } | undefined;
  MaintainPage: undefined;
  NewsIndex: undefined;
  NetError: { name?: string; params?: object } | undefined;
  ThankYou: { username: string; password: string } | undefined;
  Tutorial: undefined;
  UpgradeSuccess: undefined;

  AdditionalProductList: { orderCode: string; isDeepLink?: boolean };
  AddressAdd: { isBilling?: boolean; emptyAddress?: boolean; comeFrom?: string };
  BuyItAgain: undefined;
  CF1_FORCE_UPGRADE: { upgradeToken?: string };
  /** Stands above the tabs, unlike the tab of that name. */
  Cart: undefined;
  CartShare: { id: string; shareType: 'shareCart' | 'wishlist'; value?: string };
  CouponList: { contentType?: string } | undefined;
  ECouponEVoucherDetail: { coupon: VoucherInfo; isOpenQRCode?: boolean };
  EStampDetail: { estampType: string };
  ExpressIntroScreen: { showTryNowBtn?: boolean } | undefined;
  ExpressPromotionBrand: { contentType?: string; value?: string; comeFrom?: string };
  ExpressTabs: { expressDefaultAddress?: Address } | undefined;
  FlagshipStoreAvenueScreen: undefined;
  FlagshipStoreScreen: {
    path?: string;
    storeCode?: string;
    categoryCode?: string;
    /** The tab to show: 1 products, 2 about the store. */
    index?: number;
    routeFrom?: string;
  };
  FlashSale: undefined;
  GrabCoupon: { openDetails?: string } | undefined;
  InboxDetail: { value: true; id: string };
  OrderDetail: { orderNo: string; isExpressDelivery?: boolean; comeFrom?: string };
  OrderHistoryIndex: { navigateToDetail?: boolean; boOrderCode?: string } | undefined;
  PhysicalOrderHistoryList: undefined;
  ProductDetail: { itemCode: string; isExpressDelivery?: boolean };
  ProductListing: { categoryCode?: string; originalPathValue?: string; filterType?: string; ranking?: unknown };
  ProductRating: undefined;
  PromotionBrand: { brandCode: string; isExpressDelivery?: boolean };
  PromotionDetail: { promotionType?: string; promotionName?: string };
  PromotionIndex: undefined;
  ScanAndGoScan: { scanResult?: string };
  Search: undefined;
  SelectAddress: { comeFrom?: string; canGoBack?: boolean };
  SignUp: undefined;
  SingleMultiBrandPromotionHelper: { url: string };
  StoreLocator: undefined;
  VOPPromotionDetail: { value: string };
  WebviewToCart:
    | {
        value?: string;
        title?: { lang?: string; en?: string; zt?: string; zh?: string };
        isHideCart?: boolean;
        isPdf?: boolean;
        isExpressDelivery?: boolean;
        params?: object;
      }
    | undefined;
  WishList: undefined;
};
export type RouteName = keyof RouteParams;
