import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { UxcamEvents } from '@/analytics/uxcam/UxcamEvents';
import { showCCSErrorMessagePopup } from '@/components/cart/footer/showCCSErrorMessagePopup';
import { reconcileTimeslot } from '@/components/times/reconcileTimeslot';
import { ifStillHere, NavigationService } from '@/navigation/NavigationService';
import { isPlatformCode } from '@/services/http/HybrisErrorCodes';
import AppStore from '@/store/AppStore';
import CartActions from '@/store/cart/slice';
import { getCurrentDeliveryMode } from '@/utils/cart/delivery';
import { cncDeliveryMode, DeliveryModeCodeType, isCC } from '@/utils/cart/modes';
import { TIME_IS_GONE } from '@/utils/cart/refusalCodes';
import { needCallTimeslotAPI } from '@/utils/cart/timeslots';

const cartNow = () => AppStore.getState().cart.currentCart;

/** Says why the cart cannot be delivered this way, and leads to the choice of another. */
function tellRefusal(code = '') {
  const isPickup = isCC(cartNow());
  showCCSErrorMessagePopup(code, true, () =>
    NavigationService.push('Delivery', { comeFrom: 'cart', isCCMethod: isPickup }),
  );
}

/**
 * Makes the platform check the cart before it is shown: products that this delivery method cannot bring are removed and
 * listed. Without an answer the cart is shown as it is.
 */
export function restoreDelivery(goOn: () => void) {
  const { code, deliveryMode, pickupStore } = cartNow();
  if (!code) return goOn();
  const before = AppStore.getState().cart.currentDeliveryMode;
  const updateMode = before !== null && before !== deliveryMode?.code;
  // A cart for home delivery still has the store where it was to be collected.
  const storeId = isCC(cartNow()) ? pickupStore?.name : undefined;
  const params = { deliveryModeId: deliveryMode?.code, updateMode, storeId };
  const tell = ifStillHere(tellRefusal);
  AppStore.dispatch(
    CartActions.getDeliverymodeWithRestoreFulfillment(params, goOn, (error) => {
      // The page itself shows the remaining times.
      if (isPlatformCode(error) && error !== TIME_IS_GONE) tell(String(error));
      goOn();
    }),
  );
}

/** Only what has been loaded since then counts as a change: an older cart would undo what was chosen meanwhile. */
export function rememberDelivery() {
  const way = cartNow().deliveryMode?.code;
  if (way) AppStore.dispatch(CartActions.setCurrentDeliveryMode(way));
}

/** Switches to the other way of collecting. Until the page has the new dates, nothing can be ordered. */
export function changePickup(deliveryModeId: string, refresh: () => void) {
  const { timeslotList, currentCart } = AppStore.getState().cart;
  const { PICKUP_MIXED, PICKUP_EXPRESS } = DeliveryModeCodeType;
  const change = {
    shipping_tier: deliveryModeId === cncDeliveryMode.standardPickUp ? PICKUP_MIXED : PICKUP_EXPRESS,
    original_tier: currentCart.deliveryMode?.type,
    comeFrom: 'cart pick up date',
  };
  AppStore.dispatch(CartActions.setTimeslotList(null));
  AppStore.dispatch(
    CartActions.getDeliverymodeWithRestoreFulfillment(
      { deliveryModeId, updateMode: true, storeId: currentCart.pickupStore?.name },
      () => {
        AppStore.dispatch(CartActions.setTimeslotId(''));
        AppStore.dispatch(CartActions.setPreviousTimeSlot(null));
        refresh();
        FAEventLogger.sendSelectDeliveryEventLog(change);
        UxcamEvents.changeDeliveryMethod(change);
      },
      (error) => {
        AppStore.dispatch(CartActions.setTimeslotList(timeslotList));
        showCCSErrorMessagePopup(String(error), true);
        if (!isPlatformCode(error)) refresh();
      },
    ),
  );
}

/** A store may not have more pieces of a product. */
export function loadStock() {
  if (isCC(cartNow())) AppStore.dispatch(CartActions.getStockFulfillment({}));
}

/** Reloads other data that a new cart may have changed. */
export function loadTimes() {
  if (needCallTimeslotAPI(getCurrentDeliveryMode(cartNow()), [cartNow()]))
    AppStore.dispatch(CartActions.getTimeslotList({}, () => void reconcileTimeslot()));
  else AppStore.dispatch(CartActions.setTimeslotList([]));
}
