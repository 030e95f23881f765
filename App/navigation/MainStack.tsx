import { createNativeStackNavigator } from '@react-navigation/native-stack';
import type { ComponentType, PropsWithChildren } from 'react';
import { CashleafQrcode } from '@/components/account/CashleafQrcode';
import { ProductPage, type EmbeddedPdpProps } from '@/components/listing/split/ProductPage';
import { MaintainPage } from '@/components/shell/MaintainPage';
import { NetError } from '@/pages/start-up/NetError';
import type { RouteName, RouteParams } from './params';
import { Place } from './Place';
import { screen } from './screen';
import { StackNavigator } from './StackNavigator';
import { AdaptiveHomeTabs } from './tabs/AdaptiveHomeTabs';

const Stack = createNativeStackNavigator<RouteParams>();

const NeutralPage = screen(() => import('@/pages/neutral/NeutralPage'));
const ProductDetail = screen<EmbeddedPdpProps>(() => import('@/pages/product/ProductDetail'));

/** The route table: every screen but the tabs comes in through `screen(() => import(...))`. */
const routes: Record<RouteName, ComponentType> = {
  Tab: AdaptiveHomeTabs,
  Login: screen(() => import('@/pages/account/LoginPage')),
  MaintainPage,
  // Without a network no code can be loaded.
  NetError,
  NewsIndex: screen(() => import('@/pages/news/NewsIndex')),
  ThankYou: NeutralPage,
  Tutorial: screen(async () => ({ default: (await import('@/components/guide')).Tutorial })),
  UpgradeSuccess: NeutralPage,

  AdditionalProductList: NeutralPage,
  AddressAdd: NeutralPage,
  AvailableStore: NeutralPage,
  BuyItAgain: NeutralPage,
  CF1_FORCE_UPGRADE: NeutralPage,
  Cart: screen(() => import('@/pages/cart/CartPage')),
  BundleDetail: NeutralPage,
  CartShare: screen(() => import('@/pages/shared-list/CartShare')),
  CashleafQrcode,
  CheckoutSuccess: screen(() => import('@/pages/payment/CheckoutSuccess')),
  CouponList: NeutralPage,
  Delivery: NeutralPage,
  ECouponEVoucherDetail: NeutralPage,
  EStampDetail: NeutralPage,
  ExpressCart: NeutralPage,
  ExpressIntroScreen: NeutralPage,
  ExpressProductListScreen: NeutralPage,
  ExpressPromotionBrand: NeutralPage,
  ExpressTabs: NeutralPage,
  FlagshipStoreAvenueScreen: NeutralPage,
  FlagshipStoreScreen: NeutralPage,
  FlashSale: screen(() => import('@/pages/flash-sale/FlashSale')),
  GoodsDetailSwiperLarge: screen(() => import('@/pages/product/DetailSwiperLarge')),
  GrabCoupon: NeutralPage,
  InboxDetail: NeutralPage,
  MyListPage: NeutralPage,
  NewPromotionIndex: NeutralPage,
  FeedbackForm: NeutralPage,
  OrderDetail: NeutralPage,
  OrderHistoryIndex: NeutralPage,
  PhysicalOrderHistoryList: NeutralPage,
  ProductAddReview: screen(() => import('@/pages/product/reviews/AddReviewPage')),
  ProductDetail,
  ProductListing: screen(() => import('@/pages/listing/ProductListing')),
  ProductRating: NeutralPage,
  ProductReview: screen(() => import('@/pages/product/reviews/ProductReviewListPage')),
  PromotionBrand: NeutralPage,
  PromotionDetail: NeutralPage,
  PromotionIndex: screen(() => import('@/pages/home/PromotionIndex')),
  ScanAndGoScan: NeutralPage,
  Search: NeutralPage,
  SelectAddress: NeutralPage,
  SelectAllBrands: NeutralPage,
  SignUp: NeutralPage,
  SingleMultiBrandPromotionHelper: NeutralPage,
  StoreLocator: NeutralPage,
  VOPPromotionDetail: NeutralPage,
  Protocol: screen(() => import('@/pages/web-view/Protocol')),
  Webview: screen(() => import('@/pages/web-view/Webview')),
  WebviewTutorial: screen(() => import('@/pages/web-view/WebviewTutorial')),
  WebviewToCart: screen(() => import('@/pages/web-view/WebviewToCart')),
  WishList: NeutralPage,
  NotifyMe: NeutralPage,
  ProductCompareList: screen(() => import('@/pages/compare/ProdctCompareList')),
  AddOnOffers: screen(() => import('@/pages/add-on-offers/AddOnOffers')),
  AddOnOfferList: screen(() => import('@/pages/add-on-offers/AddOnOfferList')),
};

const place = ({ children }: PropsWithChildren) => <Place>{children}</Place>;
const productPage = (props: EmbeddedPdpProps) => <ProductDetail {...props} />;

/** A link in a web page opens another one above it, so that the way back leads to where the link was. */
const getId = ({ params }: { params?: object }) => JSON.stringify(params);

/** From one tab of a listing to the next nothing moves. */
const options = ({ route: { params } }: { route: { params?: object } }) =>
  params && 'noAnimation' in params && params.noAnimation === true ? ({ animation: 'none' } as const) : {};

export const MainStack = () => (
  <ProductPage value={productPage}>
    <StackNavigator headerMode="none" screenLayout={place}>
      {(Object.keys(routes) as RouteName[]).map((name) => (
        <Stack.Screen
          key={name}
          name={name}
          component={routes[name]}
          options={name === 'ProductListing' ? options : undefined}
          getId={name === 'WebviewToCart' ? getId : undefined}
        />
      ))}
    </StackNavigator>
  </ProductPage>
);
