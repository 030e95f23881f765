import { EnvConfig } from '@/config/EnvConfig';
import type { PaymentGatewayModel, RouteParams } from '@/navigation/params';
import { Alipay } from '@/platform/sdk/alipay';
import { PAYMENT_FAILED } from '@/utils/cart/refusalCodes';
import { endPayment } from '../paymentResult';

/** Whether the payment continues in the phone's Alipay app. */
export const isForAlipay = ({ postData }: PaymentGatewayModel) =>
  Alipay.isInstalled && ['ALIPAYHK', 'ALIPAYCN'].includes(postData?.payment_inst ?? '');

/** Alipay expects the signed fields sorted by name. */
const orderText = (fields: Readonly<Record<string, string>>) =>
  Object.entries(fields)
    .map(([name, value]) => `${name}="${value}"`)
    .toSorted((a, b) => (a < b ? -1 : 1))
    .join('&');

/** Opens the Alipay app with the fields that the shop has signed, and reports the result. */
export async function openAlipay(fields: Readonly<Record<string, string>>) {
  Alipay.setScheme(EnvConfig.AliPay_SCHEME.replace('://', ''));
  const { resultStatus } = await Alipay.pay(orderText(fields)).catch(() => ({ resultStatus: undefined }));
  return { isOpen: resultStatus === '5000', isPaid: resultStatus === '9000' };
}

type Payment = RouteParams['CheckoutPaymentGateway'];

/** Returns whether the payment is still in progress. */
async function pay({ paymentGatewayModel: { postData = {} }, orderData: { code = '' }, ...checkout }: Payment) {
  const { isOpen, isPaid } = await openAlipay(postData);
  if (!isOpen) await endPayment(code, PAYMENT_FAILED, checkout, isPaid || undefined);
  return isOpen;
}

/** Returns a function that opens Alipay, unless the payment is already open there or over. */
export function createAlipayPayment(payment: Payment) {
  let isOpen = false;
  let isOver = false;
  return async () => {
    if (isOpen || isOver) return;
    isOpen = true;
    isOver = !(await pay(payment));
    isOpen = false;
  };
}
