import { FeatureFlags } from '@/config/FeatureFlags';
import { reportError } from '@/platform/errors';
import { FirebaseAnalytics } from '@/platform/sdk/analytics';
import { GA4DataStream } from '../click-stream/GA4DataStream';
import OneTrustManager, { OneTrustSDKName } from '../consent/OneTrustManager';
import { inBackground } from './allInBackground';
import { API_FAILURE, APP_OPEN, BEGIN_CHECKOUT, ECOMMERCE_PURCHASE } from './eventNames';
import { FAScreenState } from './FAScreenState';
import { checkModifaceType, getARScreenClass } from './tryOn';
import { clickStreamUser, type UserSnapshot, rememberInitialUser, updateUserProperties } from './userProperties';

export type Params = Readonly<Record<string, unknown>>;

/** The analytics service accepts up to 40 characters. */
const MAX_NAME_LENGTH = 36;

const MAX_EARLY_EVENTS = 100;
/** Events logged before the shopper's analytics consent is known. */
let earlyEvents: readonly (() => void)[] = [];

function logToFirebase(name: string, params: Params) {
  const sendToFirebase = () => inBackground(() => FirebaseAnalytics.logEvent(name, { ...params }));
  if (FirebaseAnalytics.isCollectionEnabled() !== undefined) sendToFirebase();
  // The event for opening the app must be the first one.
  else
    earlyEvents =
      name === APP_OPEN ? [sendToFirebase, ...earlyEvents] : [...earlyEvents, sendToFirebase].slice(-MAX_EARLY_EVENTS);
}
function sendEarlyEvents() {
  const waiting = earlyEvents;
  earlyEvents = [];
  for (const sendEvent of waiting) sendEvent();
}

const setCrashAnalyticsUserProperties = () => inBackground(updateUserProperties);

/** Sends an event to the analytics service and the click stream. Neither can delay the other or the caller. */
function log(name: string, params: Params = {}) {
  setCrashAnalyticsUserProperties();
  inBackground(() => {
    GA4DataStream.setUserProperties(clickStreamUser());
    GA4DataStream.logEvent(name, params);
  });
  logToFirebase(name, params);
}

/** Reports an event. Returns immediately and never throws. */
export function setSelectionLog(eventName: string | undefined, params?: Params) {
  if (!eventName) return;
  FAScreenState.currentEventName = eventName.slice(0, MAX_NAME_LENGTH);
  log(FAScreenState.currentEventName, params);
}

function setCurrentScreen(pageType: string, screenName: string) {
  setCrashAnalyticsUserProperties();
  const { currentRouteName, currentEventName } = FAScreenState;
  if (currentRouteName) FAScreenState.previousRouteName = currentRouteName;
  FAScreenState.currentRouteName = currentEventName.includes('AR_') ? getARScreenClass(currentEventName) : screenName;
  FAScreenState.pageType = pageType;
}

interface FailedCall {
  request?: { response?: string; responseURL?: string; status?: number };
  data?: { message?: string; error?: string; error_description?: string };
}
function describeFailure({ request, data = {} }: FailedCall) {
  const { message, error, error_description } = data;
  if (message) return message;
  if (!error) return request?.response?.slice(0, 100);
  return `error: ${error}${error_description ? `, error_description: ${error_description},` : ''}`;
}

const isAllowed = async () =>
  !FeatureFlags.isEnableOneTrust() || OneTrustManager.getConsentStatusForSdkName(OneTrustSDKName.FirebaseAnalytics);

export const FAClient = {
  setSelectionLog,
  setBeginCheckout: (params: Params) => log(BEGIN_CHECKOUT, params),
  setEcommercePurchase: (params: Params) => log(ECOMMERCE_PURCHASE, params),
  apiErrorLog(failure: FailedCall) {
    const { responseURL = '', status } = failure.request ?? {};
    // The query string can contain secrets.
    const url = responseURL.replace(/[?#].*$/, '');
    const params = { url, status, message: describeFailure(failure), platform: 'android' };
    log(API_FAILURE, params);
    log(APP_OPEN, params);
  },

  /**
   * Enables analytics if the customer allows it. `savedUser` is what the device has kept from the last session.
   */
  async initUserProperty(savedUser?: UserSnapshot | null) {
    try {
      // If the consent service fails, there is no consent.
      await FirebaseAnalytics.setCollectionEnabled(await isAllowed().catch(() => false));
    } catch (error) {
      reportError(error, 'analytics');
    }
    rememberInitialUser(savedUser ?? {});
    setCrashAnalyticsUserProperties();
    sendEarlyEvents();
  },
  setCrashAnalyticsUserProperties,
  setCurrentScreen,
  /** Accepts "<page type>|<screen name>", or the screen name alone. */
  sendFaSeen(text: string) {
    const [pageType = '', screenName] = text.split('|');
    if (screenName === undefined) setCurrentScreen(FAScreenState.pageType, text);
    else setCurrentScreen(pageType, screenName);
  },
  checkModifaceType,
  initOnDeviceConversionMeasurement(email?: string, countryCode?: string, phoneNumber?: string) {
    if (email) inBackground(() => FirebaseAnalytics.startOnDeviceConversion({ email }));
    else if (countryCode && phoneNumber)
      inBackground(() => FirebaseAnalytics.startOnDeviceConversion({ phone: `+${countryCode}${phoneNumber}` }));
  },
};
