import { recorder } from '../recorder';

interface GooglePayRequest {
  cardPaymentMethod: {
    tokenizationSpecification: { type: 'PAYMENT_GATEWAY'; gateway: string; gatewayMerchantId: string };
    allowedCardNetworks: readonly string[];
    allowedCardAuthMethods: readonly string[];
  };
  transaction: { totalPrice: string; totalPriceStatus: 'FINAL'; currencyCode: string };
  merchantName: string;
}
interface GooglePaySdk {
  isInstalled: boolean;
  ENVIRONMENT_PRODUCTION: number;
  ENVIRONMENT_TEST: number;
  setEnvironment(environment: number): void;
  isReadyToPay(allowedCardNetworks: readonly string[], allowedCardAuthMethods: readonly string[]): Promise<boolean>;
  /** Resolves with JSON: the `token` for the bank, and the `cardNetwork`. */
  requestPaymentSAG(request: GooglePayRequest): Promise<string>;
}

/** Google Pay. Without the native module, no phone supports it. */
export const GooglePay: GooglePaySdk = {
  isInstalled: false,
  ENVIRONMENT_PRODUCTION: 1,
  ENVIRONMENT_TEST: 3,
  setEnvironment: (environment) => recorder.record('GooglePay', 'setEnvironment', environment),
  isReadyToPay: async () => false,
  async requestPaymentSAG() {
    recorder.record('GooglePay', 'requestPaymentSAG');
    throw new Error('Google Pay is not installed');
  },
};
