import type { NavigatorScreenParams } from '@react-navigation/native';
import type { ItemListRef, VantroParams } from '@/analytics/events/records';
import type { Recommendation } from '@/analytics/recommendation/records';
import type { ReviewPageData } from '@/components/product-page/DetailReview';
import type { CustomModuleProps } from '@/custom-module/props';
import type { ProtocolType } from '@/pages/web-view/protocols';
import type { ApplePayResult } from '@/platform/sdk/applePay';
import type { Address, DeletionAnswer, RedeemableProduct } from '@/services/account/records';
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

/** The express shop's own tabs. `lastIndex` is the position of the tab that was focused before. */
export type ExpressTabParams = {
  ExpressHomeScreen: { mode?: 'express'; expressDefaultAddress?: Address; lastIndex?: number } | undefined;
  Category: { mode?: 'express'; lastIndex?: number } | undefined;
  OrderHistoryIndex: { lastIndex?: number } | undefined;
  Cart: { lastIndex?: number } | undefined;
};

/** The list that the filter panel belongs to, such as a category and its code. */
type FilteredList = Partial<Pick<ConditionOfItemFilter, 'type' | 'value'>>;

/** A product, and what is known about it before its page has loaded. */
export interface ProductDetailParams {
  itemCode: string;
  /** Some callers pass the code by this name. */
  code?: string;
  baseProductData?: Product;
  /** The list that contained the product, and its position there. */
  itemListData?: ItemListRef;
  itemIndex?: number;
  searchType?: string;
  vantroParams?: VantroParams;
  uxcamEventLabel?: string;
  /** The recommendation that led to the product. */
  nexoReferrerData?: Recommendation;
  isExpressDelivery?: boolean;
}

/** What a listing shows: a category of the menu, a promotion, an offer, a ranking or a set of products. */
export interface ProductListingParams {
  /** The code of the category or promotion. */
  categoryCode?: string;
  /** The category's depth in the menu, from 0. */
  level?: number;
  iconUrl?: string;
  /** The category's modules, as JSON. */
  configJson?: string;
  /** Its best-selling brands. */
  hotBrands?: readonly HotBrand[];
  /** The menu has already been loaded. */
  isBypassGetCategories?: boolean;
  noAnimation?: boolean;
  comeFrom?: string;

  /** "promoType" for a promotion, and for products offered with a purchase. */
  filterType?: string;
  promotionData?: PromotionData | string;
  promotionTitle?: string;
  /** The height of the promotion's text on the card that led here. */
  promotionViewHeight?: number;
  isRedemption?: boolean;
  redemptionProductList?: { products?: readonly Product[] };
  /** The offer's image. */
  zuduRedemptionsItem?: string;
  isExpressDelivery?: boolean;

  isExclusive?: boolean;
  productCodes?: readonly string[];
  ignoreSort?: boolean;
  /** Set for a list of best sellers. */
  ranking?: unknown;
  /** The search query of the link that led here. */
  originalPathValue?: string;

  // Where the shopper came from, for analytics.
  item_list_id?: string;
  item_list_name?: string;
  previous_page?: string;
  itemListData?: ItemListRef;
}

/** Why the platform refused a cart. */
export interface CartRefusal {
  errors?: readonly CartValidationError[];
}
/** The page that the payment screen loads. */
export interface PaymentGatewayModel {
  /** The page may answer with the URL of the next one, which is then loaded. */
  isWhiteLabel?: boolean;
  /** "CyberSource" completes a payment with Apple Pay; 0 is Alipay's own form. */
  paymentType?: string | number;
  urlStr: string;
  postData?: Readonly<Record<string, string>>;
  navigationTitle: string;
}
/** The checkout's data for the thank-you page. */
export type ThankYouPayload = Omit<RouteParams['CheckoutSuccess'], 'checkoutOrderNumber' | 'cameFrom'>;

/** How the shopper started to pay part of an order with the bank's points. */
export interface PointsParams {
  isExpressDelivery?: boolean;
  /** "auto" if the thank-you page has opened this automatically. */
  citiPwpSource?: string;
}

export interface CheckoutParams {
  comeFrom: string;
  isExpressDelivery?: boolean;
  /** The cart adds to an order that has already been placed. */
  isAdditional?: boolean;
  /** The code of that order. It is part of the URL, so that the page still finds the order after a reload. */
  orderCode?: string;
  parentOrderDetail?: {
    code?: string;
    pickUpTimeSlot?: TimeSlot;
    paymentInfo?: { cardNumber?: string };
    useEnrolledCard?: boolean;
  };
  additionalCardData?: unknown;
  appliedBankDayPromotions?: CartWsDTO['appliedBankDayPromotions'];
  /** Shows why the cart was refused, and then scrolls to what has to be corrected. */
  ccsErrorHandler?: (refusal: CartRefusal | undefined, goBackAfter?: boolean | null, fromCheckout?: boolean) => void;
}

/** After the selection, "checkout" goes back; with "address", `onSelectTimeSlot` opens the next screen. */
interface TimeslotParams {
  comeFrom: 'checkout' | 'address';
  onSelectTimeSlot?: (slot: TimeSlot) => void;
  selectedTimeslot?: TimeSlot;
  isPickupInStore?: boolean;
  fromAddressBk?: boolean;
}
/** The next step for a customer to become a member. Their identity and password are passed by `useHandedOverSecrets`. */
type MembershipParams =
  | (NonNullable<RouteParams['Login']> & {
      formId?: string;
      /** "AUTHID" if a link has opened this. */
      loginType?: string;
      /** Part of the link in the e-mail that renews a membership. */
      upgradeToken?: string;
    })
  | undefined;

/** Optional filters of a search. */
export interface SearchOptions {
  /** The filters as a query of the shop, such as one for a category. */
  query?: string;
  categoryCode?: string;
  /** The category or store that was selected together with the keywords. */
  chosen?: string;
  /** Searches for the keywords as they are, even if they look misspelt. */
  keepsSpelling?: boolean;
  /** The keywords are from the shopper's search history, so no hints are shown. */
  isRepeated?: boolean;
  /** The shopper's original keywords, which these suggested ones replace. */
  insteadOf?: string;
}

/** The texts that explain a failure. */
interface FailureTexts {
  title: string;
  content: string;
  buttonText: string;
}

/** All screens by route name, with their params. */
export type RouteParams = {
  Tab: (NavigatorScreenParams<TabParams> & { isFromDeepLink?: boolean; code?: string }) | undefined;
  /** The screen to return to after the login, unless there is an `onSuccess`. */
  Login:
    | {
        name?: string;
        /** The action or screen that requires the login, for example "notifyMe" or "pdpBrand". */
        page?: string;
        itemCode?: string;
        params?: object;
        cameFrom?: string;
        flagshipStoreParam?: RouteParams['FlagshipStoreScreen'];
        /** The code of the order that the enquiry is about. */
        trimmedCode?: string;
        onSuccess?: () => void;
      }
    | undefined;
  MaintainPage: undefined;
  NewsIndex: undefined;
  NetError: { name?: string; params?: object } | undefined;
  /** The new member's password is passed by `useHandedOverSecrets`. The rest is for the login that follows. */
  ThankYou: (NonNullable<RouteParams['Login']> & { type?: 'SignUp' | 'LinkCard' | 'Upgrade' }) | undefined;
  AboutUs: undefined;
  AppRatingThankYou: undefined;
  /** The member's reason for leaving, if they were asked. */
  DeleteAccountPage: { reason?: DeletionAnswer } | undefined;
  DeleteAccountReasonPage: undefined;
  MyProfile: undefined;
  UpgradeCashleaf: undefined;
  /** Products of a category ("Cat") or a brand. */
  TopicDetail: { topicId: string; type?: string };
  Tutorial: undefined;
  /** The account that was looked up is passed by `useHandedOverSecrets`. */
  UpgradeLinkAccount: undefined;
  UpgradeMembersship: { profileInfo?: { firstName?: string; lastName?: string; email?: string } } | undefined;
  UpgradeSuccess: undefined;
  /** Products that can be added to a placed order, and the list that led there. */
  AdditionalProductList: { orderCode: string; isDeepLink?: boolean; itemListData?: ItemListRef };
  AddressAdd: {
    type?: 'add' | 'edit';
    /** The address to edit. */
    addressData?: Address;
    isBilling?: boolean;
    /** If the cart has no address yet, it then gets the member's default one. */
    emptyAddress?: boolean;
    comeFrom?: string;
    /** Continues with the time selection and the checkout. */
    isClickFromCheckOutPage?: boolean;
    /** The street has to be checked before anything can be saved. */
    updateRequired?: boolean;
    /** Called if express orders can no longer be delivered to the address. */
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
  /** Selects one of the member's addresses, for the bill or for the delivery. */
  AddressSelect: { isBilling?: boolean; lastSelected?: Address; isCheckout?: boolean };
  AvailableStore: {
    productCode?: string;
    codeLowerCase?: string;
    cameFrom?: string;
    storePickUpInfo?: PickupStore | null;
  };
  /** Products that cost less when bought together with another one, whose image is `goodsImg`. */
  BuyTogetherList: { itemCode?: string; goodsImg?: string; productList?: readonly BoughtTogether[] } | undefined;
  BuyItAgain: { comeFrom?: string; itemListData?: ItemListRef } | undefined;
  CCSTimeslotSelect: TimeslotParams;
  '/register/linkcard/verify': MembershipParams;
  CF1_BIND_CARD: MembershipParams;
  CF1_FORCE_UPGRADE: MembershipParams;
  CF2_ZODUDERI_FLAG_N: MembershipParams;
  CF_LINK_CARD_ERROR: undefined;
  /**
   * The e-mail that was sent contains a link: with `type` "cf1.0" it renews a membership, otherwise it sets a new
   * password.
   */
  CheckEmail: { email?: string; type?: string } | undefined;
  FIRST_SIGNIN: MembershipParams;
  /** The URL only contains the `uid`. */
  BundleDetail: { data?: BundleComponent; uid?: string };
  PromotionBundle: undefined;
  /** Opens above the tabs, unlike the tab of the same name. */
  Cart:
    | {
        cameFrom?: string;
        /** The time of the request to show the cart's own tab instead of "Buy it again". */
        shouldSetTabToMyCart?: number;
      }
    | undefined;
  CartEdit:
    | {
        /**
         * The express cart has too many items, so lines can only be selected, to remove them or move them to a
         * wishlist.
         */
        cameFrom?: 'RemoveOrWishlist';
        isExpressDelivery?: boolean;
        noAnimation?: boolean;
        /** A first change, and the cart's scroll position when it was made. */
        action?: { updateQuantity: QuantityEdit; editCartScrollTo: number };
      }
    | undefined;
  /** With `onClickWishList`, the member is asked immediately which list to add the products to. */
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
    /** The answer of the Apple Pay sheet. */
    payload?: ApplePayResult;
  };
  /** The order that was paid, and data from its checkout. */
  CheckoutSuccess: {
    checkoutOrderNumber: string;
    cameFrom?: string;
    isExpressDelivery?: boolean;
    isAdditional?: boolean;
    /** The shopper has returned from the bank's points, so nothing more is offered for the order. */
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
  /** `resetQuantity` is called if the shopper goes back without selecting a delivery method. */
  Delivery:
    | {
        comeFrom?: string;
        /** `isCCMethod` and `isHD` both show the stores first, as does `selectedIndex` 1. */
        isCCMethod?: boolean;
        isHD?: boolean;
        selectedIndex?: number;
        isExpressDelivery?: boolean;
        resetQuantity?: () => void;
        /** The brand store to return to after a login. */
        flagshipStoreParam?: RouteParams['FlagshipStoreScreen'];
      }
    | undefined;
  ECouponEVoucherDetail: { coupon: VoucherInfo; isOpenQRCode?: boolean };
  /** With `redeemProductShow`, shows one of the campaign's rewards. */
  EStampDetail: { estampType: string; redeemProductShow?: RedeemableProduct };
  EStampList: undefined;
  ExpressCart: undefined;
  ExpressIntroScreen: { showTryNowBtn?: boolean } | undefined;
  ExpressOrderHistoryList: undefined;
  ExpressProductListScreen: {
    categoryCode?: string;
    promotionData?: PromotionData;
    /** The category's depth in the menu. From 2 on, its products are shown as a single list. */
    level?: number;
    cameFrom?: string;
    /** The category's modules, as JSON. */
    configJson?: string;
  };
  /** The express products of a brand, by its code or name, or those of a link, by its `contentType` and `value`. */
  ExpressPromotionBrand:
    | { brandCode?: string; name?: string; contentType?: string; value?: string; comeFrom?: string }
    | undefined;
  /** With a keyword, shows the results, which `query` then filters. */
  ExpressSearchScreen: { keyword?: string; query?: string } | undefined;
  ExpressTabs: (NavigatorScreenParams<ExpressTabParams> & { expressDefaultAddress?: Address }) | undefined;
  FlagshipStoreAvenueScreen: { routeFrom?: string } | undefined;
  FlagshipStoreScreen:
    | {
        /** "lf" for a brand's store; anything else means a supplier's. */
        path?: string;
        storeCode?: string;
        /** One of `StoreMode`, if there is no path. */
        storeMode?: number;
        categoryCode?: string;
        /** The category's depth in the menu, from 0. */
        level?: number;
        /** The category's name, and the title of the page. */
        name?: string;
        title?: string;
        /** The initial tab: 1 products, 2 about the store, 3 its terms. */
        index?: number;
        /** The page only shows a category. */
        hideTabBar?: boolean;
        routeFrom?: string;
      }
    | undefined;
  FlashSale: undefined;
  /** A product's images and videos in full screen. */
  GoodsDetailSwiperLarge: {
    images?: readonly (string | { url: string; videoUrl?: string })[];
    index?: number;
    itemCode?: string;
    /** Photos of a delivery: plain URLs, shown in full screen. */
    isDelivery_tracking?: boolean;
  };
  /** `actionCase` is one of `cases.ts`. Secrets are passed by `useHandedOverSecrets`. */
  ForgetPasswordStepFormPage: { formId: string; actionCase: number };
  ForgotPassword: undefined;
  /** The products of a hashtag, which is in `title` with its "#". */
  HashTagPlp: { title: string; products: readonly string[]; productCode?: string; categoryCode?: string } | undefined;
  /** `limitNum` is the number of featured coupons shown. */
  GrabCoupon: { openDetails?: string; limitNum?: number } | undefined;
  Inbox: undefined;
  /** `value` is set if a link has opened this. */
  InboxDetail: { value?: true; id: string };
  LibraryDemo: undefined;
  /** The initial tab: 0 for earlier purchases, 1 for the member's lists. */
  MyList: { index?: number } | undefined;
  MyListPage: undefined;
  /** All promotions. `items` are the banners that led there, and `heroBannerParam` the props of their module. */
  NewPromotionIndex:
    | {
        items?: { itemIndicator?: readonly (ModuleItem | MaterialBannerItem)[] };
        heroBannerParam?: CustomModuleProps;
        /** Shows only `items`, in the express shop's style. */
        isExpress?: boolean;
      }
    | undefined;
  ContactUsThankyou: undefined;
  DetailDeliveryTooltip: { title?: string; contentArr?: readonly CmsComponent[] } | undefined;
  /** Without a code, the question is about the order that was viewed last. */
  EnquireForm: { trimmedCode?: string; isExpressDelivery?: boolean } | undefined;
  /**
   * `codes` are separated by commas. `isDefaultList` is "-1" if these are everybody's favourites, not the member's own.
   */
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
    /** The back office's code for the order whose survey led here. */
    surveyBoOrderCode?: string;
  };
  /** A survey opens the order with the back office's code. With `index` 1, the receipts are shown first. */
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
  /** `refresh` is called after the shop has accepted ratings. */
  RateNow: { orderNo: string; refresh?: () => void };
  /** The codes are separated by commas. */
  Reorder: { itemCodes: string; storeCode: string };
  AddDeliveryReview: { orderNo: string; displayStandardModeUI?: boolean };
  InAppSurveyWebView: {
    url: string;
    isExpressDelivery?: boolean;
    displayStandardModeUI?: boolean;
    onClose?: () => void;
  };
  /** `data` is what the previous page knows about the product. */
  ProductAddReview: { itemCode?: string; data?: ReviewPageData; refreshCallback?: () => void } | undefined;
  ProductDetail: ProductDetailParams;
  ProductListing: ProductListingParams;
  ProductRating: undefined;
  ProductReview:
    | {
        itemCode?: string;
        data?: ReviewPageData;
        reviewsData?: readonly ProductReview[];
        totalNumOfReview?: number;
      }
    | undefined;
  Protocol: { type: ProtocolType };
  /** The products of one delivery, which can't be changed here. */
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
  /** Identifies the account whose password is reset, in the server's format. */
  ResetPassword: { accountParams?: object } | undefined;
  RecipientInformation: undefined;
  /** Opens the tab called `defaultMode`. With `scanType` "money", reads the number of a member card and goes back. */
  Scan: { defaultMode?: string; scanType?: 'money'; setScanCode?: (code: string) => void } | undefined;
  /** `showScanNow` is false if the scanner has opened this. */
  TutorialPage: { defaultMode?: string; showScanNow?: boolean } | undefined;
  /** Searches for the products in a photo, given as Base64. */
  ImageResult: { imgBase64?: string; searchType: ScanListId };
  /** Searches for the products on a receipt. */
  ScanResult: { receiptParams?: ReceiptParams; searchType?: ScanListId } | undefined;
  ScanAndGoIndex: undefined;
  /** A bank's page. `onEnd` is called with whether it returned a result. */
  CheckoutSagPaymentGateway: {
    way: 'VISA_MASTER' | 'ENETS' | 'MPGS';
    url: string;
    body: string;
    onEnd: (hasResult: boolean) => void;
  };
  /** The store that a link has named. */
  ScanAndGoScan: { scanResult?: string } | undefined;
  /** A photo, as Base64, and the codes of similar products: the closest matches and others. */
  SearchResult: {
    imgBase64: string;
    data: {
      firstResultProducts: readonly { productID: string }[] | null;
      secondResultResultProducts: readonly { productID: string }[] | null;
    };
  };
  /** The store's name and code for a search within it. Without params, the whole shop is searched. */
  Search:
    | {
        cameFrom?: string;
        name?: string;
        code?: string;
        categoryCode?: string;
        placeHolder?: string;
        /** The text that has been typed. */
        words?: string;
        /** The shopper wants to edit it. */
        isEdited?: boolean;
        /** The keywords of the search. Without them, the screen asks for some. */
        keyword?: string;
        search?: SearchOptions;
      }
    | undefined;
  SmartAddress: {
    /** The current value of the field. */
    currentValue?: string;
    /** Called with the selected street, and its area and district if they are known. */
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
  /** The return URLs are separated by commas. */
  DbsWeb: { redirectUrl: string; dbsReturnUrl?: string };
  PointRedeem: PointsParams;
  PointsDetails: undefined;
  /** The bank's answer, and whether the shopper also gets an e-voucher. */
  RedeemSuccess: Redemption & {
    isExpressDelivery?: boolean;
    /** The amount was large enough for an e-voucher. */
    pwpFulfilled: boolean;
    /** How many e-vouchers the member could still get. */
    personalQuota?: number;
    /** There were e-vouchers left overall. */
    allQuota: boolean;
  };
  /** With "Y" or without params, a brand opens its page; otherwise, it is selected for the filter. */
  SelectAllBrands: (FilteredList & { searchForBrandDetail?: 'Y' }) | undefined;
  /** `inviteCode` fills in who invited the new member. The rest is for the login that follows. */
  SignUp: (NonNullable<RouteParams['Login']> & { inviteCode?: string }) | undefined;
  /** The callback runs before the language changes. */
  Setting: { callback?: () => void } | undefined;
  /** A URL of the web shop with "/sp/" and a code, or with "/mp/" and a page's name. */
  SingleMultiBrandPromotionHelper: { url: string } | undefined;
  Region: undefined;
  StoreOfferList: { offers?: readonly { posterImg?: string }[] } | undefined;
  StampList: undefined;
  /** "checkOtherStores" if the shopper is looking for another pick-up store. */
  StoreLocator: { action?: string } | undefined;
  TimeslotSelect: TimeslotParams;
  /** Enrols a card in the bank's card offer. */
  VOPEnrolCard: undefined;
  VOPLinkCardLoading: undefined;
  VOPSMSVerification: undefined;
  VOPEnrolSuccess: undefined;
  VOPEnrolFailed: FailureTexts;
  /** Without a `buttonText`, the button shows the error code. */
  VOPFailUnfilled: FailureTexts & { errorCode?: string };
  VOPPromotionDetail: { value: string; bankDayUid?: string };
  /** `source` is the page's URL. */
  Webview: { source: string; title?: string; isMapView?: boolean };
  WebviewTutorial: undefined;
  WebviewEstamps: { value: string; name?: string };
  WebviewToCart:
    | {
        url?: string | { value?: string };
        /** The URL, if there is no `url`. */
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
  /**
   * `listCode` is the list that is shown, and `entry` what was known of the products in `wishlist` when it was opened.
   */
  WishlistDetail: { listCode?: string; wishlist?: WishlistInfo; entry?: readonly WishlistEntry[] } | undefined;
  NotifyMe: undefined;
  ProductCompareList: { productData?: readonly Product[]; currentProductReviewData?: readonly unknown[] };
  AddOnOffers: undefined;
  AddOnOfferList: { data?: readonly Product[] };
};
export type RouteName = keyof RouteParams;
