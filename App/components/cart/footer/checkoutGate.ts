import { productEvents } from '@/analytics/events/productEvents';
import { Loading } from '@/components/loading/Loading';
import { alertError } from '@/components/popup/alerts';
import { showCenteredToast } from '@/components/toast/Toast';
import { FeatureFlags } from '@/config/FeatureFlags';
import { I18n } from '@/i18n';
import { ifStillOnScreen, NavigationService } from '@/navigation/NavigationService';
import type { CartRefusal, CheckoutParams } from '@/navigation/params';
import { mapHybrisErrorCodeToHeading, mapHybrisErrorCodeToMessage } from '@/services/http/errorMessages';
import { CART_IS_GONE } from '@/services/http/HybrisErrorCodes';
import AppStore from '@/store/AppStore';
import CartActions from '@/store/cart/slice';
import { TOO_LATE, withAmounts } from '@/store/payment/refusals';
import { linesRejectedWith } from '@/utils/cart/errors';
import {
  isAdditionalOrder,
  isCC,
  isExpressMode,
  isHD,
  isShowDeliveryMethodPopUp,
  isStandardCart,
} from '@/utils/cart/modes';
import { getProductName } from '@/utils/cart/products';
import { getCurrentEarliestDeliveryTimeslot } from '@/utils/cart/timeslots';
import { alertIfOverExpressLimit, showExpressCartRefusal } from './expressRefusals';

/** The minimum value of a pick-up order, or 0 if there is none. */
const collectionMinimum = () =>
  Number(AppStore.getState().base.buConfig?.SHOPPING_CART?.ClickCollectDeliveryThreshold) || 0;

/** Whether a pick-up order does not exceed the minimum; also true while lines are being removed. */
export function isBelowMinimum({ cart: { currentCart, batchingRemove } } = AppStore.getState()) {
  if (batchingRemove) return true;
  const paid = currentCart.cashOrCreditPaidPrice?.value;
  const minimum = collectionMinimum();
  return minimum > 0 && isCC(currentCart) && paid !== undefined && Math.trunc(paid) <= minimum;
}

function slotId(slot?: object) {
  if (!slot || !('id' in slot) || typeof slot.id !== 'string') return undefined;
  return slot.id || undefined;
}

const openCheckout = (params: CheckoutParams) =>
  params.isAdditional
    ? NavigationService.push('Checkout', { ...params, orderCode: params.parentOrderDetail?.code })
    : NavigationService.navigate('Checkout', params);

/** Asks a guest to log in, and continues once the guest's cart has been merged into the member's. */
function logInThenCheckOut({ comeFrom, ccsErrorHandler }: CheckoutParams) {
  const oldCartGuid = AppStore.getState().cart.currentCart.guid;
  const proceed = () => openCheckout({ comeFrom, ccsErrorHandler });
  AppStore.dispatch(CartActions.setLastRoute('Login'));
  NavigationService.push('Login', {
    onSuccess() {
      NavigationService.goBack();
      // The login itself usually merges the guest's cart. Merging it again would double the quantities.
      if (!AppStore.getState().cart.guid) proceed();
      else AppStore.dispatch(CartActions.mergeCart({ oldCartGuid, onSuccess: ifStillOnScreen(proceed) }));
    },
  });
}

function showRefusal(refusal: CartRefusal | undefined, params: CheckoutParams, fallbackAction?: () => void) {
  const { isExpressDelivery, ccsErrorHandler } = params;
  const error_code = refusal?.errors?.[0]?.msgCode;
  // Without a reason from the platform, there is nothing to correct in the cart.
  if (!refusal || !error_code) return alertError({ content: I18n.t('cart$.checkoutFailed') });
  // `handleCartGone` has already shown this error.
  if (error_code === CART_IS_GONE) return;
  const { currentCart } = AppStore.getState().cart;
  const proceed = () => openCheckout(params);
  if (isExpressDelivery && !isAdditionalOrder(currentCart))
    if (showExpressCartRefusal(refusal, { proceed, fallbackAction })) return;
  if (FeatureFlags.enableCCSLayout() && !isExpressMode(currentCart)) return ccsErrorHandler?.(refusal, null);
  const rejectedCodes = linesRejectedWith(error_code)(currentCart.entries ?? [], refusal).map(({ product }) =>
    getProductName(product),
  );
  const message = withAmounts(mapHybrisErrorCodeToMessage(error_code), refusal.errors);
  const content = [rejectedCodes.join(', '), message].filter(Boolean).join(': ');
  const title = error_code === TOO_LATE ? mapHybrisErrorCodeToHeading(error_code) : undefined;
  alertError({ title, content, error_code });
}

/** Opens the checkout, unless the platform finds something wrong with the cart. */
export function goToCheckout(params: CheckoutParams, warning?: string, fallbackAction?: () => void) {
  const { account, base, cart } = AppStore.getState();
  const { currentCart, batchingRemove } = cart;
  // The overlay closes when the removal has finished.
  if (batchingRemove) return Loading.show(true, true);
  // In the layout with delivery times, products are added without asking for a delivery method.
  const isUndecided = isStandardCart(currentCart) && isShowDeliveryMethodPopUp(currentCart);
  if (isUndecided || (isHD(currentCart) && !currentCart.deliveryAddress))
    // If the address list could not be loaded, the member may still have an address.
    return isUndecided || (base.isLogin && account.addressList?.length !== 0)
      ? NavigationService.navigate('Delivery', { comeFrom: 'cart' })
      : NavigationService.navigate('AddressAdd', { comeFrom: 'CART_PAGE_FOOTER' });
  if (params.isExpressDelivery && alertIfOverExpressLimit()) return undefined;
  // A request of the previous page may finish meanwhile, and must not close the overlay.
  const hideLoading = Loading.hold();
  // Don't open the checkout if the shopper has left the cart meanwhile.
  const proceed = ifStillOnScreen(() => (base.isLogin ? openCheckout(params) : logInThenCheckOut(params)));
  const handleRefusal = ifStillOnScreen((refusal?: CartRefusal) => showRefusal(refusal, params, fallbackAction));
  const slot = params.isAdditional ? params.parentOrderDetail?.pickUpTimeSlot : getCurrentEarliestDeliveryTimeslot();
  AppStore.dispatch(
    CartActions.validateCart(
      {
        validation: 'CART_PAGE',
        ...(FeatureFlags.enableCCSLayout() && { deliverySlotId: slotId(slot) ?? 'null' }),
      },
      () => {
        hideLoading();
        proceed();
      },
      (refusal) => {
        hideLoading();
        handleRefusal(refusal as CartRefusal | undefined);
      },
      isAdditionalOrder(currentCart) ? params.parentOrderDetail?.code : undefined,
    ),
  );
  productEvents().didBeginToCheckoutWithProducts(currentCart);
  if (!base.isLogin) return;
  if (isBelowMinimum()) alertError({ content: I18n.t('cart$.minimumCC', { n: collectionMinimum() }) });
  else if (warning) showCenteredToast(warning);
}
