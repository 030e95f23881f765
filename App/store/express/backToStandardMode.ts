import { Loading } from '@/components/loading/Loading';
import { Toast } from '@/components/toast/Toast';
import { I18n } from '@/i18n';
import { NavigationService, createScreenGuard } from '@/navigation/NavigationService';
import AppStore from '../AppStore';
import BaseActions from '../base/slice';
import { depart } from '../cart/loading/expectCart';
import { isExpressNow } from '../cart/selectors';
import CartActions from '../cart/slice';
import CategoryActions from '../category/slice';
import { dispatchAsync } from '../dispatchAsync';

const { dispatch, getState } = AppStore;

/** The express screens keep their look until they have gone. */
const LEAVING = 300;

let isLeaving = false;
/** Whether the usual cart is loading, so that the shopper can leave. */
export const isLeavingExpress = () => isLeaving;
/** Whether the shopper is still in the express shop, which they may have left during a request. */
export const staysInExpress = () => !isLeaving && isExpressNow(getState());

/**
 * To be called where something is asked for. The returned function tells whether the shopper has left the express shop
 * since.
 */
export function watchForLeaving() {
  const wasInside = staysInExpress();
  return () => wasInside && !staysInExpress();
}

const loadStandardCart = () =>
  dispatchAsync<unknown>((onSuccess, onFinally) =>
    CartActions.getLatestCart({ cartUsages: 'STANDARD', isShow3DotLoading: true, onSuccess, onFinally }),
  );

/** Until the usual cart is there the app is covered: what is added would land in the express one. */
async function bringStandardCart() {
  const uncover = Loading.hold();
  try {
    await loadStandardCart();
    // An express cart that was still loading may have arrived in between.
    if (isExpressNow(getState())) await loadStandardCart();
  } finally {
    uncover();
  }
}

/** `isWanted` tells whether the shopper is still where they asked for it. */
type Step = (isWanted: boolean) => void;
/** What has been asked for while the usual cart was already loading. */
let later: { isHere: () => boolean; goOn: Step; otherwise?: () => void }[] = [];

/**
 * Changes to the standard cart. Without an answer the express one stays, and the shopper is told. What is asked for
 * meanwhile waits for the same cart.
 */
async function changeCart(goOn: Step, otherwise?: () => void) {
  const isHere = createScreenGuard();
  if (isLeaving) {
    later.push({ isHere, goOn, otherwise });
    return;
  }
  isLeaving = true;
  const { expressStatus } = getState().category;
  dispatch(CategoryActions.setExpressStatus('loading'));
  dispatch(CategoryActions.setStatus('done'));
  dispatch(CartActions.setLastRoute(''));
  try {
    await bringStandardCart();
    depart();
    // Asked before the first step, which can lead to another screen.
    const wanted = later.filter((next) => next.isHere());
    goOn(isHere());
    for (const next of wanted) next.goOn(true);
    // A shopper who is back in the express shop by then needs it.
    setTimeout(() => isExpressNow(getState()) || dispatch(BaseActions.setExpressHomepageInitDone(false)), LEAVING);
  } catch {
    dispatch(CategoryActions.setExpressStatus(expressStatus));
    Toast.show(I18n.t('express.leave.failed'));
    // One of them is enough to bring the shopper back.
    [otherwise, ...later.map((next) => next.otherwise)].find(Boolean)?.();
  } finally {
    isLeaving = false;
    later = [];
  }
}

/** Leaves express shopping for the home page, and goes on there unless the shopper has turned to something else. */
export const backToStandardMode = (done?: () => void) =>
  changeCart((isWanted) => {
    NavigationService.popToHomeTab();
    if (isWanted) done?.();
  });

/** For actions that concern only the usual cart, such as choosing its pick-up store. The express cart has its own. */
export const withStandardCart = (go: () => void) => (isExpressNow(getState()) ? void backToStandardMode(go) : go());

/** A link, or a way back, can have led out of the express shop already: the express cart is wrong for that page. */
export function leaveExpressBehind() {
  if (isExpressNow(getState()))
    void changeCart(
      () => {},
      () => NavigationService.push('ExpressTabs'),
    );
}
