import type { NavigatorScreenParams } from '@react-navigation/native';
import type { ItemListRef, VantroParams } from '@/analytics/events/records';
import type { Recommendation } from '@/analytics/recommendation/records';
import type { ReviewHost } from '@/components/product-page/DetailReview';
import type { CustomModuleProps } from '@/custom-module/props';
import type { ProtocolType } from '@/pages/web-view/protocols';
import type { ApplePayResult } from '@/platform/sdk/applePay';
import type { Address, DeleteAnswer, RedeemableProduct } from '@/services/account/records';
import type { Redemption } from '@/services/bank-offers/CitiPointApi';
import type { CartEntry, CartValidationError, CartWsDTO, PickupStore, TimeSlot } from '@/services/cart/records';
import type { HotBrand } from '@/services/category/records';
import type { VoucherInfo } from '@/services/coupons/records';
import type { MaterialBannerItem } from '@/services/home/advertising';
import type { BundleComponent, ModuleItem } from '@/services/home/records';
import type { OrderEntry, PlacedOrder } from '@/services/orders/records';
import type { BoughtTogether, CmsComponent, ProductReview } from '@/services/product/pageRecords';
import type { Product, ProductPromotion } from '@/services/product/records';
import type { PromotionData } from '@/services/product/requests';
import type { BrandRecord } from '@/services/product/searchRecords';
import type { ReceiptParams } from '@/services/scan/records';
import type { WishlistEntry, WishlistInfo } from '@/services/wishlist/records';
import type { QuantityEdit } from '@/utils/cart/removals';
import type { ConditionOfItemFilter } from '@/utils/listing/ItemFilterModels';
import type { ScanListId } from '@/utils/scan/lists';

export type TabParams = {
  /** The page label of one of the home page's own tabs. */
  Explore: { code?: string } | undefined;
  Category: undefined;
  MyList: undefined;
  Cart: undefined;
  Account: undefined;
};
export type TabRouteName = keyof TabParams;

/** The express shop's own tabs. `lastIndex` is the place of the tab that was left for this one. */
export type ExpressTabParams = {
  ExpressHomeScreen: { mode?: 'express'; expressDefaultAddress?: Address; lastIndex?: number } | undefined;
  Category: { mode?: 'express'; lastIndex?: number } | undefined;
  OrderHistoryIndex: { lastIndex?: number } | undefined;
  Cart: { lastIndex?: number } | undefined;
};

/** What the list in the filter panel is of, such as a category and its code. */
type FilteredList = Partial<Pick<ConditionOfItemFilter, 'type' | 'value'>>;

/** A product, and what is known of it before its page has loaded. */
export interface ProductDetailParams {
  itemCode: string;
  /** Some callers use this name. */
  code?: string;
  baseProductData?: Product;
  /** The list that it was found in, and its place there. */
  itemListData?: ItemListRef;
  itemIndex?: number;
  searchType?: string;
  vantroParams?: VantroParams;
  uxcamEventLabel?: string;
  /** The recommendation that it was found through. */
  nexoReferrerData?: Recommendation;
  isExpressDelivery?: boolean;
  /** The product is a bundle of several. */
  isBundlePDP?: boolean;
}

/** What a listing shows: a category of the menu, a promotion, an offer, a ranking or a set of products. */
export interface ProductListingParams {
  /** The category, or the promotion. */
  categoryCode?: string;
  /** How deep the category is in the menu, from 0. */
  level?: number;
  iconUrl?: string;
  /** The category's modules, as a JSON text. */
  configJson?: string;
  /** The brands that sell best in it. */
  hotBrands?: readonly HotBrand[];
  /** The menu is there already. */
  isBypassGetCategories?: boolean;
  noAnimation?: boolean;
  comeFrom?: string;

  /** "promoType" for a promotion and for what is offered with a purchase. */
  filterType?: string;
  promotionData?: PromotionData | string;
  promotionTitle?: string;
  /** How high the promotion's text was on the card that led here. */
  promotionViewHeight?: number;
  isRedemption?: boolean;
  redemptionProductList?: { products?: readonly Product[] };
  /** The offer's picture. */
  zuduRedemptionsItem?: string;
  isExpressDelivery?: boolean;

  isExclusive?: boolean;
  productCodes?: readonly string[];
  ignoreSort?: boolean;
  /** Set for a list of best sellers. */
  ranking?: unknown;
  /** The search of the link that led here. */
  originalPathValue?: string;

  // Where the shopper comes from, for reports.
  item_list_id?: string;
  item_list_name?: string;
  previous_page?: string;
  itemListData?: ItemListRef;
}

/** Why a cart was refused, as the platform answers it. */
export interface CartRefusal {
  errors?: readonly CartValidationError[];
}
/** What the payment page has to load. */
export interface PaymentGatewayModel {
  /** The page is one of the order's own, or answers with the address of the next one. */
  isWhiteLabel?: boolean;
  /** "CyberSource" ends what the Apple Pay sheet has begun; 0 is Alipay's own form. */
  paymentType?: string | number;
  urlStr: string;
  postData?: Readonly<Record<string, string>>;
  navigationTitle: string;
}
/** What the thank-you page knows about the checkout. */
export type ThankYouPayload = Omit<RouteParams['CheckoutSuccess'], 'checkoutOrderNumber' | 'cameFrom'>;

/** How the shopper came to pay a part of an order with the bank's points. */
export interface PointsParams {
  isExpressDelivery?: boolean;
  /** "auto" from the thanks for the order. */
  citiPwpSource?: string;
}

export interface CheckoutParams {
  comeFrom: string;
  isExpressDelivery?: boolean;
  /** The cart adds to this order, which is placed already. */
  isAdditional?: boolean;
  /** That order's code. It is in the address, so that the page finds it again. */
  orderCode?: string;
  parentOrderDetail?: {
    code?: string;
    pickUpTimeSlot?: TimeSlot;
    paymentInfo?: { cardNumber?: string };
    useEnrolledCard?: boolean;
  };
  additionalCardData?: unknown;
  appliedBankDayPromotions?: CartWsDTO['appliedBankDayPromotions'];
  /** Tells the shopper what is wrong with the cart, and has the cart page show it. */
  ccsErrorHandler?: (refusal: CartRefusal | undefined, goBackAfter?: boolean | null, fromCheckout?: boolean) => void;
}

/** `comeFrom` "checkout" goes back with the chosen time; with "address" the caller goes on by itself. */
interface TimeslotParams {
  comeFrom: 'checkout' | 'address';
  onSelectTimeSlot?: (slot: TimeSlot) => void;
  selectedTimeslot?: TimeSlot;
  isPickupInStore?: boolean;
  fromAddressBk?: boolean;
}
/** The step that a customer still has to take to become a member. Who it is, and their password, are handed over. */
type MembershipParams =
  | (NonNullable<RouteParams['Login']> & {
      formId?: string;
      /** "AUTHID" when a link has led here. */
      loginType?: string;
      /** Comes with the e-mail that renews a membership. */
      upgradeToken?: string;
    })
  | undefined;

/** Optional limits of a search. */
export interface WantedSearch {
  /** The shop's own query for them, such as one within a category. */
  query?: string;
  categoryCode?: string;
  /** The category or the store that was chosen with the words. */
  chosen?: string;
  /** The words are searched as they are, also when they look misspelt. */
  keepsSpelling?: boolean;
  /** The words come from the shopper's own history, so they get no hints. */
  isRepeated?: boolean;
  /** The words whose place these take, because only something near was found for them. */
  insteadOf?: string;
}

/** What the shop says of a failure. */
interface FailureTexts {
  title: string;
  content: string;
  buttonText: string;
}

/** Every screen by its route name, with the parameters that it takes. */
export type RouteParams = {
  Tab: (NavigatorScreenParams<TabParams> & { isFromDeepLink?: boolean; code?: string }) | undefined;
  /** The screen that asked for the login, to return to, unless `onSuccess` goes on by itself. */
  Login:
    | {
        name?: string;
        /** The reason in more detail, for example "notifyMe" or "pdpBrand". */
        page?: string;
        itemCode?: string;
        params?: object;
        cameFrom?: string;
        flagshipStoreParam?: RouteParams['FlagshipStoreScreen'];
        /** Of the enquiry that was begun. */
        trimmedCode?: string;
        onSuccess?: () => void;
      }
    | undefined;
  MaintainPage: undefined;
  NewsIndex: undefined;
  NetError: { name?: string; params?: object } | undefined;
  /** Finds the new member's password by `useHandedOver`. The rest is for the login that follows. */
  ThankYou: (NonNullable<RouteParams['Login']> & { type?: 'SignUp' | 'LinkCard' | 'Upgrade' }) | undefined;
  AboutUs: undefined;
  AppRatingThankYou: undefined;
  /** Why the member leaves, if they were asked. */
  DeleteAccountPage: { reason?: DeleteAnswer } | undefined;
  DeleteAccountReasonPage: undefined;
  MyProfile: undefined;
  UpgradeCashleaf: undefined;
  /** Products of a category ("Cat") or a brand. */
  TopicDetail: { topicId: string; type?: string };
  Tutorial: undefined;
  /** Finds the account that was looked up by `useHandedOver`. */
  UpgradeLinkAccount: undefined;
  UpgradeMembersship: { profileInfo?: { firstName?: string; lastName?: string; email?: string } } | undefined;
  UpgradeSuccess: undefined;
  /** What can be added to a placed order, and the list that led there. */
  AdditionalProductList: { orderCode: string; isDeepLink?: boolean; itemListData?: ItemListRef };
  AddressAdd: {
    type?: 'add' | 'edit';
    /** The address to edit. */
    addressData?: Address;
    isBilling?: boolean;
    /** The cart takes the address over if it has none. */
    emptyAddress?: boolean;
    comeFrom?: string;
    /** Leads on to the times and the checkout. */
    isClickFromCheckOutPage?: boolean;
    /** The street has to be looked at before anything can be saved. */
    updateRequired?: boolean;
    /** Told that express orders do not reach the address any more. */
    validateAddressFailure?: (errorCode: string) => void;
    colorType?: string;
    onSelectTimeSlot?: (slot: TimeSlot) => void;
  };
  AddressBook:
    | {
        isBilling?: boolean;
        isExpressDelivery?: boolean;
        comeFrom?: string;
        isClickFromCheckOutPage?: boolean;
        onSelectTimeSlot?: (slot: TimeSlot) => void;
      }
    | undefined;
  /** Chooses among the member's addresses, for the bill or for the delivery. */
  AddressSelect: { isBilling?: boolean; lastSelected?: Address; isCheckout?: boolean };
  AvailableStore: {
    productCode?: string;
    codeLowerCase?: string;
    cameFrom?: string;
    storePickUpInfo?: PickupStore | null;
  };
  /** What costs less together with a product, and that product's picture. */
  BuyTogetherList: { goodsImg?: string; productList?: readonly BoughtTogether[] } | undefined;
  BuyItAgain: { comeFrom?: string; itemListData?: ItemListRef } | undefined;
  CCSTimeslotSelect: TimeslotParams;
  '/register/linkcard/verify': MembershipParams;
  CF1_BIND_CARD: MembershipParams;
  CF1_FORCE_UPGRADE: MembershipParams;
  CF2_ZODUDERI_FLAG_N: MembershipParams;
  CF_LINK_CARD_ERROR: undefined;
  /** `type` is "cf1.0" for a membership that is renewed; anything else for a new password. */
  CheckEmail: { email?: string; type?: string } | undefined;
  FIRST_SIGNIN: MembershipParams;
  /** An address knows a set by the id of its record alone. */
  BundleDetail: { data?: BundleComponent; uid?: string };
  PromotionBundle: undefined;
  /** Stands above the tabs, unlike the tab of that name. */
  Cart:
    | {
        cameFrom?: string;
        /** When the shopper was sent to see the cart itself, and not what they have bought before. */
        shouldSetTabToMyCart?: number;
      }
    | undefined;
  CartEdit:
    | {
        /** Lines are ticked and taken out, until the cart is small enough. */
        cameFrom?: 'RemoveOrWishlist';
        isExpressDelivery?: boolean;
        noAnimation?: boolean;
        /** A first change, and how far the cart was scrolled when it was made. */
        action?: { updateQuantity: QuantityEdit; editCartScrollTo: number };
      }
    | undefined;
  /** With `onClickWishList` a member is asked at once onto which list it is to go. */
  CartShare: { id: string; shareType: 'shareCart' | 'wishlist'; value?: string; onClickWishList?: boolean };
  CashleafQrcode: undefined;
  ChangePassword: undefined;
  Checkout: CheckoutParams | undefined;
  CheckoutEcouponsList: undefined;
  CouponDetail: { data: VoucherInfo };
  CheckoutPageAdditionalOrderSelectedItems: undefined;
  CheckoutPaymentGateway: {
    paymentGatewayModel: PaymentGatewayModel;
    orderData: PlacedOrder;
    totalPrice?: number;
    paymentMode?: string;
    thankYouPageNavigate?: RouteName;
    thankYouPageNavigatePayload?: ThankYouPayload;
    /** What the Apple Pay sheet has answered. */
    payload?: ApplePayResult;
  };
  /** The order that was paid, and the checkout that it comes from. */
  CheckoutSuccess: {
    checkoutOrderNumber: string;
    cameFrom?: string;
    isExpressDelivery?: boolean;
    isAdditional?: boolean;
    /** Back from the bank's points: nothing more is offered for the order. */
    skipAdditionalOrder?: boolean;
    citiPwpSource?: PointsParams['citiPwpSource'];
    /** The points have earned an e-voucher. */
    citiEVoucher?: boolean;
  };
  CitiIntro: PointsParams;
  CitiPointVerifyFail: undefined;
  CitiPointVerifyIdentity: PointsParams;
  ContactUs: undefined;
  CreditCard: undefined;
  CorporatePurchase: undefined;
  CouponList: { contentType?: string } | undefined;
  /** What waits for a delivery method; `resetQuantity` is called when the shopper turns back. */
  Delivery:
    | {
        comeFrom?: string;
        /** Either shows the stores first, as does `selectedIndex` 1. */
        isCCMethod?: boolean;
        isHD?: boolean;
        selectedIndex?: number;
        isExpressDelivery?: boolean;
        resetQuantity?: () => void;
        /** The brand's store to return to after a login. */
        flagshipStoreParam?: RouteParams['FlagshipStoreScreen'];
      }
    | undefined;
  ECouponEVoucherDetail: { coupon: VoucherInfo; isOpenQRCode?: boolean };
  /** With `redeemProductShow` it is about one of the campaign's rewards. */
  EStampDetail: { estampType: string; redeemProductShow?: RedeemableProduct };
  EStampList: undefined;
  ExpressCart: undefined;
  ExpressIntroScreen: { showTryNowBtn?: boolean } | undefined;
  ExpressOrderHistoryList: undefined;
  ExpressProductListScreen: {
    categoryCode?: string;
    promotionData?: PromotionData;
    /** How deep the category is in the menu. From 2 on its products are one list. */
    level?: number;
    cameFrom?: string;
    /** The category's modules, as a JSON text. */
    configJson?: string;
  };
  /** A brand by its code or its name, or what a link of this kind (`contentType`) leads to. */
  ExpressPromotionBrand:
    | { brandCode?: string; name?: string; contentType?: string; value?: string; comeFrom?: string }
    | undefined;
  /** With a keyword it shows what was found; `query` then narrows that down. */
  ExpressSearchScreen: { keyword?: string; query?: string } | undefined;
  ExpressTabs: (NavigatorScreenParams<ExpressTabParams> & { expressDefaultAddress?: Address }) | undefined;
  FlagshipStoreAvenueScreen: { routeFrom?: string } | undefined;
  FlagshipStoreScreen:
    | {
        /** "lf" for a brand's store; any other word means a supplier's. */
        path?: string;
        storeCode?: string;
        /** One of `StoreMode`, where no path tells. */
        storeMode?: number;
        categoryCode?: string;
        /** How deep the category is in the menu, from 0. */
        level?: number;
        /** The category's name, and what the page is called. */
        name?: string;
        title?: string;
        /** The tab to show: 1 products, 2 about the store, 3 its terms. */
        index?: number;
        /** The page is about a category alone. */
        hideTabBar?: boolean;
        routeFrom?: string;
      }
    | undefined;
  FlashSale: undefined;
  /** A product's pictures and films as large as the screen. */
  GoodsDetailSwiperLarge: {
    images?: readonly (string | { url: string; videoUrl?: string })[];
    index?: number;
    itemCode?: string;
    /** Photos of a delivery: plain addresses, which fill the screen. */
    isDelivery_tracking?: boolean;
  };
  /** `actionCase` is one of `cases.ts`; secrets come by `useHandedOver`. */
  ForgetPasswordStepFormPage: { formId: string; actionCase: number };
  ForgotPassword: undefined;
  /** The products that have to do with a word, which is in `title` behind "#". */
  HashTagPlp: { title: string; products: readonly string[]; productCode?: string; categoryCode?: string } | undefined;
  /** `limitNum` is how many featured coupons are shown. */
  GrabCoupon: { openDetails?: string; limitNum?: number } | undefined;
  Inbox: undefined;
  /** With `value` a link has led there. */
  InboxDetail: { value?: true; id: string };
  LibraryDemo: undefined;
  /** The tab in front: 0 for what was bought before, 1 for the member's lists. */
  MyList: { index?: number } | undefined;
  MyListPage: undefined;
  /** All deals: the banners that lead there, and what their module was drawn with. */
  NewPromotionIndex:
    | {
        items?: { itemIndicator?: readonly (ModuleItem | MaterialBannerItem)[] };
        heroBannerParam?: CustomModuleProps;
        /** Shows these banners alone. */
        isExpress?: boolean;
      }
    | undefined;
  ContactUsThankyou: undefined;
  DetailDeliveryTooltip: { title?: string; contentArr?: readonly CmsComponent[] } | undefined;
  /** Without a code the question is about the order that was looked at last. */
  EnquireForm: { trimmedCode?: string; isExpressDelivery?: boolean } | undefined;
  /** Codes with commas between them; "-1" tells that these are everybody's favourites. */
  FavoriteBrand:
    | {
        codes: string;
        brands: readonly BrandRecord[];
        isDefaultList: string;
        nexoReferrerData?: { recommendation_id?: string };
      }
    | undefined;
  FeedbackForm: undefined;
  OrderDetail: {
    orderNo: string;
    isExpressDelivery?: boolean;
    comeFrom?: string;
    /** The back office's code of the order whose survey led here. */
    surveyBoOrderCode?: string;
  };
  /** A survey leads on to the order with the back office's code. With `index` 1 the receipts are shown first. */
  OrderHistoryIndex: { navigateToDetail?: boolean; boOrderCode?: string; index?: number } | undefined;
  PhysicalOrderHistoryList: undefined;
  /** Without `orderList` all lines of the order are shown. */
  PurchasedItem: {
    orderNo: string;
    orderList?: readonly OrderEntry[];
    isExpressDelivery?: boolean;
    comeFrom?: 'orderDetail';
  };
  RatingOrder: { orderNo: string };
  OrderList: { orderList: readonly OrderEntry[] };
  /** `refresh` follows ratings that the shop has taken. */
  RateNow: { orderNo: string; refresh?: () => void };
  /** The codes with commas between them. */
  Reorder: { itemCodes: string; storeCode: string };
  AddDeliveryReview: { orderNo: string; displayStandardModeUI?: boolean };
  InAppSurveyWebView: {
    url: string;
    isExpressDelivery?: boolean;
    displayStandardModeUI?: boolean;
    onClose?: () => void;
  };
  /** `data` is what the page that leads there knows of the product. */
  ProductAddReview: { itemCode?: string; data?: ReviewHost; refreshCallback?: () => void } | undefined;
  ProductDetail: ProductDetailParams;
  ProductListing: ProductListingParams;
  ProductRating: undefined;
  ProductReview:
    | {
        itemCode?: string;
        data?: ReviewHost;
        reviewsData?: readonly ProductReview[];
        totalNumOfReview?: number;
      }
    | undefined;
  Protocol: { type: ProtocolType };
  /** The lines of one delivery, to look at. */
  ProductListDetail: {
    goodsList: readonly CartEntry[];
    isFA?: boolean;
    isExpressDelivery?: boolean;
    currency?: string;
  };
  PromotionCodeForm: undefined;
  PromotionCouponCashleafBank: undefined;
  CheckoutCoupons: undefined;
  ReceivedOffer: undefined;
  PayUrlGatewayScreen: { ageRestriction?: boolean } | undefined;
  PromotionBrand: { brandCode: string; name?: string; storeNumber?: string; isExpressDelivery?: boolean };
  PromotionListingPage:
    | {
        data?: readonly ProductPromotion[];
        itemCode?: string;
        isAdditional?: boolean;
        additionalOnpress?: () => void;
        isExpressDelivery?: boolean;
      }
    | undefined;
  PromotionDetail: { promotionType?: string; promotionName?: string } | undefined;
  PromotionIndex: undefined;
  PromotionPlp: { promoId: string };
  RewardsRedemptionPage: { itemCode: string };
  RecentlyViewed: { itemListData?: ItemListRef; previous_page?: string } | undefined;
  /** Whose password it is, as the server wants to be told. */
  ResetPassword: { accountParams?: object } | undefined;
  RecipientInformation: undefined;
  /** Opens on the tab of that name, or reads the number of a member card and goes back. */
  Scan: { defaultMode?: string; scanType?: 'money'; setScanCode?: (code: string) => void } | undefined;
  /** `showScanNow` is false where the scanner leads here. */
  TutorialPage: { defaultMode?: string; showScanNow?: boolean } | undefined;
  /** Looks for what is on a photo, given as Base64. */
  ImageResult: { imgBase64?: string; searchType: ScanListId };
  /** Looks for what is on a receipt. */
  ScanResult: { receiptParams?: ReceiptParams; searchType?: ScanListId } | undefined;
  ScanAndGoIndex: undefined;
  /** A bank's page; `onEnd` learns whether it came to a result. */
  CheckoutSagPaymentGateway: {
    way: 'VISA_MASTER' | 'ENETS' | 'MPGS';
    url: string;
    body: string;
    onEnd: (hasResult: boolean) => void;
  };
  /** The store that a link has named. */
  ScanAndGoScan: { scanResult?: string } | undefined;
  /** A photo, as Base64, and the codes of what looks like it: the nearest products and others. */
  SearchResult: {
    imgBase64: string;
    data: {
      firstResultProducts: readonly { productID: string }[] | null;
      secondResultResultProducts: readonly { productID: string }[] | null;
    };
  };
  /** The store's name and code for a search that stays in it. Without parameters the whole shop is searched. */
  Search:
    | {
        cameFrom?: string;
        name?: string;
        code?: string;
        categoryCode?: string;
        placeHolder?: string;
        /** What has been typed. */
        words?: string;
        /** The shopper wants to change it. */
        isEdited?: boolean;
        /** What is searched. Without it the screen asks for words. */
        keyword?: string;
        search?: WantedSearch;
      }
    | undefined;
  SmartAddress: {
    /** What the field holds now. */
    currentValue?: string;
    /** Gets the street that was chosen, and where it lies if that is known. */
    updateAddress: (found: { text: string; area?: string; district?: string }) => void;
    isExpressDelivery?: boolean;
  };
  SelectAddress: {
    comeFrom?: string;
    canGoBack?: boolean;
    isBilling?: boolean;
    isClickFromCheckOutPage?: boolean;
    isExpressDelivery?: boolean;
    changeExpressAddress?: () => void;
    onSelectTimeSlot?: (slot: TimeSlot) => void;
  };
  PrivateMoreBrandToItemFilter: FilteredList | undefined;
  SelectAllCategories: FilteredList | undefined;
  SelectAllOrigins: FilteredList | undefined;
  SelectAllTypes: FilteredList | undefined;
  /** The return addresses are joined by commas. */
  DbsWeb: { redirectUrl: string; dbsReturnUrl?: string };
  PointRedeem: PointsParams;
  PointsDetails: undefined;
  /** What the bank has answered, and whether an e-voucher comes with it. */
  RedeemSuccess: Redemption & {
    isExpressDelivery?: boolean;
    /** The amount was large enough for one. */
    pwpFulfilled: boolean;
    /** How many the member could still get. */
    personalQuota?: number;
    /** There were some left for everybody. */
    allQuota: boolean;
  };
  /** With "Y" a brand leads to its page; else it is ticked for the filter. */
  SelectAllBrands: (FilteredList & { searchForBrandDetail?: 'Y' }) | undefined;
  /** `inviteCode` fills in who has invited the new member. The rest is for the login that follows. */
  SignUp: (NonNullable<RouteParams['Login']> & { inviteCode?: string }) | undefined;
  /** The callback runs before the language changes. */
  Setting: { callback?: () => void } | undefined;
  /** An address of the web shop with "/sp/" and a code, or with "/mp/" and a page's name. */
  SingleMultiBrandPromotionHelper: { url: string } | undefined;
  Region: undefined;
  StoreOfferList: { offers?: readonly { posterImg?: string }[] } | undefined;
  StampList: undefined;
  /** "checkOtherStores" where the shopper looks for another one to collect at. */
  StoreLocator: { action?: string } | undefined;
  TimeslotSelect: TimeslotParams;
  /** Signs a card up for the bank's card offer. */
  VOPEnrolCard: undefined;
  VOPLinkCardLoading: undefined;
  VOPSMSVerification: undefined;
  VOPEnrolSuccess: undefined;
  VOPEnrolFailed: FailureTexts;
  /** Without a text for its button the error's code is there. */
  VOPFailUnfilled: FailureTexts & { errorCode?: string };
  VOPPromotionDetail: { value: string; bankDayUid?: string };
  /** A page that the caller already has. */
  Webview: { source: string; title?: string; isMapView?: boolean };
  WebviewTutorial: undefined;
  WebviewEstamps: { value: string; name?: string };
  WebviewToCart:
    | {
        url?: string | { value?: string };
        /** The address when there is no `url`. */
        value?: string;
        title?: { lang?: string; en?: string; zt?: string; zh?: string };
        isHideCart?: boolean;
        isPdf?: boolean;
        /** The file name for a saved receipt. */
        invoiceFileName?: string;
        isExpressDelivery?: boolean;
        params?: object;
      }
    | undefined;
  WishList: { defaultType?: string } | undefined;
  /** `listCode` is the list that is shown, and `entry` what was known of `wishlist` when that was opened. */
  WishlistDetail: { listCode?: string; wishlist?: WishlistInfo; entry?: readonly WishlistEntry[] } | undefined;
  NotifyMe: undefined;
  ProductCompareList: { productData?: readonly Product[]; currentProductReviewData?: readonly unknown[] };
  AddOnOffers: undefined;
  AddOnOfferList: { data?: readonly Product[] };
};
export type RouteName = keyof RouteParams;
