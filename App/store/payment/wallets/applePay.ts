/*
 * Takes an Apple Pay payment in two halves. The first checks that the phone can pay, opens the
 * payment sheet with the order's amounts and hands the sheet's result to a callback. The second
 * expects that result as `payload`, sends it to the server, tells the sheet how it went and then
 * ends the payment for the order. Until that second half has run, the sheet has not been told any
 * outcome.
 */
import { alertError } from '@/components/popup/alerts';
import { EnvConfig } from '@/config/EnvConfig';
import { FeatureFlags } from '@/config/FeatureFlags';
import { I18n } from '@/i18n';
import type { RouteParams } from '@/navigation/params';
import { ApplePay, type ApplePayResult } from '@/platform/sdk/applePay';
import type { CartWsDTO } from '@/services/cart/records';
import { isRefusal } from '@/services/http/HybrisErrorCodes';
import type { ApiError } from '@/services/http/options';
import type { PlacedOrder } from '@/services/orders/records';
import { PaymentApi } from '@/services/payment/PaymentApi';
import { PAYMENT_FAILED } from '@/utils/cart/refusalCodes';
import AppStore from '../../AppStore';
import CartActions from '../../cart/slice';
import { readPaymentResult } from '../openPayment';
import { endPayment } from '../paymentResult';

const textOf = (error: unknown) => (error instanceof Error ? error.message : String(error));

/** Opens the phone's own payment sheet. The last line is the total. */
export const openApplePaySheet = (lines: readonly (readonly [label: string, amount?: number])[]) =>
  ApplePay.requestPayment({
    supportedNetworks: ['visa', 'mastercard'],
    merchantIdentifier: EnvConfig.MERCHANTIDENTIFIER,
    countryCode: 'HK',
    currencyCode: 'HKD',
    paymentSummaryItems: lines.map(([label, amount = 0]) => ({ label, amount: String(amount) })),
  });

/** Lets the shopper pay with Apple Pay, then calls `proceed` with the result. */
export async function payWithApplePay(
  { code = '', amountToPay, paymentMode }: PlacedOrder,
  { orderDiscounts, zuduVoucherAmount, deliveryCost }: CartWsDTO,
  proceed: (payload: ApplePayResult) => void,
) {
  // Names the call in progress, so that the catch block can tell a failed sheet from a failed
  // check and can name the step in its message.
  let step = 'canUseApplePay';
  try {
    if (!ApplePay.isReady(await ApplePay.canUseApplePay()))
      return alertError({ content: I18n.t('checkout$.applePayNotSupport') });
    step = 'getResource';
    if (!ApplePay.isReady(await ApplePay.getResource()))
      return alertError({ content: I18n.t('checkout$.applePayMissingCard') });
    step = 'requestPayment';
    // Deductions are negated, so a discount of 20 becomes "-20", while a missing one becomes "0".
    // The amount to pay appears twice, because the sheet takes its last line as the total.
    const result = await openApplePaySheet([
      [I18n.t('cart$.grossTotalLong'), amountToPay?.value],
      [I18n.t('cart$.receivedOffer'), -(orderDiscounts?.value ?? 0)],
      [I18n.t('cart$.eCouponEVoucher'), -(zuduVoucherAmount?.value ?? 0)],
      [I18n.t('cart$.deliveryFee'), deliveryCost?.value],
      [I18n.t('appName'), amountToPay?.value],
    ]);
    return proceed(result);
  } catch (error) {
    // The order is released only when the failure came at the sheet step and the payment mode is
    // on the feature flag's list. An exception thrown directly by `proceed` also lands here, with
    // the step still at 'requestPayment'.
    const releases = FeatureFlags.canReleaseCouponPaymentMethod().includes(paymentMode?.code ?? '');
    if (step === 'requestPayment' && releases) AppStore.dispatch(CartActions.releaseOrder(code));
    else alertError({ content: `${textOf(error)} ${step} Error` });
    return undefined;
  }
}

/** Sends the sheet's result to the server. The sheet then shows the outcome, and closes. */
export async function endApplePay({
  paymentGatewayModel: { postData },
  orderData: { code = '' },
  payload,
  ...checkout
}: RouteParams['CheckoutPaymentGateway']) {
  let isRefused = false;
  const page = await PaymentApi.applePayCheckout({
    orderId: postData?.orderId ?? '',
    payload: payload?.paymentData,
  }).catch((error: ApiError) => {
    // The handler returns nothing, so `page` is undefined after any failure. This flag keeps a
    // refusal apart from, say, a lost connection.
    isRefused = isRefusal(error);
  });
  // A refusal counts as a failed payment unless the page has its own error code. Other failures
  // leave the code undefined, which means that the outcome is unknown.
  const { errorCode = isRefused ? PAYMENT_FAILED : undefined, orderNumber } = readPaymentResult(page);
  // An error code outweighs an order number.
  const isPaid = orderNumber !== undefined && errorCode === undefined;
  // The sheet knows only two outcomes, so an unclear payment is shown as failed there, although
  // the order is not ended as failed below.
  ApplePay.complete(isPaid ? 'success' : 'fail');
  // Without either result, the bank may still be working on the payment, and the next press must continue it.
  if (isPaid || errorCode !== undefined) await endPayment(code, errorCode ?? PAYMENT_FAILED, checkout, isPaid);
  else await endPayment(code, undefined, checkout);
}
