import { EnvConfig } from '@/config/EnvConfig';
import type { PaymentGatewayModel, RouteParams } from '@/navigation/params';
import { Alipay } from '@/platform/sdk/alipay';
import { endPayment, REFUSED } from './paymentResult';

/** Whether the phone's own Alipay takes over from here. */
export const isForAlipay = ({ postData }: PaymentGatewayModel) =>
  Alipay.isInstalled && ['ALIPAYHK', 'ALIPAYCN'].includes(postData?.payment_inst ?? '');

/** Alipay expects the signed fields sorted by name. */
const orderText = (fields: Readonly<Record<string, string>>) =>
  Object.entries(fields)
    .map(([name, value]) => `${name}="${value}"`)
    .toSorted((a, b) => (a < b ? -1 : 1))
    .join('&');

type Payment = RouteParams['CheckoutPaymentGateway'];

/** Answers whether the payment is still under way. */
async function pay({ paymentGatewayModel: { postData = {} }, orderData: { code = '' }, ...checkout }: Payment) {
  Alipay.setScheme(EnvConfig.AliPay_SCHEME.replace('://', ''));
  const { resultStatus } = await Alipay.pay(orderText(postData)).catch(() => ({ resultStatus: undefined }));
  if (resultStatus === '5000') return true;
  await endPayment(code, REFUSED, checkout, resultStatus === '9000');
  return false;
}

/** Opens Alipay for the shopper at each call, as long as the payment is neither open there nor over. */
export function alipayPayment(payment: Payment) {
  let isOpen = false;
  let isOver = false;
  return async () => {
    if (isOpen || isOver) return;
    isOpen = true;
    isOver = !(await pay(payment));
    isOpen = false;
  };
}
