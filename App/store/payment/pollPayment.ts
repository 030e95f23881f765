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
const LONGEST_PAUSE = 30_000;

let isAsked = false;
let proceed = () => {};
const rest = (pause: number) =>
  new Promise<void>((resolve) => {
    const timer = setTimeout(resolve, pause);
    proceed = () => {
      clearTimeout(timer);
      resolve();
    };
  });

async function look(): Promise<boolean> {
  for (let pause = PAUSE; ; pause = Math.min(1.5 * pause, LONGEST_PAUSE)) {
    isAsked = false;
    const open = await readOpenPayment();
    AppStore.dispatch(CartActions.setCartInDoubt(open?.cart));
    if (!open) return false;
    // A cart that still exists is unpaid, even if the server never says how orders are paid.
    const isCartThere = !isPaymentInDoubt(AppStore.getState());
    const order = await findOpenOrder(open, isCartThere).catch(() => 'unclear' as const);
    const number = order === 'unclear' ? undefined : paidOrderNumber(order, open);
    // The payment may have been completed on screen in the meantime.
    if (number !== undefined && (await readOpenPayment())?.cart === open.cart) {
      showThankYouPage(number, open);
      return true;
    }
    // There has been another call since the request, so this answer may be outdated.
    if (isAsked) continue;
    const isLate = isPayingInApp() || (open.isSaidPaid && pause < LONGEST_PAUSE);
    if (order !== 'unclear' && !isLate) {
      if (isPaymentInDoubt(AppStore.getState())) AppStore.dispatch(CartActions.setCartInDoubt());
      return false;
    }
    await rest(pause);
  }
}

let looking: Promise<boolean> | undefined;
/**
 * Asks the server how the saved payment ended, until it has answered, and opens the thank-you page if it was paid.
 * Returns whether it is paid.
 */
export function pollPayment(): Promise<boolean> {
  isAsked = true;
  proceed();
  return (looking ??= look().finally(() => (looking = undefined)));
}

/** Shows the shopper that the payment is unclear, and keeps asking the server until it is resolved. */
export function alertUnclearPayment() {
  alertError({ content: I18n.t('payment.unclear'), isAboutMoney: true });
  void pollPayment();
}

let last: string | undefined;
/**
 * Looks again when the cart or the member changes: a cart disappears once it is paid for, perhaps before the app is
 * notified, and each member has their own payments.
 */
function lookAgain() {
  const { base, cart } = AppStore.getState();
  const now = [base.profileInfo?.uid, cart.currentCart.guid].join(' ');
  if (now !== last) void pollPayment();
  last = now;
}
export const workers = {
  setCurrentCart: lookAgain,
  setProfileInfo: lookAgain,
  recoverCart: () => void pollPayment(),
  setAccountInitFinished: () => void pollPayment(),
  setConnection: ({ isConnected }) => {
    if (isConnected) proceed();
  },
} satisfies Workers<typeof AccountActions & typeof BaseActions & typeof CartActions>;
