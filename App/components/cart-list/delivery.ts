import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { UxcamEvents } from '@/analytics/uxcam/UxcamEvents';
import { ifStillHere, NavigationService } from '@/navigation/NavigationService';
import { isPlatformCode } from '@/services/http/HybrisErrorCodes';
import AppStore from '@/store/AppStore';
import CartActions from '@/store/cart/slice';
import { checkTimes } from '@/components/times/checkTimes';
import { getCurrentDeliveryMode } from '@/utils/cart/delivery';
import { cncDeliveryMode, DeliveryModeCodeType, isCC } from '@/utils/cart/modes';
import { TIME_IS_GONE } from '@/utils/cart/refusalCodes';
import { needCallTimeslotAPI } from '@/utils/cart/timeslots';
import { showCCSErrorMessagePopup } from '@/components/cart/footer/showCCSErrorMessagePopup';

const cartNow = () => AppStore.getState().cart.currentCart;

/** Says why the cart cannot come like that, and leads to where another way can be chosen. */
function tellRefusal(code = '') {
  const isPickup = isCC(cartNow());
  showCCSErrorMessagePopup(code, true, () =>
    NavigationService.push('Delivery', { comeFrom: 'cart', isCCMethod: isPickup }),
  );
}

/**
 * Has the platform look through the cart before it is shown: what cannot come as it is to come is taken out and listed.
 * Without an answer the cart is shown as it is.
 */
export function restoreDelivery(goOn: () => void) {
  const { code, deliveryMode, pickupStore } = cartNow();
  if (!code) return goOn();
  const before = AppStore.getState().cart.currentDeliveryMode;
  const updateMode = before !== null && before !== deliveryMode?.code;
  // A cart that is brought home still knows the store that it was to be collected at.
  const storeId = isCC(cartNow()) ? pickupStore?.name : undefined;
  const params = { deliveryModeId: deliveryMode?.code, updateMode, storeId };
  const tell = ifStillHere(tellRefusal);
  AppStore.dispatch(
    CartActions.getDeliverymodeWithRestoreFulfillment(params, goOn, (error) => {
      // The page shows the times that are left, and the shopper need not go anywhere.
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

/** Has the cart collected in the other way. Until the page knows the new dates, nothing can be ordered. */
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

/** More of a product may be more than a store has. */
export function loadStock() {
  if (isCC(cartNow())) AppStore.dispatch(CartActions.getStockFulfillment({}));
}

/** Loads what a new cart may have changed beside its sums. */
export function loadTimes() {
  if (needCallTimeslotAPI(getCurrentDeliveryMode(cartNow()), [cartNow()]))
    AppStore.dispatch(CartActions.getTimeslotList({}, () => void checkTimes()));
  else AppStore.dispatch(CartActions.setTimeslotList([]));
}
