/*
 * Turns happenings in the app, such as screens, logins, shared items and failed calls, into
 * analytics events and passes them to the client, here called log. FAEventLogger merges appEvents
 * with the other groups and runs them in the background. The number of screens is shared state:
 * recordScreenDepth has to run before sendAppScreenVisitEventLog for the new screen to be counted.
 * sentExpressContactCs goes round log and writes straight to the click stream.
 */
import { getCurrentDeliveryMode } from '@/utils/cart/delivery';
import { redact, redactText } from '@/utils/redact';
import { GA4DataStream } from '../click-stream/GA4DataStream';
import { type Params, setSelectionLog as log } from '../client/FAClient';
import {
  API_FAILURE,
  APP_OPEN,
  ENTER_DELIVERY,
  ERROR_MESSAGE,
  FIRST_OPEN,
  FLAGSHIP_LANDING,
  HOME_PAGE_CATEGORY_TAG_LIST,
  LINK_VPCARD,
  LINK_VPCARD_SUCCESSFUL,
  LOGIN,
  QRCode_Page_Error,
  SCREEN_VIEW,
  SENT_EXPRESS_CONTACT_CS,
  SIGN_UP,
} from './FAEventNames';
import { shoppingMode } from './items';

/** Sends an event whose only parameter is an optional label. */
const createLabelledEvent = (event: string) => (eventLabel?: string) => log(event, eventLabel ? { eventLabel } : {});

interface ShownScreen {
  screen_class?: string;
  screen_name?: string;
  content_group?: string;
}
/**
 * The ID is put in lower case, so SUMMER gives promotion_summer, and an empty ID gives plain
 * promotion.
 */
const promotionScreen = (id: string): ShownScreen => ({
  screen_class: 'promotion',
  screen_name: id ? `promotion_${id.toLowerCase()}` : 'promotion',
  content_group: 'promotion',
});
/** With `true`, the first argument is the ID of the selected promotion. */
export const sendScreenViewEvent = (...[screen, isPromotion]: [ShownScreen, false?] | [promotionId: string, true]) =>
  log(SCREEN_VIEW, { ...(isPromotion ? promotionScreen(screen) : screen) });

interface ShownError {
  message?: string;
  error_code?: string | number;
  content_group?: string;
  eventAction?: string;
}
interface FailedCall {
  config?: { baseURL?: string; url?: string };
  data?: unknown;
  status?: number;
}
interface FailureBody {
  message?: string;
  error?: string;
  error_description?: string;
  errorCode?: string | number;
}
/**
 * Prefers the message, then the error with its description: invalid_grant and expired give
 * "invalid_grant, error_description: expired,". A body with neither is sent whole as JSON, and a
 * missing one gives undefined, which the caller turns into an empty text.
 */
function describeBody(body: FailureBody | undefined) {
  const { message, error, error_description } = body ?? {};
  if (message) return message;
  if (!error) return JSON.stringify(body);
  return error_description ? `${error}, error_description: ${error_description},` : error;
}

interface CardHolder {
  email?: string;
  id?: string;
  mobileNumber?: string;
  cardId?: string;
  memberNo?: string;
}

/**
 * Lives as long as the loaded module and is not reset here, so 0 means that no screen has been
 * recorded yet.
 */
let screensSeen = 0;

export const appEvents = {
  sendFAEventLog: (eventName: string, params?: Params) => log(eventName, params),
  sendScreenViewEvent,
  /** Counts the screens of this visit. The next screen visit event includes the number. */
  recordScreenDepth: () => {
    screensSeen += 1;
  },
  sendAppScreenVisitEventLog: (routeName: string, extra: { productId?: string } = {}) =>
    log('app_screen_visit', { screen_name: routeName, screen_depth: screensSeen, ...extra }),
  sendAdditionalOrderScreenViewEvent: (page: string) =>
    sendScreenViewEvent({
      screen_class: 'list category',
      screen_name: `list category_additional order_${page}`,
      content_group: 'list category',
    }),
  sendNavBarTabEventLog: createLabelledEvent('nav_bar_tab'),
  sendHomeTabEventLog: createLabelledEvent(HOME_PAGE_CATEGORY_TAG_LIST),
  sendHomepageIconLog: (text?: string, path?: string, categoryNameEn?: string) =>
    log('homepage_icon', { eventLabel: text, path, item_category: categoryNameEn }),

  sentAppOpen: () => log(APP_OPEN),
  sentFirstOpenApp: () => log(FIRST_OPEN),
  /** The member is identified by the user properties, not by the event. */
  sendLoginEventLog: () => log(LOGIN),
  sendCustomerLoginFailEventLog: () => log('customer_login_fail'),
  sendSignUpEventLog: (method?: string) => log(SIGN_UP, method ? { method } : {}),
  sendChangePasswordEventLog: () => log('change_password'),
  sendSAPApiFailureEventLog: (memberId: string | undefined, where: string) =>
    log('sap_api_failure', { eventLabel: where, member_id: memberId }),

  sendOpenMemberCardLog: createLabelledEvent('open_member_card'),
  sendChatboxLaunchLog: createLabelledEvent('chatbox_launch'),
  sendReviewStartLog: createLabelledEvent('review_start'),
  sendBannerPromotionDayLog: createLabelledEvent('banner_promotion_day'),
  sendShareEventLog: createLabelledEvent('share_sheet'),
  // Takes the parameters first and the event name second, the reverse of sendFAEventLog.
  sendGrabCouponEventLog: (coupon: Params, eventName: string) => log(eventName, coupon),
  sendFALinkVPCardEventlog: createLabelledEvent(LINK_VPCARD),
  sendFALinkVPCardSuccessfulEventlog: createLabelledEvent(LINK_VPCARD_SUCCESSFUL),
  sendFAViewFlagshipLandingEventlog: (visit: { eventLabel: string; entry?: string }) => log(FLAGSHIP_LANDING, visit),
  sendEnterExpressEventLog: ({ comeFrom }: { comeFrom: string }) => log(ENTER_DELIVERY, { eventLabel: comeFrom }),
  /** Sent only to the shop's own click stream. */
  sentExpressContactCs: () =>
    GA4DataStream.logEvent(SENT_EXPRESS_CONTACT_CS, {
      shipping_tier: getCurrentDeliveryMode(),
      // Reports depend on this misspelt key.
      eventLable: 'order detail',
    }),

  // Without a message, no event is sent. An empty eventAction is replaced just like a missing one,
  // while the defaults for the code and the group apply only to undefined.
  sendErrorMessageEventLog({ message, error_code = '', content_group = '', eventAction }: ShownError) {
    if (message)
      log(ERROR_MESSAGE, {
        message,
        error_code,
        content_group,
        eventLabel: shoppingMode(),
        eventAction: eventAction || 'nothing',
      });
  },
  sendApiFailtureEventLog({ config, data, status }: FailedCall) {
    // The body can be anything the server sent, such as a text or null, so the cast promises no
    // fields.
    const body = data as FailureBody | undefined;
    // Cuts the address at the first ? or #, so /carts?lang=en is reported as /carts, which keeps
    // query values out of the url field.
    const url = `${config?.baseURL ?? ''}${config?.url ?? ''}`.replace(/[?#].*$/, '');
    log(API_FAILURE, {
      url,
      status,
      code: body?.errorCode,
      message: redactText(describeBody(body) ?? ''),
      platform: 'Android',
    });
  },
  // Missing fields become empty texts, so the event has the same keys each time; the personal ones
  // go through redact first.
  sendUserInfoWhenCardIdEmpty: ({ email = '', id = '', mobileNumber = '', cardId = '', memberNo = '' }: CardHolder) =>
    log(QRCode_Page_Error, {
      event: 'QrPageNoMemberCardId',
      eventAction: 'GetUserInfo',
      ...redact({ email, id, mobileNumber, cardId, memberNo }),
    }),
};
