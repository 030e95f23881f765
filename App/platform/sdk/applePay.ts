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

/** The sheet of the phone's own wallet. Without the native module no phone has one. */
export const ApplePay = {
  isReady: (answer: string) => answer === READY,
  canUseApplePay: async (): Promise<string> => NOT_INSTALLED,
  /** Whether there is a card in the wallet. */
  getResource: async (): Promise<string> => NOT_INSTALLED,
  async requestPayment({ merchantIdentifier }: ApplePayRequest): Promise<ApplePayResult> {
    recorder.record('ApplePay', 'requestPayment', merchantIdentifier);
    throw new Error('Apple Pay is not installed');
  },
  complete: (outcome: 'success' | 'fail') => recorder.record('ApplePay', 'complete', outcome),
};
