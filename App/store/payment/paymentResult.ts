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
import { NOT_PAID } from '@/utils/cart/refusalCodes';
import { siteOf } from '@/utils/links/address';
import { tellUnclear } from './lookForPayment';
import {
  confirmedNumber,
  endWish,
  lookForOrder,
  readOpenPayment,
  readResult,
  rememberPayment,
  type ThankYou,
} from './openPayment';
import { showThankYouPage } from './thanks';
import { closeNote } from './wallets/payInApp';

const GATEWAY = 'CheckoutPaymentGateway';
/** What is being paid in front of the shopper. */
export function shownPayment() {
  const front = currentRoute();
  return front?.name === GATEWAY ? (front.params as RouteParams[typeof GATEWAY]) : undefined;
}

/** Leads from a page of a bank back to where it was opened, or does so once it is in front again. */
function leave(page: string) {
  const { navigationRef } = NavigationService;
  if (currentRoute()?.key === page) return NavigationService.goBack();
  if (!navigationRef.getRootState()?.routes.some(({ key }) => key === page)) return;
  const stop = navigationRef.addListener('state', () => {
    stop();
    setTimeout(() => leave(page));
  });
}
/** The payment is over. The page of a closed shop can lie over that of the bank. */
export function leaveGateway() {
  closeNote();
  const { navigationRef } = NavigationService;
  const page = navigationRef.isReady() && navigationRef.getRootState()?.routes.findLast(({ name }) => name === GATEWAY);
  if (page) leave(page.key);
}

/** Leads back to the checkout, where another try can be made. */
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
    isAboutMoney: true,
    ...(errorCode === NOT_PAID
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
 * Ends a payment by what the server says of it, not by the last page that the shopper saw. `isPaid`: the money is said to be
 * taken, and the shop may hear of it later than the app. Without an `errorCode` nothing is said of an order that the member
 * doesn't have. Answers whether it is paid.
 */
export async function endPayment(
  id: string,
  errorCode: string | undefined,
  checkout?: ThankYou,
  isPaid = false,
): Promise<boolean> {
  Loading.showAlways();
  const order = await lookForOrder(id, (found) => !found || !isPaid || confirmedNumber(found) !== undefined);
  Loading.hideAlways();
  const number = order && order !== 'unclear' ? confirmedNumber(order) : undefined;
  if (number !== undefined) showThankYouPage(number, checkout);
  else if (order === 'unclear') {
    leaveGateway();
    const open = await readOpenPayment();
    if (open && isPaid) await rememberPayment({ ...open, isSaidPaid: true });
    tellUnclear();
  } else if (errorCode !== undefined) {
    await endWish(order?.code);
    failPayment(errorCode, checkout);
  }
  return number !== undefined;
}

/** What a payment screen says about itself. */
interface PaymentScreen {
  route: { params: RouteParams['CheckoutPaymentGateway'] };
}

/** The payment that a page ended last. Phones may report the same page several times. */
let ended: string | undefined;

const LINK_PAUSE = 400;
const SLOW_WINDOW = 1000;

/**
 * Whether an address that a payment page goes to is the payment's end. The end itself follows: the server is asked, because
 * anybody's page can lead to such an address.
 */
export function includesValueToCheckoutThankyouPage(
  url: string,
  screen?: PaymentScreen,
  thankYouPageNavigate = screen?.route.params.thankYouPageNavigate,
  thankYouPageNavigatePayload = screen?.route.params.thankYouPageNavigatePayload,
): boolean {
  const { errorCode, orderNumber } = readResult(url);
  if (errorCode === undefined && orderNumber === undefined) {
    const [place = ''] = url.split('?');
    const isOwn = place.startsWith(EnvConfig.DEEP_LINK_SCHEME) || siteOf(url) === siteOf(EnvConfig.WEBSITE_K7_URL);
    const isBack =
      place.includes('paymeSuccess') || (place.includes('wechatPaySuccess') && !url.includes('callback_url'));
    if (!isOwn || !isBack) return false;
    setTimeout(() => handleDeeplinkJump(url), LINK_PAUSE);
    return true;
  }
  const orderCode = screen?.route.params.orderData.code;
  const payment = orderCode ?? url;
  if (payment === ended) return true;
  ended = payment;
  const checkout = { thankYouPageNavigate, thankYouPageNavigatePayload };
  const pause = FeatureFlags.enableAOSPaymentGatewayReactNativeWebView() ? 0 : SLOW_WINDOW;
  void (async () => {
    await new Promise((resolve) => setTimeout(resolve, pause));
    const id = orderCode ?? (orderNumber || (await readOpenPayment())?.cart);
    if (id) await endPayment(id, errorCode ?? '', checkout);
    else failPayment(errorCode ?? '', checkout);
    // The same order can be tried again.
    ended = undefined;
  })();
  return true;
}
