import { alertError } from '@/components/popup/alerts';
import { EnvConfig } from '@/config/EnvConfig';
import { I18n } from '@/i18n';
import { openApp } from '@/platform/otherApps';
import { Alipay } from '@/platform/sdk/alipay';
import { ApplePay } from '@/platform/sdk/applePay';
import { isRefusal } from '@/services/http/HybrisErrorCodes';
import type { ApiError } from '@/services/http/options';
import { getPayUrl, type PayUrlAnswer } from '@/services/payment/payUrl';
import AppStore from '@/store/AppStore';
import CartActions from '@/store/cart/slice';
import { endPayment } from '@/store/payment/paymentResult';
import { showThankYouPage } from '@/store/payment/thanks';
import { openAlipay } from '@/store/payment/wallets/alipay';
import { openApplePaySheet } from '@/store/payment/wallets/applePay';
import { showPayInAppPopup } from '@/store/payment/wallets/payInApp';
import { PAYMENT_FAILED } from '@/utils/cart/refusalCodes';
import { isTrustedHost, toUrl, webHostOf } from '@/utils/links/url';
import { showNoOctopusModal, showProductErrorModal } from './PaymentErrorModals';
import { providerPage } from './providerPage';

const APPLE_PAY = 'CyberSourceVisaMaster';
const END = '/rest/v1/hybris/cart/paymentSubmit';

/**
 * Reads the URL that ends a payment, with the order number if the bank reports success. Undefined for any other URL.
 */
export function readPayUrlResult(url: string) {
  const isOwn = [EnvConfig.HYBRIS_K7_URL, EnvConfig.APP_URL].map(webHostOf).includes(webHostOf(url));
  const address = isOwn && isTrustedHost(url) ? toUrl(url) : undefined;
  if (!address?.pathname.endsWith(END)) return undefined;
  const { status, orderId } = Object.fromEntries(address.searchParams);
  return { orderNumber: status === 'success' ? orderId : undefined };
}

const conflictsOf = (answer: PayUrlAnswer) => [
  ...(answer.homeDeliveryConflictItems ?? []),
  ...(answer.selfPickConflictItems ?? []),
  ...(answer.hKEStorePickConflictItems ?? []),
  ...(answer.outOfStockEntries ?? []),
  ...(answer.insufficientEntries ?? []),
];

interface Payment {
  /** The order contains age-restricted products. */
  ageRestriction?: boolean;
  /** Closes this payment's page, and no other. */
  closePage: () => void;
}

/** Returns to the checkout, which shows the error. */
function failPayment({ closePage }: Payment, { code, message }: Partial<ApiError> = {}) {
  AppStore.dispatch(CartActions.showPayError(String(code ?? 500), message || I18n.t('payment.paymentFailed')));
  closePage();
}

/** The cart has become an order, so its choices are cleared. */
function closeCart(orderNumber: string) {
  const { dispatch } = AppStore;
  dispatch(CartActions.setPaymentMethodSuccess(''));
  dispatch(CartActions.resetCart());
  dispatch(CartActions.saveOrderNo(orderNumber));
  dispatch(CartActions.setLastRoute('paymentSuccess'));
}
function finishPayment(orderNumber: string) {
  showThankYouPage(orderNumber);
  closeCart(orderNumber);
}
/** Any page could claim that the order was paid, so the server is asked. */
export async function finishIfPaid(orderNumber: string, errorCode: string, isPaid?: boolean) {
  if (await endPayment(orderNumber, errorCode, {}, isPaid)) closeCart(orderNumber);
}

type ApplePayProblem = 'applePayNotSupport' | 'applePayMissingCard' | 'applePayfailure';
function rejectPayment({ closePage }: Payment, reason: ApplePayProblem) {
  closePage();
  alertError({ title: I18n.t(`checkout$.${reason}_title`), content: I18n.t(`checkout$.${reason}`) });
}

const MERCHANT = 'Larchmart網店eShop';

async function payByPhone(payment: Payment) {
  if (!ApplePay.isReady(await ApplePay.canUseApplePay())) return rejectPayment(payment, 'applePayNotSupport');
  if (!ApplePay.isReady(await ApplePay.getResource())) return rejectPayment(payment, 'applePayMissingCard');
  const { currentCart: cart, bankPromotion } = AppStore.getState().cart;
  const sheet = await openApplePaySheet([
    [I18n.t('cart$.grossTotalLong'), cart.subTotal?.value],
    [I18n.t('cart$.receivedOffer'), -(cart.orderDiscounts?.value ?? 0)],
    [I18n.t('cart$.eCouponEVoucher'), -(cart.zuduVoucherAmount?.value ?? 0)],
    [I18n.t('cart$.deliveryFee'), cart.deliveryCost?.value],
    [MERCHANT, cart.amountToPay?.value],
  ]).catch(() => undefined);
  // The shopper has closed the sheet.
  if (!sheet) return payment.closePage();
  let orderNumber: string | undefined;
  try {
    const { status, orderNo } = await getPayUrl({
      payMode: sheet.network ?? '',
      paymentInfoData: Object(sheet.paymentData) as object,
      promotionSegmentCode: bankPromotion?.promotionSegmentCode,
      ageRestriction: payment.ageRestriction,
    });
    if (status === 'SUCCESS') orderNumber = orderNo;
  } finally {
    ApplePay.complete(orderNumber === undefined ? 'fail' : 'success');
  }
  return orderNumber === undefined ? rejectPayment(payment, 'applePayfailure') : finishPayment(orderNumber);
}

async function payByPage(payment: Payment) {
  const { payMode, saveCardInd = false, paymentCardId, bankPromotion, sixDigit } = AppStore.getState().cart;
  const isAlipay = /alipay/i.test(payMode);
  // Without the app, the order would be placed but could not be paid.
  if (isAlipay && !Alipay.isInstalled) return failPayment(payment);
  const answer = await getPayUrl({
    payMode,
    sixDigit,
    paymentInfoData: { tokenPk: paymentCardId ?? '', tokenType: 'eNets2', saveToken: String(saveCardInd) },
    promotionSegmentCode: bankPromotion?.promotionSegmentCode,
    ageRestriction: payment.ageRestriction,
  });
  const { status, url = '', orderNo = '', params = [] } = answer;
  if (status !== 'SUCCESS') {
    if (!conflictsOf(answer).length) return failPayment(payment);
    return showProductErrorModal(() => {
      AppStore.dispatch(CartActions.getCurrentCart());
      payment.closePage();
    });
  }
  if (isAlipay) {
    const { isPaid } = await openAlipay(Object.fromEntries(params.map(({ key = '', value = '' }) => [key, value])));
    payment.closePage();
    return finishIfPaid(orderNo, PAYMENT_FAILED, isPaid || undefined);
  }
  if (/cod/i.test(payMode) && orderNo) return finishPayment(orderNo);
  if (url.startsWith('octopus'))
    // Octopus returns by a deep link, so no screen has to wait for it.
    return openApp(url).then(
      () => {
        payment.closePage();
        showPayInAppPopup('Octopus', url);
      },
      () => showNoOctopusModal(payment.closePage),
    );
  return providerPage(payMode, answer) ?? failPayment(payment);
}

/**
 * Places the order on the older platform and pays for it. Returns the HTML page that continues to the bank, if needed.
 */
export async function orderAndPay(payment: Payment): Promise<string | undefined> {
  try {
    if (AppStore.getState().cart.payMode === APPLE_PAY) await payByPhone(payment);
    else return (await payByPage(payment)) ?? undefined;
  } catch (error) {
    const { code, message } = error as ApiError;
    // Without a clear answer, the order may have been placed.
    failPayment(payment, { code, message: isRefusal(error as ApiError) ? message : I18n.t('payment.unclear') });
  }
}
