import { FeatureFlags } from '@/config/FeatureFlags';
import type { PlacedOrder } from '@/services/orders/records';
import type { PspCode } from '@/services/payment/CheckoutPaymentApi';
import type AccountActions from '../account/slice';
import AppStore from '../AppStore';
import type BaseActions from '../base/slice';
import CartActions from '../cart/slice';
import CheckoutActions from '../checkout/slice';
import type { Workers } from '../watch';
import {
  confirmedNumber,
  endWish,
  findOrder,
  isOwnOrder,
  readOpenPayment,
  readResult,
  type ThankYou,
} from './openPayment';
import { failPayment, shownPayment, thank } from './paymentResult';

/** What a checkout leaves behind while the shopper pays. */
export interface PendingCheckout extends ThankYou {
  /** Called when the server does not accept the return. */
  failCallback?: () => void;
}
let pending: PendingCheckout | undefined;
/** There is one at a time; it is over with the server's answer. */
export const setPendingCheckout = (checkout?: PendingCheckout) => void (pending = checkout);

/**
 * A payment app has sent the shopper back. Anybody can send such a link, so it proves nothing: the server says whether the
 * order is paid. It also does when the phone has closed the app meanwhile.
 */
export async function paymentReturn(pspCode: PspCode, linkData: string) {
  if (!linkData) return;
  const checkout = pending;
  const page = new Promise<unknown>((resolve, reject) =>
    AppStore.dispatch(CheckoutActions.postNotifyFromPayment({ pspCode, linkData }, resolve, reject)),
  );
  try {
    const { errorCode, orderNumber } = readResult(await page);
    const told = checkout ?? (await readOpenPayment());
    if (errorCode !== undefined) {
      await endWish();
      failPayment(errorCode, told);
    }
    if (errorCode === undefined && orderNumber !== undefined) thank(orderNumber, told);
  } catch {
    checkout?.failCallback?.();
  }
  if (pending === checkout) setPendingCheckout();
}

/** Opens the thank-you page for an order that was paid while the app was closed. */
async function lookForPayment() {
  const open = await readOpenPayment();
  if (!open?.wish) return;
  const order = await findOrder(open.cart).catch(() => undefined);
  const number = order && isOwnOrder(order, open) ? confirmedNumber(order) : undefined;
  // Meanwhile the payment may have ended in front of the shopper.
  if (number !== undefined && (await readOpenPayment())?.wish === open.wish) thank(number, open);
}

/** The shopper comes back to the page of a bank. Another tab can have paid the same order meanwhile. */
async function lookAtPaymentPage() {
  const payment = shownPayment();
  if (!payment) return lookForPayment();
  const order = await findOrder(payment.orderData.code ?? '').catch(() => undefined);
  const number = order && confirmedNumber(order);
  if (number !== undefined && shownPayment() === payment) thank(number, payment);
  return undefined;
}

/** The shopper turns back from a payment. It can have been made although its page has not said so. */
export function leavePayment({ code = '', paymentMode }: PlacedOrder) {
  if (FeatureFlags.canReleaseCouponPaymentMethod().includes(paymentMode?.code ?? ''))
    AppStore.dispatch(CartActions.releaseOrder(code));
  else void lookForPayment();
}

export const workers = {
  memberLeft: () => setPendingCheckout(),
  appResumeFromBackground: () => void lookAtPaymentPage(),
} satisfies Workers<typeof BaseActions>;
export const startWorkers = { setAccountInitFinished: () => void lookForPayment() } satisfies Workers<
  typeof AccountActions
>;
