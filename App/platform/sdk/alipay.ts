import { recorder } from '../recorder';

interface AlipaySdk {
  isInstalled: boolean;
  /** The link with which the Alipay app returns to this one. */
  setScheme(scheme: string): void;
  /** "9000" for a payment that was made, "5000" for one that is still under way; anything else has failed. */
  pay(order: string): Promise<{ resultStatus?: string }>;
}

/** Alipay's own window. Without the SDK the payment goes on at Alipay's page. */
export const Alipay: AlipaySdk = {
  isInstalled: false,
  setScheme: (scheme) => recorder.record('Alipay', 'setScheme', scheme),
  async pay() {
    recorder.record('Alipay', 'pay');
    throw new Error('Alipay is not installed');
  },
};
