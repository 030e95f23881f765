import { Linking } from 'react-native';
import { showNoOctopusModal, showProductErrorModal } from '@/components/payment/PaymentErrorModals';
import { alertError } from '@/components/popup/alerts';
import { EnvConfig } from '@/config/EnvConfig';
import { I18n } from '@/i18n';
import { ApplePay, type ApplePayResult } from '@/platform/sdk/applePay';
import type { ApiError } from '@/services/http/options';
import { getPayUrl, type PayUrlAnswer } from '@/services/payment/payUrl';
import AppStore from '@/store/AppStore';
import CartActions from '@/store/cart/slice';
import { payWithApplePay } from '@/store/payment/applePay';
import { isRefusal } from '@/store/payment/openPayment';
import { thank } from '@/store/payment/paymentResult';
import { isTrustedHost, parseAddress, siteOf } from '@/utils/links/address';
import { providerPage } from './providerPage';

const APPLE_PAY = 'CyberSourceVisaMaster';
const END = '/rest/v1/hybris/cart/paymentSubmit';

/** The order that the bank's page says to have taken the money for; nothing at an address that ends no payment. */
export function readSubmit(url: string) {
  const isOwn = [EnvConfig.HYBRIS_K7_URL, EnvConfig.APP_URL].map(siteOf).includes(siteOf(url));
  const address = isOwn && isTrustedHost(url) ? parseAddress(url) : undefined;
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
  /** The order holds what only adults may buy. */
  ageRestriction?: boolean;
  goBack: () => void;
}

const fail = ({ goBack }: Payment, content = I18n.t('payment.paymentFailed')) => {
  goBack();
  alertError({ content });
};

async function payByPhone(payment: Payment) {
  const { currentCart, bankPromotion } = AppStore.getState().cart;
  let result: ApplePayResult | undefined;
  await payWithApplePay({ amountToPay: currentCart.amountToPay }, currentCart, (answer) => (result = answer));
  // The sheet was closed, or there is none, and the shopper knows why.
  if (!result) return payment.goBack();
  let orderNumber: string | undefined;
  try {
    const { status, orderNo } = await getPayUrl({
      payMode: result.network ?? '',
      paymentInfoData: Object(result.paymentData) as object,
      promotionSegmentCode: bankPromotion?.promotionSegmentCode,
      ageRestriction: payment.ageRestriction,
    });
    if (status === 'SUCCESS') orderNumber = orderNo;
  } finally {
    ApplePay.complete(orderNumber === undefined ? 'fail' : 'success');
  }
  return orderNumber === undefined ? fail(payment) : thank(orderNumber);
}

async function payByPage(payment: Payment) {
  const { payMode, saveCardInd = false, paymentCardId, bankPromotion, sixDigit } = AppStore.getState().cart;
  const answer = await getPayUrl({
    payMode,
    sixDigit,
    paymentInfoData: { tokenPk: paymentCardId ?? '', tokenType: 'eNets2', saveToken: String(saveCardInd) },
    promotionSegmentCode: bankPromotion?.promotionSegmentCode,
    ageRestriction: payment.ageRestriction,
  });
  const { status, url = '', orderNo } = answer;
  if (status !== 'SUCCESS') {
    if (!conflictsOf(answer).length) return fail(payment);
    return showProductErrorModal(() => {
      AppStore.dispatch(CartActions.getCurrentCart());
      payment.goBack();
    });
  }
  if (/cod/i.test(payMode) && orderNo) return thank(orderNo);
  if (url.startsWith('octopus')) {
    await Linking.openURL(url).catch(() => showNoOctopusModal(payment.goBack));
    return undefined;
  }
  return providerPage(payMode, answer) ?? fail(payment);
}

/** Orders the cart at the older platform, and pays where it says. Gives the page that goes on to the bank, if there is one. */
export async function orderAndPay(payment: Payment): Promise<string | undefined> {
  const { payMode } = AppStore.getState().cart;
  try {
    // Nothing here could open that app once the order is made.
    if (/alipay/i.test(payMode)) fail(payment);
    else if (payMode === APPLE_PAY) await payByPhone(payment);
    else return (await payByPage(payment)) ?? undefined;
  } catch (error) {
    const isClear = isRefusal(error as ApiError);
    fail(payment, isClear ? (error as ApiError).message : I18n.t('payment.unclear'));
  }
  return undefined;
}
