import { UxcamEvents } from '@/analytics/uxcam/UxcamEvents';
import { Loading } from '@/components/loading/Loading';
import AppStore from '../../AppStore';
import { refreshCart } from '../../cart/loading/refreshCart';
import { isExpressNow } from '../../cart/selectors';
import CartActions from '../../cart/slice';

/** Even after a failure, because the server may have done it anyway. */
const reload = () => void refreshCart({ isShow3DotLoading: true });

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
        reload();
      },
      reload,
    ),
  );
}

const DOUBLE_TAP = 500;
let removedAt = -DOUBLE_TAP;

/** Saves the points for another time. */
export function keepPoints() {
  const now = performance.now();
  if (now - removedAt < DOUBLE_TAP) return;
  removedAt = now;
  Loading.show(true);
  AppStore.dispatch(CartActions.removeRedeemCfPoint('', reload, reload));
}
