import { UxcamEvents } from '@/analytics/uxcam/UxcamEvents';
import { Loading } from '@/components/loading/Loading';
import AppStore from '../../AppStore';
import { refreshCart } from '../../cart/loading/refreshCart';
import { isExpressNow } from '../../cart/selectors';
import CartActions from '../../cart/slice';

/** Reloads the cart even after a failure, because the server may have made the change anyway. */
const reloadCart = () => void refreshCart({ isShow3DotLoading: true });

/** Pays this many dollars of the order with points. */
export function payWithPoints(amount: string) {
  const { dispatch, getState } = AppStore;
  Loading.show(true);
  dispatch(
    CartActions.setRedeemCfPoint(
      amount,
      () => {
        UxcamEvents.pointRedemptionEvent({
          amount,
          delivery_method: isExpressNow(getState()) ? 'home_express' : '',
        });
        reloadCart();
      },
      reloadCart,
    ),
  );
}

const DOUBLE_TAP = 500;
let removedAt = -DOUBLE_TAP;

/** Stops paying with points, which the shopper keeps for another time. */
export function stopPayingWithPoints() {
  const now = performance.now();
  if (now - removedAt < DOUBLE_TAP) return;
  removedAt = now;
  Loading.show(true);
  AppStore.dispatch(CartActions.removeRedeemCfPoint('', reloadCart, reloadCart));
}
