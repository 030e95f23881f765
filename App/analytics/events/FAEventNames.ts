export * from '../client/eventNames';
export * from '../client/tryOnNames';

// Collectors and reports depend on these exact names, including the misspelt ones.

// Shopping
export const SCREEN_VIEW = 'screen_view';
/**
 * This name and many of its neighbours, such as view_item, add_to_cart and purchase, are
 * recommended events of Google Analytics, which builds its shopping reports on them. Under another
 * name they would count as custom events.
 */
export const VIEW_ITEM_LIST = 'view_item_list';
export const SELECT_ITEM = 'select_item';
export const VIEW_ITEM = 'view_item';
export const ADD_TO_WISH_LIST = 'add_to_wishlist';
export const ADD_TO_CART = 'add_to_cart';
export const REMOVE_FROM_CART = 'remove_from_cart';
export const VIEW_CART = 'view_cart';
export const ADD_PAYMENT_INFO = 'add_payment_info';
export const PURCHASE_INITIATE = 'purchase_initiate';
export const PURCHASE = 'purchase';
export const ORDER_PLACED_EVENT = 'order_placed';
export const VIEW_PROMOTION = 'view_promotion';
export const SELECT_PROMOTION = 'select_promotion';
export const SEARCH = 'search';
/**
 * Differs from VIEW_SEARCH_RESULTS further down by a single letter. They are separate events, and
 * since both are plain strings, the compiler does not notice if one is used for the other.
 */
export const VIEW_SEARCH_RESULT = 'view_search_result';
export const SEARCH_KEYWORD_NO_RESULT_EVENT = 'search_keyword_no_result';
export const SHARE = 'share';
export const STOCK_NOTIFYME = 'stock_notifyme';
export const FIND_PRODUCT_INSTORE = 'find_product_instore';
export const REVIEW_PDP = 'review_pdp';
export const REVIEW_SUBMIT = 'review_submit';

// The app and its members
export const LOGIN_INITIATE = 'login_initiate';
export const LOGIN = 'login';
export const SIGN_UP = 'sign_up';
export const REFRESH_TOKEN_MISSING = 'refresh_token_missing';
export const FORCED_LOGOUT = 'forced_logout';

// The shop's own events
export const ADD_SHIPPING_INFO = 'add_shipping_info';
export const CHECKOUT_SUMMARY = 'checkout_summary';
/**
 * The plural one; view_search_results is the name that Google Analytics knows.
 */
export const VIEW_SEARCH_RESULTS = 'view_search_results';
export const PRODUCT_REVIEW_EVENT = 'product_review_event';
export const CONFIRM_TIMESLOT_EVENT = 'confirm_timeslot_event';
export const CLICK_BANNER_EVENT = 'click_banner_event';
/**
 * Event names are case-sensitive, and this value mixes small and capital letters in another way
 * than the constant, so it can't be derived from it.
 */
export const QRCode_Page_Error = 'qrcode_Page_Error';
export const FLAGSHIP_LANDING = 'flagship_landing';
export const LINK_VPCARD = 'link_vpcard';
export const LINK_VPCARD_SUCCESSFUL = 'link_vpcard_successful';
export const SELECT_DELIVERY = 'select_delivery';
export const MYACCOUNT_ICON = 'myaccount_icon';
/**
 * This value and the next are in Pascal case, unlike the snake case of the names around them.
 */
export const BIG_DATA_CHECKOUT_SELECT_PAYMENT = 'CheckoutSelectPaymentEvent';
export const BIG_DATA_CHECKOUT_SELECT_DELIVERY_METHOD = 'CheckoutSelectDeliveryMethodEvent';
export const GRAB_COUPON_LANDING = 'grab_coupon_landing';
export const GRAB_COUPON = 'grab_coupon';
export const VIEW_COUPON = 'view_coupon';
export const FIRST_OPEN = 'first_open';
export const PAYMENT_URL = 'paymentURL';
/**
 * The value leaves out the first words of the constant; in app.ts it goes only to the shop's click
 * stream.
 */
export const SENT_EXPRESS_CONTACT_CS = 'contact_cs';
/**
 * Reports show this as enter_express, so a search for the constant's name finds nothing there.
 */
export const ENTER_DELIVERY = 'enter_express';
export const ERROR_MESSAGE = 'error_message';
export const VIEW_VANTRO_PROMOTION = 'view_vantro_promotion';
export const SELECT_VANTRO_PROMOTION = 'select_vantro_promotion';
export const QUESTION_PAGE_GENERAL_QUESTIONS = 'question_page_general_questions';
export const QUESTION_PAGE_CUSTOMER_SERVICE = 'question_page_customer_service';
export const QUESTION_PAGE_ORDER_STATUS = 'question_page_order_status';
export const HOME_PAGE_CATEGORY_TAG_LIST = 'main_page_category_taglist';
export const SIGN_UP_HAVE_MEMBERCARD_REGISTER_MEMBERSHIP_CARD = 'sign_up_Register_membership_card';
/**
 * This and the Facebook event after it begin with a capital W, while the signup_page pair is all
 * lower case.
 */
export const WELCOME_PAGE_SIGNUP_WITH_APPLE = 'Welcome_page_signup_with_apple';
export const WELCOME_PAGE_SIGNUP_WITH_FACEBOOK = 'Welcome_page_signup_with_facebook';
export const SIGNUP_PAGE_SIGNUP_WITH_APPLE = 'signup_page_signup_with_apple';
export const SIGNUP_PAGE_SIGNUP_WITH_FACEBOOK = 'signup_page_signup_with_facebook';
export const SIGNUP_UP_MY_ACCOUNT_SCAN_BARCODE = 'sign_up_my_account_scan_barcode';
export const FIRST_TIME_LOGIN_WITH_MEMBER_CARD = 'first_time_login_member_card';

// Keys of user properties and parameters
export const PARAMS_VALUE = 'value';
export const PARAMS_CUSTOMER_ID = 'customer_id';
export const PARAMS_CUSTOMER_MEMBER_TYPE = 'customer_member_type';
export const PARAMS_EMAIL_MD5 = 'emailmd5';
/**
 * Camel case, like sessionId below, whereas the other keys here are in small letters.
 */
export const PARAMS_GA_LOGINSTATUS = 'gaLoginStatus';
export const PARAMS_CHARACTER = 'character';
/**
 * The doubled PARAMS is in the constant only; the key is sessionId.
 */
export const PARAMS_PARAMS_SESSION_ID = 'sessionId';

// Sources of a visit to the login or the cart
export const CART_PAGE = 'Cart page';
/**
 * Sources are written in several styles, with spaces as in My List or joined as in DeepLink, so
 * compare with the constants instead of typing the text.
 */
export const HOME = 'Home';
export const GENERAL_LOGIN = 'General login';
export const PRODUCT_DETAIL_PAGE = 'ProductDetailPage';
export const BRAND_PRODUCT_LIST_PAGE = 'BrandProductListPage';
/**
 * Only the constant is misspelt, so correcting it would leave the reported value as it is.
 */
export const CATERGORY_DETAIL_PAGE = 'CategoryDetailPage';
export const DEEPLINK = 'DeepLink';
export const ACCOUNT = 'Account';
export const MY_LIST = 'My List';
export const ROZORAVO_STORE = 'Rozoravo Store';
export const DELIVERY_METHOD = 'Delivery Method';
export const OTHERS = 'Others';

// Sources of a search
export const RECENTLY_SEARCHED = 'recently_searched';
export const SUGGESTED_KEYWORDS = 'suggested_keywords';
export const TOP10_SEARCH = 'top10_search';
export const DIRECT_SEARCH = 'direct_search';
export const SUGGESTED_CATEGORY = 'suggested_category';
export const SUGGESTED_BRAND = 'suggested_brand';
export const SUGGESTED_PRODUCT = 'suggested_product';
export const RECENTLY_VIEWED = 'recently_viewed';
export const MOSTFAVOURITE_BRAND = 'mostfavourite_brand';

// Startup traces
export const AOS_FIRST_TIME_INSTALLATION_TO_TUTORIAL = 'aos_first_time_installation_to_tutorial';
export const AOS_NORMAL_APP_START_TO_HOME = 'aos_normal_app_start_to_home';
/**
 * The first start on iOS has two names, before and after the permission, where the aos one has a
 * single name.
 */
export const IOS_FIRST_TIME_INSTALLATION_OPEN_APP_BEFORE_PERMISSION =
  'ios_first_time_installation_open_app_before_permission';
export const IOS_FIRST_TIME_INSTALLATION_OPEN_APP_AFTER_PERMISSION =
  'ios_first_time_installation_open_app_after_permission';
export const IOS_NORMAL_APP_START_TO_HOME = 'ios_normal_app_start_to_home';

/** Storage key that records whether the first-launch guide was shown. */
export const IS_DISPLAY_BEGINNER_GUIDE = 'IS_DISPLAY_BEGINNER_GUIDE';
