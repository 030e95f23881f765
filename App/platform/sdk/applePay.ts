import { recorder } from '../recorder';

export interface ApplePayRequest {
  supportedNetworks: readonly string[];
  merchantIdentifier: string;
  countryCode: string;
  currencyCode: string;
  paymentSummaryItems: readonly { label: string; amount: string }[];
}
export interface ApplePayResult {
  network?: string;
  paymentData?: unknown;
}

const NOT_INSTALLED = '501';
const READY = '200';

/** The Apple Pay sheet. Without the native module, no phone supports it. */
export const ApplePay = {
  isReady: (answer: string) => answer === READY,
  canUseApplePay: async (): Promise<string> => NOT_INSTALLED,
  /** Whether the wallet contains a card. */
  getResource: async (): Promise<string> => NOT_INSTALLED,
  async requestPayment({ merchantIdentifier }: ApplePayRequest): Promise<ApplePayResult> {
    recorder.record('ApplePay', 'requestPayment', merchantIdentifier);
    throw new Error('Apple Pay is not installed');
  },
  complete: (outcome: 'success' | 'fail') => recorder.record('ApplePay', 'complete', outcome),
};
