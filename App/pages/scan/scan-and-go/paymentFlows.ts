import { Alipay } from '@/platform/sdk/alipay';
import { GooglePay } from '@/platform/sdk/googlePay';
import type { SavedCardRecord } from '@/services/account/records';
import type { PaymentMethodItem } from '@/services/payment/PaymentApi';
import { PaymentModeConfig } from '@/services/payment/PaymentModeConfig';
import { toUrl } from '@/utils/links/url';
import { isStoreServer } from './webApp';

export type Card = SavedCardRecord & {
  cardType?: string | { code?: string };
  maskedCardNumber?: string;
  maskedAccountNumber?: string;
};
export interface Choice {
  method?: PaymentMethodItem;
  /** If undefined, the bank asks for a card. */
  card?: Card;
  isSaveCard: boolean;
}

export type CardPaymentFlow = 'VISA_MASTER' | 'ENETS' | 'MPGS';
export type PaymentFlow = CardPaymentFlow | 'ALIPAY_HK' | 'ANDROID_PAY';

/** How the app handles a payment method of the server. Undefined for unsupported ones. */
export function paymentFlowOf(key?: string): PaymentFlow | undefined {
  // Read each time, because the shop can change the configured code.
  if (key === PaymentModeConfig.visaMasterPaymentCode()) return 'VISA_MASTER';
  if (key === 'CreditCardFulleNETS2ScanNGo') return 'ENETS';
  if (key === 'MASTERCARD') return 'MPGS';
  if (key === 'ANDROID_PAY_SCAN_N_GO' && GooglePay.isInstalled) return 'ANDROID_PAY';
  return key === 'CreditCardFullDirectAliPay' && Alipay.isInstalled ? 'ALIPAY_HK' : undefined;
}

const typeOf = ({ cardType }: Card) => (typeof cardType === 'object' ? cardType.code : cardType) ?? '';

/** The saved cards that a payment method accepts. */
export function cardsFor(flow: PaymentFlow | undefined, cards: readonly Card[]) {
  if (flow === 'VISA_MASTER')
    return cards.filter((card) => typeof card.cardType === 'object' && ['visa', 'master'].includes(typeOf(card)));
  if (flow === 'ENETS')
    return cards.filter((card) => typeof card.cardType === 'string' && /^(V|M|VISA|MASTER)$/.test(card.cardType));
  return [];
}

/** The arguments of `getPaymentConfig` for a payment method. */
export function paymentConfigFor(flow: PaymentFlow, { card, isSaveCard }: Choice, token: string, email: string) {
  if (flow === 'ALIPAY_HK') return ['ALIPAY_APP'];
  if (flow === 'ANDROID_PAY') return ['GOOGLE'];
  const provider = { VISA_MASTER: 'CYBERSOURCE', ENETS: 'ENETS', MPGS: 'MASTERCARD' }[flow];
  const commonFields = [provider, token, flow === 'VISA_MASTER' ? (card?.id ?? '') : null, email];
  if (!card) return [...commonFields, isSaveCard];
  const number = flow === 'VISA_MASTER' ? card.cardNumber : (card.maskedCardNumber ?? card.maskedAccountNumber);
  return [...commonFields, false, number ?? '', typeOf(card)];
}

const results: Readonly<Record<CardPaymentFlow, readonly string[]>> = {
  VISA_MASTER: ['Payment/CreditCardNotify', 'Payment/CyberSourceNotify'],
  ENETS: ['Payment/CreditCardNotify'],
  MPGS: ['Payment/MasterCardNotify', 'Payment/MasterCardConfirmNotify'],
};
/** Whether this page of the stores' server contains the result of the payment. */
export const isResultPage = (flow: CardPaymentFlow, address: string) =>
  isStoreServer(address) && results[flow].some((path) => toUrl(address)?.pathname.includes(path));
export const isCancelPage = (address: string) => /action-cancel|Payment\/MasterCardCancelNotify/.test(address);
