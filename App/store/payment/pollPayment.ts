import { alertError } from '@/components/popup/alerts';
import { I18n } from '@/i18n';
import type AccountActions from '../account/slice';
import AppStore from '../AppStore';
import type BaseActions from '../base/slice';
import CartActions from '../cart/slice';
import type { RootState } from '../reducers';
import type { Workers } from '../watch';
import { findOpenOrder, paidOrderNumber, readOpenPayment } from './openPayment';
import { showThankYouPage } from './thanks';
import { isPayingInApp } from './wallets/payInApp';

/** Whether the cart being paid for no longer exists, and the server has not yet said whether it was paid. */
export const isPaymentInDoubt = ({ cart: { cartInDoubt, currentCart } }: RootState) =>
  cartInDoubt !== undefined && cartInDoubt !== currentCart.guid;

/** Pause until the server is asked again, in ms: the first and the longest one. */
const PAUSE = 2000;
const MAX_PAUSE = 30_000;

let isAsked = false;
let proceed = () => {};
const pauseFor = (pause: number) =>
  new Promise<void>((resolve) => {
    const timer = setTimeout(resolve, pause);
    proceed = () => {
      clearTimeout(timer);
      resolve();
    };
  });

async function pollUntilSettled(): Promise<boolean> {
  for (let pause = PAUSE; ; pause = Math.min(1.5 * pause, MAX_PAUSE)) {
    isAsked = false;
    const openPayment = await readOpenPayment();
    AppStore.dispatch(CartActions.setCartInDoubt(openPayment?.cart));
    if (!openPayment) return false;
    // A cart that still exists is unpaid, even if the server never says how orders are paid.
    const isCartThere = !isPaymentInDoubt(AppStore.getState());
    const order = await findOpenOrder(openPayment, isCartThere).catch(() => 'unclear' as const);
    const number = order === 'unclear' ? undefined : paidOrderNumber(order, openPayment);
    // The payment may have been completed on screen in the meantime.
    if (number !== undefined && (await readOpenPayment())?.cart === openPayment.cart) {
      showThankYouPage(number, openPayment);
      return true;
    }
    // There has been another call since the request, so this answer may be outdated.
    if (isAsked) continue;
    const isLate = isPayingInApp() || (openPayment.isSaidPaid && pause < MAX_PAUSE);
    if (order !== 'unclear' && !isLate) {
      if (isPaymentInDoubt(AppStore.getState())) AppStore.dispatch(CartActions.setCartInDoubt());
      return false;
    }
    await pauseFor(pause);
  }
}

let runningPoll: Promise<boolean> | undefined;
/**
 * Asks the server how the saved payment ended, until it has answered, and opens the thank-you page if it was paid.
 * Returns whether it is paid.
 */
export function pollPayment(): Promise<boolean> {
  isAsked = true;
  proceed();
  return (runningPoll ??= pollUntilSettled().finally(() => (runningPoll = undefined)));
}

/** Shows the shopper that the payment is unclear, and keeps asking the server until it is resolved. */
export function alertUnclearPayment() {
  alertError({ content: I18n.t('payment.unclear'), isPaymentAlert: true });
  void pollPayment();
}

let lastState: string | undefined;
/**
 * Looks again when the cart or the member changes: a cart disappears once it is paid for, perhaps before the app is
 * notified, and each member has their own payments.
 */
function resumePolling() {
  const { base, cart } = AppStore.getState();
  const now = [base.profileInfo?.uid, cart.currentCart.guid].join(' ');
  if (now !== lastState) void pollPayment();
  lastState = now;
}
export const workers = {
  setCurrentCart: resumePolling,
  setProfileInfo: resumePolling,
  recoverCart: () => void pollPayment(),
  setAccountInitFinished: () => void pollPayment(),
  setConnection: ({ isConnected }) => {
    if (isConnected) proceed();
  },
} satisfies Workers<typeof AccountActions & typeof BaseActions & typeof CartActions>;
