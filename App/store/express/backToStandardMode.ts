import { Loading } from '@/components/loading/Loading';
import { Toast } from '@/components/toast/Toast';
import { I18n } from '@/i18n';
import { NavigationService, watchPlace } from '@/navigation/NavigationService';
import AppStore from '../AppStore';
import { ask } from '../ask';
import BaseActions from '../base/slice';
import { depart } from '../cart/loading/expectCart';
import { isExpressNow } from '../cart/selectors';
import CartActions from '../cart/slice';
import CategoryActions from '../category/slice';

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
  ask<unknown>((onSuccess, onFinally) =>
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

/** Changes to the standard cart. Without an answer the express one stays, and the shopper is told. */
async function changeCart(then: () => void, otherwise?: () => void) {
  if (isLeaving) return;
  isLeaving = true;
  const { expressStatus } = getState().category;
  dispatch(CategoryActions.setExpressStatus('loading'));
  dispatch(CategoryActions.setStatus('done'));
  dispatch(CartActions.setLastRoute(''));
  try {
    await bringStandardCart();
    depart();
    then();
    // A shopper who is back in the express shop by then needs it.
    setTimeout(() => isExpressNow(getState()) || dispatch(BaseActions.setExpressHomepageInitDone(false)), LEAVING);
  } catch {
    dispatch(CategoryActions.setExpressStatus(expressStatus));
    Toast.show(I18n.t('express.leave.failed'));
    otherwise?.();
  } finally {
    isLeaving = false;
  }
}

/** Leaves express shopping for the home page, and goes on there unless the shopper has turned to something else. */
export function backToStandardMode(done?: () => void) {
  const isHere = watchPlace();
  return changeCart(() => {
    const isWanted = isHere();
    NavigationService.popToHomeTab();
    if (isWanted) done?.();
  });
}

/** For actions that concern only the usual cart, such as choosing its pick-up store. The express cart has its own. */
export const withStandardCart = (go: () => void) => (isExpressNow(getState()) ? void backToStandardMode(go) : go());

/** A link, or a way back, can have led out of the express shop already: the express cart is wrong for that page. */
export function leaveExpressBehind() {
  if (staysInExpress())
    void changeCart(
      () => {},
      () => NavigationService.push('ExpressTabs'),
    );
}
