import { AppTrace } from '@/analytics/telemetry/AppTrace';
import { UxcamEvents } from '@/analytics/uxcam/UxcamEvents';
import { UxcamService } from '@/analytics/uxcam/UxcamService';
import { Loading } from '@/components/loading/Loading';
import { alertError } from '@/components/popup/alerts';
import { EnvConfig } from '@/config/EnvConfig';
import { FeatureFlags } from '@/config/FeatureFlags';
import { I18n } from '@/i18n';
import { handleDeeplinkJump } from '@/navigation/links/DeepLinkRouter';
import { currentRoute, NavigationService } from '@/navigation/NavigationService';
import type { RouteParams } from '@/navigation/params';
import {
  mapHybrisErrorCodeToButtonText,
  mapHybrisErrorCodeToHeading,
  mapHybrisErrorCodeToMessage,
} from '@/services/http/errorMessages';
import { PAYMENT_FAILED } from '@/utils/cart/refusalCodes';
import { webHostOf } from '@/utils/links/url';
import { orderNumberOf } from '@/utils/orders/codes';
import {
  confirmedOrderNumber,
  abandonPayment,
  pollOrder,
  readOpenPayment,
  readPaymentResult,
  rememberPayment,
  type ThankYou,
} from './openPayment';
import { alertUnclearPayment } from './pollPayment';
import { showThankYouPage } from './thanks';
import { closePayInAppPopup } from './wallets/payInApp';

const GATEWAY = 'CheckoutPaymentGateway';
/** The payment on the focused screen, if it is a payment page. */
export function shownPayment() {
  const front = currentRoute();
  return front?.name === GATEWAY ? (front.params as RouteParams[typeof GATEWAY]) : undefined;
}

/** Goes back from a payment page, or waits until it is focused again. */
function leavePaymentPage(page: string) {
  const { navigationRef } = NavigationService;
  if (currentRoute()?.key === page) return NavigationService.goBack();
  if (!navigationRef.getRootState()?.routes.some(({ key }) => key === page)) return;
  const stop = navigationRef.addListener('state', () => {
    stop();
    setTimeout(() => leavePaymentPage(page));
  });
}
/** Closes the payment page. If the maintenance page covers it, waits until that has closed. */
export function leaveGateway() {
  closePayInAppPopup();
  const { navigationRef } = NavigationService;
  const page = navigationRef.isReady() && navigationRef.getRootState()?.routes.findLast(({ name }) => name === GATEWAY);
  if (page) leavePaymentPage(page.key);
}

/** Returns to the checkout, where the shopper can try again. */
export function failPayment(errorCode: string, { thankYouPageNavigatePayload: payload }: ThankYou = {}) {
  AppTrace.stopTrace('checkout_to_finish_page', { key: 'status', value: 'fail' });
  leaveGateway();
  const message = mapHybrisErrorCodeToMessage(errorCode);
  UxcamService.paymentProcess(false);
  UxcamEvents.paymentFailEvent(
    errorCode,
    message,
    payload?.isExpressDelivery ? 'home_express' : '',
    payload?.isAdditional ? 'additional' : '',
  );
  alertError({
    error_code: errorCode,
    isPaymentAlert: true,
    ...(errorCode === PAYMENT_FAILED
      ? {
          title: mapHybrisErrorCodeToHeading(errorCode),
          content: message,
          cancelText: mapHybrisErrorCodeToButtonText(errorCode),
          newHTMLRendering: true,
        }
      : { content: I18n.t('payment.paymentFailed') }),
  });
}

/**
 * Ends a payment by the server's answer, not by the last page that the shopper saw. `isPaid`: whether the payment was
 * reported as successful or failed, if at all. The shop may be notified of a success later than the app. Without an
 * `errorCode`, no message is shown for a successful payment of an order that the member doesn't have, and a payment
 * without any result does not count as failed. Returns whether the order is paid.
 */
export async function endPayment(
  id: string,
  errorCode: string | undefined,
  checkout?: ThankYou,
  isPaid?: boolean,
): Promise<boolean> {
  Loading.showAlways();
  const order = await pollOrder(
    id,
    (found) => !found || !isPaid || confirmedOrderNumber(found) !== undefined,
    isPaid,
  ).finally(Loading.hideAlways);
  const number = order && order !== 'unclear' ? confirmedOrderNumber(order) : undefined;
  const openPayment = await readOpenPayment();
  // A late result can be about an earlier order.
  const isSame = orderNumberOf(openPayment?.order) === orderNumberOf(id);
  if (number !== undefined) showThankYouPage(number, checkout);
  // A server that does not know the order yet does not prove that a payment reported as successful has failed.
  else if (order === 'unclear' || (isPaid ? errorCode !== undefined || isSame : errorCode === undefined)) {
    leaveGateway();
    if (openPayment && isPaid && isSame) await rememberPayment({ ...openPayment, isSaidPaid: true });
    alertUnclearPayment();
  } else if (errorCode !== undefined) {
    await abandonPayment(order?.code);
    failPayment(errorCode, checkout);
  }
  return number !== undefined;
}

/** The props of a payment screen that are needed here. */
interface PaymentScreen {
  route: { params: RouteParams['CheckoutPaymentGateway'] };
}

/** The last payment that was ended by a page. Phones may report the same page several times. */
let endedPayment: string | undefined;

const LINK_PAUSE = 400;
const SLOW_WINDOW_TIME = 1000;

/**
 * Whether a URL opened by a payment page ends the payment. If so, the server is then asked for the result, because any
 * page can lead to such a URL.
 */
export function includesValueToCheckoutThankyouPage(
  url: string,
  screen?: PaymentScreen,
  thankYouPageNavigate = screen?.route.params.thankYouPageNavigate,
  thankYouPageNavigatePayload = screen?.route.params.thankYouPageNavigatePayload,
): boolean {
  const { errorCode, orderNumber } = readPaymentResult(url);
  if (errorCode === undefined && orderNumber === undefined) {
    const [place = ''] = url.split('?');
    const isOwn =
      place.startsWith(EnvConfig.DEEP_LINK_SCHEME) || webHostOf(url) === webHostOf(EnvConfig.WEBSITE_K7_URL);
    const isBack =
      place.includes('paymeSuccess') || (place.includes('wechatPaySuccess') && !url.includes('callback_url'));
    if (!isOwn || !isBack) return false;
    setTimeout(() => handleDeeplinkJump(url), LINK_PAUSE);
    return true;
  }
  const orderCode = screen?.route.params.orderData.code;
  const payment = orderCode ?? url;
  if (payment === endedPayment) return true;
  endedPayment = payment;
  const checkout = { thankYouPageNavigate, thankYouPageNavigatePayload };
  const pause = FeatureFlags.enableAOSPaymentGatewayReactNativeWebView() ? 0 : SLOW_WINDOW_TIME;
  void (async () => {
    await new Promise((resolve) => setTimeout(resolve, pause));
    const id = orderCode ?? (orderNumber || (await readOpenPayment())?.cart);
    if (id) await endPayment(id, errorCode ?? '', checkout, errorCode === undefined);
    else failPayment(errorCode ?? '', checkout);
    // The same order can be paid in another attempt.
    endedPayment = undefined;
  })();
  return true;
}
