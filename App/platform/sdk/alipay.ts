import { recorder } from '../recorder';

interface AlipaySdk {
  isInstalled: boolean;
  /** Sets the link with which the Alipay app returns to this one. */
  setScheme(scheme: string): void;
  /**
   * Resolves with "9000" if the payment was made, and "5000" if it is still in progress. Anything else means that it
   * failed.
   */
  pay(order: string): Promise<{ resultStatus?: string }>;
}

/**
 * The Alipay SDK. Callers check `isInstalled` first: without it, only the checkout's gateway can continue on Alipay's
 * web page.
 */
export const Alipay: AlipaySdk = {
  isInstalled: false,
  setScheme: (scheme) => recorder.record('Alipay', 'setScheme', scheme),
  async pay() {
    recorder.record('Alipay', 'pay');
    throw new Error('Alipay is not installed');
  },
};
