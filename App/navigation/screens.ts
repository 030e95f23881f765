/*
 * Defines the table that maps each route name to its component and its navigation rules, and
 * registers it when the module is first imported. An entry either wraps a dynamic import with
 * `screen`, so that the page's code is fetched on demand, or uses a component that is imported
 * here directly. Because the table is a `Record` over `RouteName`, the type checker rejects a
 * missing or an unknown name. At the end the tab entries and this table are merged and passed to
 * `setScreenRules`. For a name in both, the entry here replaces the tab's entry as a whole, not
 * field by field.
 */
import { CashleafQrcode } from '@/components/account/LazyCode';
import { MaintainPage } from '@/components/shell/MaintainPage';
import type { EmbeddedPdpProps } from '@/components/split/ProductPage';
import { Env, getEnv } from '@/config/EnvConfig';
import { NetError } from '@/pages/start-up/NetError';
import { setScreenRules } from './AppRouterIntercepts';
import { ExpressCart, ExpressOrderHistoryList } from './express/expressTabScreens';
import type { RouteName } from './params';
import { screen, Spinner } from './screen';
import { AdaptiveHomeTabs } from './tabs/AdaptiveHomeTabs';
import { MyList, tabScreens, type TabScreen } from './tabs/tabScreens';
import {
  expressListQuery,
  expressOfferQuery,
  introQuery,
  listingQuery,
  promotionQuery,
  searchQuery,
  storeQuery,
  tagQuery,
  topicQuery,
  type UrlQuery,
} from './urlQuery';

/**
 * The params are typed only as some object, since these helpers serve routes with different
 * params. Each option helper therefore first tests that `params` exists, because `in` throws on
 * undefined, then that the key is present, and only then its value. A route opened without params
 * passes through `withoutAnimation`, `withoutStep` and `withoutSwipeOnEntry` as an empty object,
 * which changes no option. The type checker does not link the key names to `params.ts`, so
 * renaming `noAnimation`, `keyword` or `comeFrom` there would silently turn the matching helper
 * off.
 */
type Route = { params?: object };
/**
 * Adds what only this table needs to the fields of `TabScreen`, such as `path`, `membersOnly`,
 * `worksOffline` and `component`. An entry without a `path` has no URL of its own. In a path, a
 * part such as `:orderNo` is a param, and a question mark makes it optional, so
 * `products/:categoryCode?` also covers plain `products`. The names of these parts must agree with
 * the route's params. `LibraryDemo` gets its path through a spread: outside the sandbox the spread
 * value is `false`, which adds no key, so the screen exists there without a URL.
 */
interface Screen extends TabScreen {
  /** The query of the screen's URL. */
  query?: UrlQuery;
  /**
   * Gets the current route, so the answer can depend on its params. The literal types mean that an
   * entry can only switch the animation or the gesture off; an empty object leaves the navigator's
   * defaults. For `ProductListing`, `noAnimation: true` gives `animation: 'none'`, while a missing
   * key or the string 'true' gives an empty object, because the test is strict. For `Search`, a
   * keyword of 'tea' removes the animation and an undefined keyword keeps it. The helpers need `as
   * const`, since 'none' would otherwise widen to `string` and no longer fit this type.
   */
  options?: (props: { route: Route }) => { animation?: 'none'; gestureEnabled?: false };
  /**
   * React Navigation compares these ids when it navigates to a screen: a different id gives a
   * separate route of the same name instead of new params for the existing one. Only
   * `WebviewToCart` sets it, through `byParams`, so equal params lead to the same page and
   * different ones stack up. The id is the JSON text, so the order of the keys counts: the same
   * values written in another order make another id. Without params, `JSON.stringify` returns
   * undefined, which is why the result may be undefined.
   */
  getId?: (route: Route) => string | undefined;
}

/** Lets callers open a screen without an animation, for example to switch between the tabs of a listing. */
const withoutAnimation = ({ route: { params } }: { route: Route }) =>
  params && 'noAnimation' in params && params.noAnimation === true ? ({ animation: 'none' } as const) : {};

/** The results appear in place of the keywords, without an animation. */
const withoutStep = ({ route: { params } }: { route: Route }) =>
  params && 'keyword' in params && params.keyword !== undefined ? ({ animation: 'none' } as const) : {};

/** Swiping back would open the usual shop with the express cart. */
const withoutSwipe = () => ({ gestureEnabled: false }) as const;
/** On the way into the express shop, its cart is already the current one. */
const withoutSwipeOnEntry = ({ route: { params } }: { route: Route }) =>
  params && 'comeFrom' in params && (params.comeFrom === 'Tab' || params.comeFrom === 'addAddress')
    ? withoutSwipe()
    : {};

/** A link in a web page opens another one above it, so that Back returns to the page with the link. */
const byParams = ({ params }: Route) => JSON.stringify(params);

/** For pages whose header has the page's background colour. */
const light = { isLight: true };

/**
 * Shared by the entries `TimeslotSelect` and `CCSTimeslotSelect`, so that both routes use one
 * wrapper around one page. The shared components must stand above `screens`, because the table
 * reads them while the module is evaluated, and a `const` that is read before its declaration
 * throws. A loader has to resolve to an object with the component as `default`. A page module with
 * a default export fits as it is; the `Tutorial` entry builds such an object from a named export.
 * With no look given, the placeholder gets the coloured header and light icons, or dark ones in
 * the express theme.
 */
const TimeslotSelect = screen(() => import('@/pages/checkout/choices/TimeslotSelect'));
/**
 * `Spinner` replaces only the loading state, so no placeholder header and no back button appear
 * while the tabs load. The failed state still comes from the default look: if loading fails in a
 * stack, the coloured header appears with the retry button, and with a back button if there is a
 * screen to go back to. The import in the loader keeps the tab navigator's module out of this
 * module's static imports, unlike `ExpressCart` and `ExpressOrderHistoryList`, which are imported
 * at the top.
 */
const ExpressTabs = screen(() => import('./express/ExpressTabs'), { Waiting: Spinner });
/**
 * Used by `CF1_BIND_CARD`, `CF2_ZODUDERI_FLAG_N` and `FIRST_SIGNIN`, whose entries are otherwise
 * identical: none has a URL or is limited to members. A change to the loader or the look here
 * reaches all three routes. `CF1_FORCE_UPGRADE` has a similar name but loads a different form, so
 * it is not affected.
 */
const CashleafGeneralForm = screen(() => import('@/pages/account/membership/CashleafGeneralForm'));
/**
 * One loader for two wrappers: `EmbeddedProduct` shows a bare spinner while it waits, and the
 * `ProductDetail` route shows the light header. The looks differ, so the wrappers cannot be one
 * component, but `import()` of the same module yields the same instance, so once either has loaded
 * the code the other does not evaluate it again. It is a function, not a promise, so defining the
 * two wrappers does not itself start the import. `EmbeddedProduct` also fixes its props to
 * `EmbeddedPdpProps`, which makes the compiler check that the page's default export accepts them.
 */
const loadProduct = () => import('@/pages/product/ProductDetail');
/** The product page that is shown beside a list, below a header that spans both. */
export const EmbeddedProduct = screen<EmbeddedPdpProps>(loadProduct, { Waiting: Spinner });

/** Everything about a screen except its params (`params.ts`). */
export const screens: Readonly<Record<RouteName, Screen>> = {
  Tab: { worksOffline: true, component: AdaptiveHomeTabs },
  Login: { path: 'login', component: screen(() => import('@/pages/account/login/LoginPage')) },
  DeleteAccountPage: {
    membersOnly: true,
    component: screen(() => import('@/pages/account/deletion/DeleteAccountPage')),
  },
  DeleteAccountReasonPage: {
    membersOnly: true,
    component: screen(() => import('@/pages/account/deletion/DeleteAccountReasonPage')),
  },
  MyProfile: {
    path: 'profile',
    membersOnly: true,
    component: screen(() => import('@/pages/account/profile/MyProfile')),
  },
  '/register/linkcard/verify': {
    component: screen(() => import('@/pages/account/membership/CashleafUpgradeMemberInfoForm')),
  },
  CF1_BIND_CARD: { component: CashleafGeneralForm },
  CF1_FORCE_UPGRADE: {
    component: screen(() => import('@/pages/account/membership/CashleafUpgradeMemberEmailForm')),
  },
  CF2_ZODUDERI_FLAG_N: { component: CashleafGeneralForm },
  CF_LINK_CARD_ERROR: { component: screen(() => import('@/pages/account/membership/LinkCardError')) },
  CheckEmail: { component: screen(() => import('@/pages/account/membership/CheckEmail')) },
  FIRST_SIGNIN: { component: CashleafGeneralForm },
  SignUp: { path: 'sign-up', component: screen(() => import('@/pages/account/membership/SignUp')) },
  ThankYou: { component: screen(() => import('@/pages/account/membership/ThankYou')) },
  AboutUs: { path: 'about', component: screen(() => import('@/pages/account/settings/AboutUs'), light) },
  Setting: { path: 'settings', component: screen(() => import('@/pages/account/settings/Setting'), light) },
  UpgradeCashleaf: {
    path: 'link-card',
    membersOnly: true,
    component: screen(() => import('@/pages/account/upgrade/UpgradeCashleaf')),
  },
  AppRatingThankYou: { component: screen(() => import('@/pages/account/upgrade/AppRatingThankYou')) },
  UpgradeSuccess: { component: screen(() => import('@/pages/account/upgrade/UpgradeSuccess')) },
  ContactUsThankyou: { component: screen(() => import('@/pages/forms/ContactUsThankyou')) },
  MaintainPage: { worksOffline: true, component: MaintainPage },
  NetError: { worksOffline: true, component: NetError },
  NewsIndex: { path: 'messages', component: screen(() => import('@/pages/news/NewsIndex')) },
  RecipientInformation: {
    membersOnly: true,
    component: screen(() => import('@/pages/checkout/choices/RecipientInformation')),
  },
  TimeslotSelect: { membersOnly: true, component: TimeslotSelect },
  Tutorial: { component: screen(async () => ({ default: (await import('@/components/guide')).Tutorial })) },
  AddressSelect: { membersOnly: true, component: screen(() => import('@/pages/checkout/choices/AddressSelect')) },
  Cart: { path: 'cart', membersOnly: true, component: screen(() => import('@/pages/cart/CartPage')) },
  CartEdit: { options: withoutAnimation, component: screen(() => import('@/pages/cart/edit/CartEdit')) },
  CartShare: { path: 'shared/:shareType/:id', component: screen(() => import('@/pages/shared-list/CartShare')) },
  CashleafQrcode: { path: 'member-code', membersOnly: true, worksOffline: true, component: CashleafQrcode },
  Checkout: {
    path: 'checkout/:orderCode?',
    membersOnly: true,
    component: screen(() => import('@/pages/checkout/CheckoutPage')),
  },
  CheckoutPaymentGateway: {
    membersOnly: true,
    component: screen(() => import('@/pages/payment/CheckoutPaymentGateway'), light),
  },
  CheckoutEcouponsList: {
    path: 'checkout/coupons',
    membersOnly: true,
    component: screen(() => import('@/pages/checkout/offers/CheckoutEcouponsList')),
  },
  CouponDetail: { membersOnly: true, component: screen(() => import('@/pages/coupons/CouponDetail'), light) },
  CheckoutSuccess: { component: screen(() => import('@/pages/payment/CheckoutSuccess'), light) },
  CitiIntro: { membersOnly: true, component: screen(() => import('@/pages/bank-offers/CitiIntro'), light) },
  CitiPointVerifyFail: {
    membersOnly: true,
    component: screen(() => import('@/pages/bank-offers/CitiPointVerifyFail'), light),
  },
  CitiPointVerifyIdentity: {
    membersOnly: true,
    component: screen(() => import('@/pages/bank-offers/VerifyIdentity')),
  },
  PointsDetails: {
    path: 'points',
    membersOnly: true,
    component: screen(() => import('@/pages/account/points/PointsDetails')),
  },
  DbsWeb: { membersOnly: true, component: screen(() => import('@/pages/bank-offers/DbsWeb')) },
  PointRedeem: { membersOnly: true, component: screen(() => import('@/pages/bank-offers/PointRedeem')) },
  RedeemSuccess: { membersOnly: true, component: screen(() => import('@/pages/bank-offers/RedeemSuccess'), light) },
  AddressAdd: { membersOnly: true, component: screen(() => import('@/pages/delivery/AddressAdd')) },
  AddressBook: {
    path: 'address-book',
    membersOnly: true,
    component: screen(() => import('@/pages/delivery/AddressBook')),
  },
  SelectAddress: {
    membersOnly: true,
    options: withoutSwipeOnEntry,
    component: screen(() => import('@/pages/delivery/SelectAddress')),
  },
  SmartAddress: { component: screen(() => import('@/pages/delivery/SmartAddress')) },
  Delivery: { path: 'delivery', component: screen(() => import('@/pages/delivery/Delivery')) },
  ChangePassword: {
    path: 'password',
    membersOnly: true,
    component: screen(() => import('@/pages/account/passwords/ChangePassword')),
  },
  CorporatePurchase: { path: 'companies', component: screen(() => import('@/pages/forms/CorporatePurchase')) },
  EnquireForm: {
    path: 'order-question/:trimmedCode?',
    membersOnly: true,
    component: screen(() => import('@/pages/forms/EnquireForm'), light),
  },
  FeedbackForm: { path: 'feedback', component: screen(() => import('@/pages/forms/FeedbackForm')) },
  FlashSale: { path: 'flash-sale', component: screen(() => import('@/pages/promotions/flash-sale/FlashSale')) },
  ForgetPasswordStepFormPage: {
    component: screen(() => import('@/pages/account/passwords/ForgetPasswordStepFormPage')),
  },
  DetailDeliveryTooltip: { component: screen(() => import('@/pages/product/more/DetailDeliveryTooltip'), light) },
  ForgotPassword: {
    path: 'forgotten-password',
    component: screen(() => import('@/pages/account/passwords/ForgotPassword')),
  },
  GoodsDetailSwiperLarge: { component: screen(() => import('@/pages/product/DetailSwiperLarge'), light) },
  ProductAddReview: { component: screen(() => import('@/pages/product/reviews/AddReviewPage'), light) },
  ProductDetail: { path: 'product/:itemCode', component: screen(loadProduct, light) },
  ProductListing: {
    path: 'products/:categoryCode?',
    query: listingQuery,
    options: withoutAnimation,
    component: screen(() => import('@/pages/listing/ProductListing')),
  },
  ProductListDetail: {
    membersOnly: true,
    component: screen(() => import('@/pages/checkout/products/ProductListDetail')),
  },
  ProductReview: { component: screen(() => import('@/pages/product/reviews/ProductReviewListPage'), light) },
  PromotionCouponCashleafBank: {
    membersOnly: true,
    component: screen(() => import('@/pages/checkout/promotion-code/PromotionCouponCashleafBank')),
  },
  CheckoutCoupons: { membersOnly: true, component: screen(() => import('@/pages/checkout/offers/CheckoutCoupons')) },
  PayUrlGatewayScreen: {
    membersOnly: true,
    component: screen(() => import('@/pages/payment/PayUrlGatewayScreen'), light),
  },
  ReceivedOffer: { membersOnly: true, component: screen(() => import('@/pages/checkout/offers/ReceivedOffer')) },
  PromotionCodeForm: {
    membersOnly: true,
    component: screen(() => import('@/pages/checkout/promotion-code/PromotionCodeForm')),
  },
  PromotionListingPage: { component: screen(() => import('@/pages/product/promotions/PromotionListingPage'), light) },
  PromotionIndex: { path: 'promotions', component: screen(() => import('@/pages/home/PromotionIndex')) },
  RewardsRedemptionPage: {
    path: 'product/:itemCode/rewards',
    component: screen(() => import('@/pages/product/promotions/RewardsRedemptionPage')),
  },
  Protocol: { component: screen(() => import('@/pages/web-view/Protocol')) },
  ResetPassword: { component: screen(() => import('@/pages/account/passwords/ResetPassword')) },
  UpgradeLinkAccount: { component: screen(() => import('@/pages/account/upgrade/UpgradeLinkAccount')) },
  UpgradeMembersship: { component: screen(() => import('@/pages/account/upgrade/UpgradeMembersship')) },
  Webview: { component: screen(() => import('@/pages/web-view/Webview'), light) },
  WebviewTutorial: { component: screen(() => import('@/pages/web-view/WebviewTutorial')) },
  WebviewEstamps: { membersOnly: true, component: screen(() => import('@/pages/coupons/stamps/WebviewEstamps')) },
  WebviewToCart: { getId: byParams, component: screen(() => import('@/pages/web-view/WebviewToCart')) },
  CCSTimeslotSelect: { membersOnly: true, component: TimeslotSelect },
  BuyTogetherList: { component: screen(() => import('@/pages/product/promotions/BuyTogetherList'), light) },
  BuyItAgain: {
    path: 'buy-it-again',
    membersOnly: true,
    component: screen(() => import('@/pages/buy-it-again/BuyItAgain')),
  },
  ProductCompareList: { component: screen(() => import('@/pages/compare/ProdctCompareList'), light) },
  AddOnOffers: { component: screen(() => import('@/pages/cart/add-on-offers/AddOnOffers')) },
  AddOnOfferList: { component: screen(() => import('@/pages/cart/add-on-offers/AddOnOfferList'), light) },
  AdditionalProductList: {
    path: 'orders/:orderCode/add',
    membersOnly: true,
    component: screen(() => import('@/pages/orders/additional/AdditionalProductList')),
  },
  AvailableStore: { component: screen(() => import('@/pages/delivery/stores/AvailableStore')) },
  BundleDetail: { path: 'bundles/:uid', component: screen(() => import('@/pages/promotions/BundleDetail')) },
  PromotionBundle: { path: 'bundles', component: screen(() => import('@/pages/promotions/PromotionBundle')) },
  CheckoutPageAdditionalOrderSelectedItems: {
    membersOnly: true,
    component: screen(() => import('@/pages/orders/additional/CheckoutPageAdditionalOrderSelectedItems')),
  },
  ContactUs: { path: 'contact', component: screen(() => import('@/pages/account/contact/ContactUs'), light) },
  CouponList: { path: 'coupons', membersOnly: true, component: screen(() => import('@/pages/coupons/Coupons')) },
  CreditCard: {
    path: 'cards',
    membersOnly: true,
    component: screen(() => import('@/pages/account/cards/CreditCard')),
  },
  // No URL: the voucher is as good as money, and URLs are stored in the browser's history.
  ECouponEVoucherDetail: {
    membersOnly: true,
    component: screen(() => import('@/pages/coupons/voucher/ECouponEVoucherDetail')),
  },
  EStampDetail: {
    path: 'stamps/:estampType',
    membersOnly: true,
    component: screen(() => import('@/pages/coupons/stamps/EStampDetail'), light),
  },
  EStampList: {
    path: 'stamps',
    membersOnly: true,
    component: screen(() => import('@/pages/coupons/stamps/EStampList')),
  },
  ExpressCart: { path: 'express/my-cart', membersOnly: true, component: ExpressCart },
  ExpressIntroScreen: {
    path: 'express/about',
    query: introQuery,
    component: screen(() => import('@/pages/express/intro/ExpressIntroScreen'), light),
  },
  ExpressOrderHistoryList: { path: 'express/my-orders', membersOnly: true, component: ExpressOrderHistoryList },
  ExpressProductListScreen: {
    path: 'express/products/:categoryCode?',
    query: expressOfferQuery,
    membersOnly: true,
    component: screen(() => import('@/pages/express/list/ExpressProductListScreen')),
  },
  ExpressPromotionBrand: {
    path: 'express/brands/:brandCode?',
    query: expressListQuery,
    membersOnly: true,
    component: screen(() => import('@/pages/express/brand/ExpressPromotionBrand')),
  },
  ExpressSearchScreen: {
    path: 'express/search/:keyword?',
    options: withoutStep,
    membersOnly: true,
    component: screen(() => import('@/pages/express/search/ExpressSearchScreen')),
  },
  ExpressTabs: { path: 'express', membersOnly: true, options: withoutSwipe, component: ExpressTabs },
  FlagshipStoreAvenueScreen: {
    path: 'brand-stores',
    component: screen(() => import('@/pages/flagship/avenue/FlagshipStoreAvenueScreen')),
  },
  FlagshipStoreScreen: {
    path: 'brand-stores/:storeCode/:categoryCode?',
    query: storeQuery,
    component: screen(() => import('@/pages/flagship/FlagshipStoreScreen')),
  },
  GrabCoupon: {
    path: 'free-coupons/:openDetails?',
    component: screen(() => import('@/pages/coupons/grab/GrabCoupon')),
  },
  Inbox: { membersOnly: true, component: screen(() => import('@/pages/account/inbox/Inbox')) },
  InboxDetail: { membersOnly: true, component: screen(() => import('@/pages/account/inbox/InboxDetail')) },
  LibraryDemo: {
    // Only developers need it.
    ...(getEnv() === Env.SANDBOX && { path: 'library' }),
    component: screen(() => import('@/pages/library/LibraryDemo'), light),
  },
  MyList: { path: 'lists-to-buy', membersOnly: true, component: screen(() => import('@/pages/wishlist/MyList')) },
  MyListPage: { path: 'my-list', membersOnly: true, component: MyList },
  NewPromotionIndex: {
    path: 'deals',
    component: screen(() => import('@/pages/promotions/NewPromotionsIndex')),
  },
  OrderDetail: {
    path: 'orders/:orderNo',
    membersOnly: true,
    component: screen(() => import('@/pages/orders/detail/OrderDetail')),
  },
  OrderHistoryIndex: {
    path: 'orders',
    membersOnly: true,
    component: screen(() => import('@/pages/orders/history/OrderHistoryIndex')),
  },
  PhysicalOrderHistoryList: {
    path: 'receipts',
    membersOnly: true,
    component: screen(() => import('@/pages/orders/receipts/PhysicalOrders')),
  },
  PurchasedItem: {
    path: 'orders/:orderNo/buy-again',
    membersOnly: true,
    component: screen(() => import('@/pages/orders/again/PurchasedItem')),
  },
  RatingOrder: {
    path: 'orders/:orderNo/rate',
    membersOnly: true,
    component: screen(() => import('@/pages/orders/rating/RatingOrder'), light),
  },
  OrderList: { membersOnly: true, component: screen(() => import('@/pages/orders/older/OrderList')) },
  RateNow: {
    path: 'orders/:orderNo/rate-all',
    membersOnly: true,
    component: screen(() => import('@/pages/orders/older/RateNow')),
  },
  Reorder: {
    path: 'reorder/:storeCode/:itemCodes',
    membersOnly: true,
    component: screen(() => import('@/pages/orders/older/Reorder')),
  },
  AddDeliveryReview: {
    path: 'orders/:orderNo/delivery',
    membersOnly: true,
    component: screen(() => import('@/pages/orders/survey/AddDeliveryReview')),
  },
  InAppSurveyWebView: {
    membersOnly: true,
    component: screen(() => import('@/pages/orders/survey/InAppSurveyWebView')),
  },
  ProductRating: {
    path: 'ratings',
    membersOnly: true,
    component: screen(() => import('@/pages/product/reviews/ProductRating')),
  },
  FavoriteBrand: {
    path: 'favourite-brands',
    component: screen(() => import('@/pages/promotions/FavoriteBrand')),
  },
  PromotionBrand: {
    path: 'brands/:brandCode',
    component: screen(() => import('@/pages/listing/promotions/PromotionBrand')),
  },
  PromotionDetail: {
    path: 'picks/:promotionType?',
    component: screen(() => import('@/pages/promotions/PromotionDetail')),
  },
  PromotionPlp: { path: 'promotions/:promoId', component: screen(() => import('@/pages/promotions/PromotionPlp')) },
  TopicDetail: {
    path: 'topics/:topicId',
    query: topicQuery,
    component: screen(() => import('@/pages/listing/promotions/TopicDetail')),
  },
  HashTagPlp: {
    path: 'tags',
    query: tagQuery,
    component: screen(() => import('@/pages/listing/promotions/HashTagPlp')),
  },
  RecentlyViewed: { path: 'recently-viewed', component: screen(() => import('@/pages/wishlist/RecentlyViewed')) },
  Scan: { path: 'scan', component: screen(() => import('@/pages/scan/ScanPage')) },
  ImageResult: { component: screen(() => import('@/pages/search/image/ImageResult')) },
  ScanResult: { component: screen(() => import('@/pages/scan/ScanResult')) },
  CheckoutSagPaymentGateway: {
    membersOnly: true,
    component: screen(() => import('@/pages/scan/scan-and-go/PaymentGateway')),
  },
  ScanAndGoIndex: { path: 'scan-and-go', component: screen(() => import('@/pages/scan/scan-and-go/ScanAndGoIndex')) },
  ScanAndGoScan: {
    path: 'scan-and-go/store/:scanResult?',
    membersOnly: true,
    component: screen(() => import('@/pages/scan/scan-and-go/ScanAndGoShell')),
  },
  TutorialPage: { path: 'scan/help', component: screen(() => import('@/pages/scan/TutorialPage')) },
  Search: {
    path: 'search/:keyword?',
    query: searchQuery,
    options: withoutStep,
    component: screen(() => import('@/pages/search/SearchScreen')),
  },
  SearchResult: { component: screen(() => import('@/pages/search/image/SearchResult')) },
  PrivateMoreBrandToItemFilter: { component: screen(() => import('@/pages/brands/MoreBrands'), light) },
  SelectAllCategories: { component: screen(() => import('@/pages/filters/CategoryPicker'), light) },
  SelectAllOrigins: { component: screen(() => import('@/pages/filters/OriginPicker'), light) },
  SelectAllTypes: { component: screen(() => import('@/pages/filters/TypePicker'), light) },
  SelectAllBrands: { path: 'brands', component: screen(() => import('@/pages/brands/SearchAllBrands'), light) },
  SingleMultiBrandPromotionHelper: {
    path: 'offers',
    query: promotionQuery,
    component: screen(() => import('@/pages/listing/promotions/SingleMultiBrandPromotionHelper')),
  },
  Region: { component: screen(() => import('@/pages/delivery/stores/Region'), light) },
  StoreOfferList: { component: screen(() => import('@/pages/delivery/stores/StoreOfferList'), light) },
  StampList: {
    path: 'stamp-cards',
    membersOnly: true,
    component: screen(() => import('@/pages/coupons/stamps/Stamps')),
  },
  StoreLocator: { path: 'stores', component: screen(() => import('@/pages/delivery/stores/StoreLocator')) },
  VOPPromotionDetail: { component: screen(() => import('@/pages/bank-offers/VOPPromotionDetail'), light) },
  VOPEnrolCard: { membersOnly: true, component: screen(() => import('@/pages/bank-offers/VOPEnrolCard')) },
  VOPLinkCardLoading: { membersOnly: true, component: screen(() => import('@/pages/bank-offers/VOPLinkCardLoading')) },
  VOPSMSVerification: { membersOnly: true, component: screen(() => import('@/pages/bank-offers/VOPSMSVerification')) },
  VOPEnrolSuccess: { membersOnly: true, component: screen(() => import('@/pages/bank-offers/VOPEnrolSuccess')) },
  VOPEnrolFailed: { membersOnly: true, component: screen(() => import('@/pages/bank-offers/VOPEnrolFailed')) },
  VOPFailUnfilled: { membersOnly: true, component: screen(() => import('@/pages/bank-offers/VOPFailUnfilled')) },
  // The same page as `MyListPage`, for everything but the tab bar. Two screens cannot share a URL.
  WishList: { path: 'my-lists', membersOnly: true, component: MyList },
  WishlistDetail: {
    path: 'my-list/:listCode',
    membersOnly: true,
    component: screen(() => import('@/pages/wishlist/WishlistDetail')),
  },
  NotifyMe: { path: 'awaited', membersOnly: true, component: screen(() => import('@/pages/wishlist/NotifyMe')) },
};

// `screens` overrides the tab for the cart, because only the cart's page above the tabs has a URL.
setScreenRules({ ...tabScreens, ...screens });
