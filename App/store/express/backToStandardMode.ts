import { Loading } from '@/components/loading/Loading';
import { Toast } from '@/components/toast/Toast';
import { I18n } from '@/i18n';
import { NavigationService, createScreenGuard } from '@/navigation/NavigationService';
import AppStore from '../AppStore';
import BaseActions from '../base/slice';
import { ignorePendingCarts } from '../cart/loading/beginCartRequest';
import { isExpressNow } from '../cart/selectors';
import CartActions from '../cart/slice';
import CategoryActions from '../category/slice';
import { dispatchAsync } from '../dispatchAsync';

const { dispatch, getState } = AppStore;

/** How long (ms) the express shop keeps its tab bar while it closes. */
const TAB_BAR_DELAY = 300;

let isLeaving = false;
/** Whether the usual cart is being loaded to leave the express shop. */
export const isLeavingExpress = () => isLeaving;
/** Whether the shopper is still in the express shop, which they may have left during a request. */
export const isStillInExpress = () => !isLeaving && isExpressNow(getState());

/** Call it before a request. The returned function tells whether the shopper has left the express shop since then. */
export function watchForLeaving() {
  const wasInside = isStillInExpress();
  return () => wasInside && !isStillInExpress();
}

const loadStandardCart = () =>
  dispatchAsync<unknown>((onSuccess, onFinally) =>
    CartActions.getLatestCart({ cartUsages: 'STANDARD', isShow3DotLoading: true, onSuccess, onFinally }),
  );

/**
 * Shows the loading overlay until the usual cart has loaded, because a product added before would go into the express
 * cart.
 */
async function returnToStandardCart() {
  const hideLoader = Loading.hold();
  try {
    await loadStandardCart();
    // An express cart that was still loading may have arrived meanwhile.
    if (isExpressNow(getState())) await loadStandardCart();
  } finally {
    hideLoader();
  }
}

/** `isWanted` is false if the shopper has since opened another screen. */
type Step = (isWanted: boolean) => void;
/** Calls that arrived while the usual cart was already loading. */
let pendingCalls: { isHere: () => boolean; proceed: Step; onSkipped?: () => void }[] = [];

/**
 * Switches to the usual cart. If that fails, the express cart stays and a toast is shown. Calls during the load share
 * its result.
 */
async function changeCart(proceed: Step, onSkipped?: () => void) {
  const isHere = createScreenGuard();
  if (isLeaving) {
    pendingCalls.push({ isHere, proceed, onSkipped });
    return;
  }
  isLeaving = true;
  const { expressStatus } = getState().category;
  dispatch(CategoryActions.setExpressStatus('loading'));
  dispatch(CategoryActions.setStatus('done'));
  dispatch(CartActions.setLastRoute(''));
  try {
    await returnToStandardCart();
    ignorePendingCarts();
    // Checked before the first step, which may open another screen.
    const wanted = pendingCalls.filter((next) => next.isHere());
    proceed(isHere());
    for (const next of wanted) next.proceed(true);
    // Not if the shopper has returned to the express shop by then, which needs the flag.
    setTimeout(
      () => isExpressNow(getState()) || dispatch(BaseActions.setExpressHomepageInitDone(false)),
      TAB_BAR_DELAY,
    );
  } catch {
    dispatch(CategoryActions.setExpressStatus(expressStatus));
    Toast.show(I18n.t('express.leave.failed'));
    // One callback is enough to take the shopper back.
    [onSkipped, ...pendingCalls.map((next) => next.onSkipped)].find(Boolean)?.();
  } finally {
    isLeaving = false;
    pendingCalls = [];
  }
}

/**
 * Leaves the express shop for the home page, and calls `done` unless the shopper has opened another screen meanwhile.
 */
export const backToStandardMode = (done?: () => void) =>
  changeCart((isWanted) => {
    NavigationService.popToHomeTab();
    if (isWanted) done?.();
  });

/** For actions that need the usual cart, such as choosing its pick-up store: the express cart has its own. */
export const withStandardCart = (go: () => void) => (isExpressNow(getState()) ? void backToStandardMode(go) : go());

/**
 * For pages that a link or the back button opened from the express shop: switches to the usual cart, which they need.
 */
export function switchToStandardCart() {
  if (isExpressNow(getState()))
    void changeCart(
      () => {},
      () => NavigationService.push('ExpressTabs'),
    );
}
