/*
 * Builds the user properties and the checkout events of the legacy analytics. Changes to the user
 * are merged into userProperties and copied into commonParams, which logEvent adds to each event,
 * so an event carries whatever was set before it. The user ID goes to Firebase, and the member
 * type and login status go to TelemetryFacade. The track functions at the end turn orders into
 * event fields and send them through the same logEvent.
 */
import { inLanguage } from '@/i18n';
import { FirebaseAnalytics } from '@/platform/sdk/analytics';
import { DeviceStore } from '@/platform/storage';
import type { Profile } from '@/services/account/records';
import type { BaseState } from '@/store/base/slice';
import { checkIsVipAccount } from '@/utils/account/MemberTierHelpers';
import { md5 } from '@/utils/CryptoUtils';
import { allInBackground } from '../client/allInBackground';
import { TelemetryFacade } from '../telemetry/TelemetryFacade';

export const AnyalyticsConst = {
  EVENT_CATEGORY_INTERACTION: 'Interaction',
  EVENT_CATEGORY_CHECKOUT: 'Checkout',
  EVENT_APP_OPEN: 'app_open',
  EVENT_ACTION_APP_OPEN: 'AppOpen',
  EVENT_BEGIN_CHECKOUT: 'begin_checkout',
  EVENT_CHECKOUT_DELIVERY: 'checkout_delivery',
  EVENT_CHECKOUT_PAYMENT: 'checkout_payment',
  EVENT_CHECKOUT_SUMMARY: 'checkout_summary',
  EVENT_ECOMMERCE_PURCHASE: 'ecommerce_purchase',
  PARAMS_PARAMS_SESSION_ID: 'sessionId',
  LOGIN_STATUS_ANONYMOUS_UNKNOWN: 'anonymous_unknown',
  LOGIN_STATUS_AUTHENTICATED_LOYALTY: 'authenticated_loyalty',
  ORDER_TYPE_SELF_PICK_UP: 'self_pick_up',
  ORDER_TYPE_HOME_DELIVERY: 'home_delivery',
} as const;
const names = AnyalyticsConst;

type Fields = Readonly<Record<string, unknown>>;
type SavedUser = Pick<BaseState, 'isLogin' | 'session' | 'profileInfo'>;

interface Collector {
  setUserProperties: (properties: Fields) => void;
  logEvent: (name: string, params: Fields) => void;
}
/** The service that received these events has been shut down, so they have no effect. */
export const collector: Collector = { setUserProperties: () => undefined, logEvent: () => undefined };

/**
 * These values have to be sent explicitly. User properties are merged, so one that is merely left
 * out would keep the last member's value.
 */
const GUEST = { customer_id: null, customer_member_type: 'guest', emailmd5: ' ' };
const statusOf = (isLogin?: boolean) =>
  isLogin ? names.LOGIN_STATUS_AUTHENTICATED_LOYALTY : names.LOGIN_STATUS_ANONYMOUS_UNKNOWN;

let userProperties: Fields = {};
let commonParams: Fields = {};

function setUserProperties(news: Fields) {
  userProperties = { ...userProperties, ...news };
  // User properties win over common parameters of the same name, including those set earlier with
  // setCommonParam.
  commonParams = { ...commonParams, ...userProperties };
  collector.setUserProperties(userProperties);
}

/**
 * For a member who is logged in with card '9' and has no VIP account, this gives the customer ID
 * '9' and the type 'cashleaf'. Without any data, it gives the language 'en', the status
 * 'anonymous_unknown' and the guest values.
 */
function userParams({ isLogin, session, profileInfo }: SavedUser) {
  // The saved state may still hold a profile although nobody is logged in. It is ignored then, so
  // the shopper counts as a guest.
  const profile = isLogin ? profileInfo : undefined;
  const { email } = profile ?? {};
  const memberType = checkIsVipAccount(profile) ? 'vip cashleaf' : 'cashleaf';
  return {
    character: isLogin && session ? inLanguage({ en: 'en', zt: 'zh-hk' }, session.lang) : 'en',
    gaLoginStatus: statusOf(isLogin),
    customer_id: profile?.loyaltyInformation?.cardNumber || null,
    customer_member_type: profile ? memberType : GUEST.customer_member_type,
    emailmd5: typeof email === 'string' && email ? md5(email) : GUEST.emailmd5,
  };
}

/** The app's oldest analytics events. Only data about the user still reaches other services. */
export const anyalytics = allInBackground({
  setUserId: (id: string | null) => FirebaseAnalytics.setUserId(id),
  setUserProperty: (name: string, value: string) => setUserProperties({ [name]: value }),
  setCommonParam: (name: string, value: string) => {
    commonParams = { ...commonParams, [name]: value };
  },
  // The event's own fields come last and win over common parameters of the same name.
  logEvent: (name: string, params: Fields = {}) => collector.logEvent(name, { ...commonParams, ...params }),

  async initUserProperty(saved?: SavedUser | null) {
    const user = userParams(saved ?? {});
    setUserProperties(user);
    const { customer_member_type: type, customer_id, gaLoginStatus } = user;
    // Telemetry uses 'vip' for VIP members; 'cashleaf' and 'guest' are passed on unchanged.
    TelemetryFacade.setUser({ customerMemberType: type === 'vip cashleaf' ? 'vip' : type, gaLoginStatus });
    // Without a card number, the ID that Firebase already has is left alone. Removing it is the
    // task of userPropertyFromLoginInfo.
    if (customer_id) await FirebaseAnalytics.setUserId(customer_id);
  },
  // Resets the customer's data and the login status, but keeps the language and does not touch the
  // user ID in Firebase.
  resetUserProperty: () => setUserProperties({ ...GUEST, gaLoginStatus: statusOf(false) }),
  /** After a logout, the user ID is also removed from the analytics service. */
  async userPropertyFromLoginInfo(isLogin: boolean, profile?: Profile | null) {
    // The language returns to 'en' only if no profile is given. Otherwise character is left out,
    // and the merge keeps its earlier value.
    setUserProperties({ gaLoginStatus: statusOf(isLogin), ...(profile ? {} : { character: 'en' }) });
    if (!isLogin) await FirebaseAnalytics.setUserId(null);
  },
  userPropertyFromProfile(profile?: Profile | null) {
    // Only the three guest values are replaced here. The login status and language come from
    // userPropertyFromLoginInfo, so a logout needs both calls.
    if (!profile) {
      setUserProperties(GUEST);
      return;
    }
    const { loyaltyInformation, defaultAddress } = profile;
    setUserProperties({
      customer_id: loyaltyInformation?.cardNumber || null,
      emailmd5: defaultAddress?.email ? md5(defaultAddress.email) : GUEST.emailmd5,
    });
  },
});

/** Sets the user properties from the data saved on the device. */
export async function initUserProperty() {
  // The store is saved as JSON whose base entry is JSON text again, so it is parsed twice. If
  // nothing has been saved, '{}' leads to null below, and the guest values are set.
  const saved = JSON.parse((await DeviceStore.getItem('persist:primary')) ?? '{}') as { base?: string };
  anyalytics.initUserProperty(saved.base ? (JSON.parse(saved.base) as SavedUser) : null);
}

/**
 * All fields are optional: a missing amount counts as 0 in the event's value, and a missing
 * currency is reported as HKD.
 */
interface Order {
  currency?: string;
  grossFee?: number;
  receivedOffer?: number;
  roundDownAmount?: number;
  isHD?: boolean;
  inputCouponCode?: { promotionId?: string; promotionCode?: string };
  subtotal?: number;
  deliveryFee?: number;
}
type CouponOf = (order: Order) => string;

const currencyOf = ({ currency }: Order) => (!currency || currency === 'MOP' ? 'HKD' : currency);
/**
 * What is left to pay after the offer and the rounding: 500 with an offer of 30 and 0.5 rounded
 * down gives 469.5.
 */
const valueOf = ({ grossFee = 0, receivedOffer = 0, roundDownAmount = 0 }: Order) =>
  grossFee - receivedOffer - roundDownAmount;

/**
 * extraFields comes last, so a caller can add fields or replace a calculated one, as
 * trackEcommercePurchase does with value.
 */
const logCheckout = (name: string, order: Order, coupon: string, extraFields: Fields = {}) =>
  anyalytics.logEvent(name, {
    eventCategory: names.EVENT_CATEGORY_CHECKOUT,
    eventAction: name,
    coupon,
    currency: currencyOf(order),
    value: valueOf(order),
    ...extraFields,
  });

export const trackAppOpen = () =>
  anyalytics.logEvent(names.EVENT_APP_OPEN, {
    eventCategory: names.EVENT_CATEGORY_INTERACTION,
    eventAction: names.EVENT_ACTION_APP_OPEN,
  });

export function trackBeginCheckOut(order: Order) {
  const { promotionId, promotionCode } = order.inputCouponCode ?? {};
  // Both parts are required: 'P1' and 'TEA' give 'P1-TEA', and if either is missing, a single
  // space is sent.
  const coupon = promotionId && promotionCode ? `${promotionId}-${promotionCode}` : ' ';
  logCheckout(names.EVENT_BEGIN_CHECKOUT, order, coupon);
}

/**
 * Placing an order completes two checkout steps at once, so two events are sent with the same
 * coupon. Only the delivery step carries the order type.
 */
export function trackPlaceOrder(order: Order, couponOf: CouponOf) {
  const coupon = couponOf(order);
  logCheckout(names.EVENT_CHECKOUT_DELIVERY, order, coupon, {
    orderType: order.isHD ? names.ORDER_TYPE_HOME_DELIVERY : names.ORDER_TYPE_SELF_PICK_UP,
  });
  logCheckout(names.EVENT_CHECKOUT_PAYMENT, order, coupon);
}

export const trackPlaceOrderConfirmed = (order: Order, couponOf: CouponOf) =>
  logCheckout(names.EVENT_CHECKOUT_SUMMARY, order, couponOf(order));

/**
 * The value is the subtotal, without the delivery fee, which is sent separately as shipping. An
 * empty order code becomes a space in transaction_id but stays empty in eventLabel, and the tax is
 * undefined if the result has no data.
 */
export const trackEcommercePurchase = (
  orderCode: string,
  couponOf: CouponOf,
  order: Order,
  result: { data?: { taxAmount?: number } },
) =>
  logCheckout(names.EVENT_ECOMMERCE_PURCHASE, order, couponOf(order), {
    eventLabel: orderCode,
    value: order.subtotal ?? 0,
    tax: result.data?.taxAmount,
    shipping: order.deliveryFee,
    transaction_id: orderCode || ' ',
  });
