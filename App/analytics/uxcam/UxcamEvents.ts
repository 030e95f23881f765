/*
 * Translates what happens in the app into named UXCam events with a small set of properties. The
 * reports are grouped by topic, and each passes through `send`, which looks up the event's name
 * and hands it to `UxcamService`. Helpers before the groups shape the parts that need converting:
 * cart lines, failures, campaign links, delivery codes and the origin of a delivery change. The
 * groups are merged at the end and wrapped by `allInBackground`.
 */
import MemberUtils from '@/utils/account/MemberUtils';
import { allInBackground } from '../client/allInBackground';
import type { Product } from '../events/records';
import { getChangeDeliveryModeParam, type DeliveryChange } from '../facts/delivery';
import { getAnalyticsParameters } from '../facts/product';
import { UxcamEventNames } from './UxcamEventNames';
import { UxcamService } from './UxcamService';

type Fields = Readonly<Record<string, unknown>>;
interface Line {
  quantity?: number;
  delivery_method?: string;
}

/**
 * Takes the key of an event and not its text, so a misspelt key fails the type check.
 */
const send = (name: keyof typeof UxcamEventNames, properties: Fields = {}) =>
  UxcamService.sendEvent(UxcamEventNames[name], properties);

/**
 * Any delivery that is not express is reported as an empty string, not as a method of its own.
 */
const deliveryParams = (isExpress: boolean) => ({ delivery_method: isExpress ? 'home_express' : '' });
/**
 * Spread into the properties, this leaves the key out altogether when the label is missing or
 * empty.
 */
const labelParams = (eventLabel?: string) => (eventLabel ? { eventLabel } : {});

/**
 * Keys must be in capitals, because the lookup converts the code to upper case first.
 */
const TIERS: Readonly<Record<string, string>> = {
  PICKUP_EXPRESS: 'CCE',
  PICKUP_MIXED: 'CCS',
  PICKUP_IN_STORE: 'CCS',
  HOME: 'HDS',
  HOME_EXPRESS: 'HDE',
};
/**
 * For example, 'home_express' becomes 'HDE', while 'HomeDelivery-zuvar' has no entry and is
 * returned exactly as it came.
 */
export const standardizeDeliveryMethod = (code: string) => TIERS[code.toUpperCase()] ?? code;

function sendLine(name: 'ADD_TO_CART' | 'REMOVE_FROM_CART', product?: Product, line: Line = {}, eventLabel?: string) {
  // Without a product there is nothing to name, so no event is sent.
  if (!product) return;
  const { productName: product_name, productPrice: price } = getAnalyticsParameters(product);
  const { quantity, delivery_method = '' } = line;
  // `||` turns a missing quantity and also 0 into 1, so a line is never reported with a quantity
  // of 0.
  send(name, { product_name, price, quantity: quantity || 1, delivery_method, ...labelParams(eventLabel) });
}

/**
 * The fields that a failed answer may have. The data arrives as `unknown` and is merely cast to
 * this, so the code below must cope with other shapes, such as an empty string.
 */
interface Failure {
  message?: string | null;
  error?: unknown;
  error_description?: string;
  errorCode?: string | number;
}
/**
 * Picks the text in this order: `message`, then `error` with its description, then the whole body
 * as JSON. So { error: 'denied', error_description: 'Wrong password' } gives 'denied,
 * error_description: Wrong password,', and { message: null, status: 7 } gives
 * '{"message":null,"status":7}'.
 */
function describeFailure(body?: Failure) {
  const { message, error, error_description } = body ?? {};
  // `body || undefined` keeps an empty string from being quoted as '""'.
  // `JSON.stringify(undefined)` returns `undefined`, which the last `??` turns into an empty text.
  const text = typeof error === 'string' ? error : (JSON.stringify(error ?? (body || undefined)) ?? '');
  // `??` lets an empty `message` stand as the answer; only null or a missing one falls through to
  // the other text.
  return message ?? (error && error_description ? `${text}, error_description: ${error_description},` : text);
}

function campaignOf(link: string) {
  try {
    const { searchParams } = new URL(link);
    return { utm_source: searchParams.get('utmSource') ?? '', utm_campaign: searchParams.get('utmCampaign') ?? '' };
  } catch {
    // `new URL` throws on text that is not a link; the click is then still reported, with empty
    // campaign fields.
    return { utm_source: '', utm_campaign: '' };
  }
}

const ORIGINS: Readonly<Record<string, string>> = { checkout: 'Cart', homepage: 'Homepage' };
/**
 * 'Checkout' gives 'Cart' and 'homePage' gives 'Homepage', as the table is searched in lower case.
 * The word 'cart' is compared exactly, and everything else, including a missing origin, gives
 * 'Category'.
 */
const originOf = (comeFrom = '') => (comeFrom === 'cart' ? 'Cart' : (ORIGINS[comeFrom.toLowerCase()] ?? 'Category'));

/**
 * This group and the ones below are spread into one object at the end, so method names must be
 * unique across them: a later group would silently replace an earlier method.
 */
const reports = {
  apiErrorEvent({ data }: { data?: unknown }) {
    const body = data as Failure | undefined;
    // The member's ID is read at the moment of the failure, so callers don't pass it.
    send('API_ERROR', {
      error_message: describeFailure(body),
      error_code: body?.errorCode ?? '',
      member_id: MemberUtils.getMemberId(),
    });
  },
  linkClickedEvent(link: string) {
    // An empty link sends nothing, unlike an unreadable one, which is sent with empty fields.
    if (link) send('LINK_CLICKED', campaignOf(link));
  },
  // Data that is not a string is reported as an empty message, so objects don't get into the
  // event.
  messagePopupEvent: ({ data, ...rest }: { data?: unknown; delivery_method?: string; eventLabel?: string }) =>
    send('Message_Popup', { message: typeof data === 'string' ? data : '', ...rest }),
};

const cart = {
  addToCartEvent: (product?: Product, line?: Line, eventLabel?: string) =>
    sendLine('ADD_TO_CART', product, line, eventLabel),
  removeFromCartEvent: (product?: Product, line?: Line, eventLabel?: string) =>
    sendLine('REMOVE_FROM_CART', product, line, eventLabel),
  changeDeliveryMethod(change: DeliveryChange) {
    // The helper supplies the tiers in their short form, for example 'HDS' for 'HOME', and they
    // are renamed here to the event's own property names.
    const { shipping_tier: delivery_method, original_tier: original_method } = getChangeDeliveryModeParam(change);
    send('Change_Delivery_Method', { delivery_method, original_method, eventLabel: originOf(change.comeFrom) });
  },
  cartSummaryEvent: (fields: { delivery_method: string }) => send('Cart_Summary', fields),
  cartDeletedEvent: (fields: { quantity?: number; totalPrice?: string; delivery_method: string }) =>
    send('Cart_Deleted', fields),
  EditCartRemoveEvent: (delivery_method: string) => send('Edit_Cart_Remove', { delivery_method }),
  cartSwipingEvent: (isExpress: boolean) => send('Cart_Swiped', deliveryParams(isExpress)),
  editQuantityPickerEvent: () => send('Edit_Quantity'),
  pressCartOfferList: (isExpress: boolean) => send('Cart_Offer_List', deliveryParams(isExpress)),
  adjustCartEvent: (isExpress: boolean) => send('Adjust_Cart', deliveryParams(isExpress)),
  // The event is sent even if the entry has no product, whereas the cart reports above skip that
  // case.
  oOSEvent: (entry: { product?: Product }, isExpress: boolean, eventLabel?: string) =>
    send('Out_Of_Stock', {
      product_name: getAnalyticsParameters(entry.product).productName,
      ...deliveryParams(isExpress),
      ...labelParams(eventLabel),
    }),
  oosDeleteAllEvent: () => send('Out_Of_Stock_Delete_All'),
  oosChangeDeliveryMethodEvent: () => send('Out_Of_Stock_Change_Delivery'),
  changeCNCDeliveryEvent: (delivery_method: string) => send('Change_Pickup', { delivery_method }),
  findSimilarEvent: (source: string) => send('Find_Similar', { source }),
  notifyMeEvent: (source: string) => send('Notify_Me', { source }),
  clickAdditionalOrderBanner: (source: string) => send('Additional_Order_Banner', { source }),
};

const products = {
  // Renames `productName` and passes all other fields on as given. They are spread afterwards, so
  // a `product_name` among them would win.
  viewProductEvent: ({ productName, ...product }: Fields & { productName?: string }, eventLabel?: string) =>
    send('View_Product', { product_name: productName, ...product, ...labelParams(eventLabel) }),
  viewCategoryEvent: (fields: { name?: string; delivery_method: string }) => send('View_Category', fields),
  shareProductEvent: (fields: { productName?: string; sharingMethods?: string }) => send('Share_Product', fields),
  addToWishlistEvent: (fields: { productName?: string; price?: number }, eventLabel?: string) =>
    send('Add_To_Wishlist', { ...fields, ...labelParams(eventLabel) }),
  removeFromWishlistEvent: (fields: { productName?: string; price?: number }) => send('Remove_From_Wishlist', fields),
  moveWishlistEvent: () => send('Move_Wishlist'),
  newWishlistEvent: () => send('New_Wishlist'),
  wishlistPrivacyEvent: (fields: { privacy: 'Private' | 'Public' }) => send('Wishlist_Privacy', fields),
};

interface Paying {
  delivery_method?: string;
  eventLabel?: string;
}
const checkout = {
  // The copy satisfies the type checker: an interface such as `Paying` has no index signature and
  // can't be passed as `Fields` directly, but a spread object can.
  addPaymentMethodEvent: (fields: Paying & { paymentMethod?: string }) => send('Add_Payment_Method', { ...fields }),
  pointRedemptionEvent: (fields: Paying & { amount?: number | string }) => send('Point_Redemption', { ...fields }),
  couponCodeEvent: (fields: Paying & { code?: string }) => send('Coupon_Code', { ...fields }),
  couponFailEvent: (fields: Paying & { code?: string; errorMessage?: string }) => send('Coupon_Failed', { ...fields }),
  bankOfferSuccessEvent: (fields: Paying & { bank_offer?: string }) => send('Bank_Offer_Success', { ...fields }),
  bankOfferFailedEvent: (fields: Paying & { bank_offer?: string; error_message?: string }) =>
    send('Bank_Offer_Failed', { ...fields }),
  /** The server's answer also contains data for the payment page, so only the order's code is reported. */
  purchaseInitiatedEvent: ({ data, ...fields }: Paying & { data?: { code?: string }; payment_method?: string }) =>
    send('Purchase_Initiated', { order_ID: data?.code, ...fields }),
  // The code, message and delivery method stay in the properties even when undefined; only the
  // label is dropped if empty.
  paymentFailEvent: (error_code?: string, error_message?: string, delivery_method?: string, eventLabel?: string) =>
    send('Payment_Failed', { error_code, error_message, delivery_method, ...labelParams(eventLabel) }),
  // The delivery method is shortened here, so callers pass the long code: 'PICKUP_EXPRESS' is sent
  // as 'CCE'. The default '' has no entry in the table and stays empty.
  purchaseCompletedEvent: ({
    delivery_method = '',
    ...fields
  }: Paying & {
    quantity?: number;
    total_price?: number;
    shipping_price?: number;
    payment_method?: string;
    order_ID?: string;
  }) => send('Purchase_Completed', { ...fields, delivery_method: standardizeDeliveryMethod(delivery_method) }),
};

const account = {
  // The login reports accept any fields and pass them on unchanged, so the caller decides what
  // becomes part of the event.
  loginSuccessEvent: (fields: Fields) => send('Login_Success', fields),
  loginFailedEvent: (fields: Fields) => send('Login_Failed', fields),
  passwordFailedEvent: (fields: { error_message?: string }) => send('Password_Failed', fields),
  emailFailedEvent: (fields: { error_message?: string }) => send('Email_Failed', fields),
  submitCheckoutRating: (fields: { rating_score: number; member_id?: string; order_id?: string }) =>
    send('Submit_checkout_rating', fields),
  signUpEvent: (fields: { login_method: string }) => send('Sign_Up', fields),
  registrationCompleteEvent: (fields: { registration_method: string }) => send('Registration_Complete', fields),
  logoutEvent: () => send('Logout'),
  editProfileEvent: () => send('Edit_Profile'),
  onBoardingCompleteEvent: (pages: string) => send('Onboarding_Completed', { pages }),
  // The address reports take just the express flag and no part of the address.
  newAddressEvent: (isExpress: boolean) => send('New_Address', deliveryParams(isExpress)),
  editAddressEvent: (isExpress: boolean) => send('Edit_Address', deliveryParams(isExpress)),
  deleteAddressEvent: (isExpress: boolean) => send('Delete_Address', deliveryParams(isExpress)),
};

const search = {
  searchEvent: (fields: { text: string; delivery_method?: string }) => send('Product_Search', fields),
  searchNoResult: (text: string, isExpress: boolean) =>
    send('Search_No_Result', { text, ...deliveryParams(isExpress) }),
  searchFNKFEvent: (text: string) => send('Flagship_Search', { text }),
  searchFNKFNoResultEvent: (text: string) => send('Flagship_Search_No_Result', { text }),
  // The scan reports have no properties; the event's name alone tells which step was taken.
  ScanOpenTouchEvent: () => send('Scan_Open_Torch'),
  ScanTakePhotoEvent: () => send('Scan_Take_Photo'),
  ScanUploadPhotoEvent: () => send('Scan_Upload_Photo'),
  ScanUploadDocumentEvent: () => send('Scan_Upload_Document'),
  ScanTryAgainEvent: () => send('Scan_Try_Again'),
  ScanBackToHomeEvent: () => send('Scan_Back_To_Home'),
  ScanGoBackEvent: () => send('Scan_Go_Back'),
  ScanOnSearchEvent: () => send('Scan_Search'),
  visitFennickFlagshipLandingEvent: () => send('Flagship_Landing'),
  visitFennickFlagshipHomeEvent: () => send('Flagship_Home'),
  visitFennickFlagshipAvenueEvent: () => send('Flagship_Avenue'),
};

/** Marks events in the session recordings, so that the interesting ones can be found. */
export const UxcamEvents = allInBackground({ ...reports, ...cart, ...products, ...checkout, ...account, ...search });
