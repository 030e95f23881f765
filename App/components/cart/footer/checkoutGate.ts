import { productEvents } from '@/analytics/events/productEvents';
import { Loading } from '@/components/loading/Loading';
import { alertError } from '@/components/popup/alerts';
import { special } from '@/components/theme';
import { Toast } from '@/components/toast/Toast';
import { FeatureFlags } from '@/config/FeatureFlags';
import { I18n } from '@/i18n';
import { ifStillHere, NavigationService } from '@/navigation/NavigationService';
import type { CartRefusal, CheckoutParams } from '@/navigation/params';
import { mapHybrisErrorCodeToMessage } from '@/services/http/errorMessages';
import { CART_IS_GONE } from '@/services/http/HybrisErrorCodes';
import AppStore from '@/store/AppStore';
import CartActions from '@/store/cart/slice';
import { linesWith } from '@/utils/cart/errors';
import { isAdditionalOrder, isCC, isExpressMode, isHD } from '@/utils/cart/modes';
import { getProductName } from '@/utils/cart/products';
import { getCurrentEarliestDeliveryTimeslot } from '@/utils/cart/timeslots';
import { isTooLarge, tellExpressRefusal } from './expressRefusals';

/** The least that an order to be collected has to come to. */
const collectionMinimum = () =>
  Number(AppStore.getState().base.buConfig?.SHOPPING_CART?.ClickCollectDeliveryThreshold) || 0;

/** Whether a cart is too small to be collected; also true while lines are being removed. */
export function isBelowMinimum({ cart: { currentCart, batchingRemove } } = AppStore.getState()) {
  const paid = currentCart.cashOrCreditPaidPrice?.value;
  return batchingRemove || (isCC(currentCart) && paid !== undefined && Math.trunc(paid) <= collectionMinimum());
}

const slotId = (slot?: object) => (slot && 'id' in slot && typeof slot.id === 'string' && slot.id) || undefined;

const openCheckout = (params: CheckoutParams) =>
  params.isAdditional
    ? NavigationService.push('Checkout', { ...params, orderCode: params.parentOrderDetail?.code })
    : NavigationService.navigate('Checkout', params);

/** A guest logs in first, and finds what was in the cart in the member's one. */
function logInAndGoOn({ comeFrom, ccsErrorHandler }: CheckoutParams) {
  const oldCartGuid = AppStore.getState().cart.currentCart.guid;
  const goOn = () => openCheckout({ comeFrom, ccsErrorHandler });
  AppStore.dispatch(CartActions.setLastRoute('Login'));
  NavigationService.push('Login', {
    onSuccess() {
      NavigationService.goBack();
      // The login itself takes the guest's cart over. A second time would double what is in it.
      if (!AppStore.getState().cart.guid) goOn();
      else AppStore.dispatch(CartActions.mergeCart({ oldCartGuid, onSuccess: ifStillHere(goOn) }));
    },
  });
}

function tellRefusal(refusal: CartRefusal | undefined, params: CheckoutParams, fallbackAction?: () => void) {
  const { isExpressDelivery, ccsErrorHandler } = params;
  const error_code = refusal?.errors?.[0]?.msgCode;
  // Without a reason from the platform, there is nothing to correct in the cart.
  if (!refusal || !error_code) return alertError({ content: I18n.t('cart$.checkoutFailed') });
  // The shopper is told about that anyway.
  if (error_code === CART_IS_GONE) return;
  const { currentCart } = AppStore.getState().cart;
  const goOn = () => openCheckout(params);
  if (isExpressDelivery && !isAdditionalOrder(currentCart))
    if (tellExpressRefusal(refusal, { goOn, fallbackAction })) return;
  if (FeatureFlags.enableCCSLayout() && !isExpressMode(currentCart)) return ccsErrorHandler?.(refusal, null);
  const refused = linesWith(error_code)(currentCart.entries ?? [], refusal).map(({ product }) =>
    getProductName(product),
  );
  const content = [refused.join(', '), mapHybrisErrorCodeToMessage(error_code)].filter(Boolean).join(': ');
  alertError({ content, error_code });
}

/** Lets a cart go on to the checkout, if the platform finds nothing wrong with it. */
export function goToCheckout(params: CheckoutParams, warning?: string, fallbackAction?: () => void) {
  const { account, base, cart } = AppStore.getState();
  const { currentCart, batchingRemove } = cart;
  // The end of the removal uncovers the app again.
  if (batchingRemove) return Loading.show(true, true);
  if (isHD(currentCart) && !currentCart.deliveryAddress)
    // The member may have an address that could not be loaded when the cart needed one.
    return base.isLogin && account.addressList?.length !== 0
      ? NavigationService.navigate('Delivery', { comeFrom: 'cart' })
      : NavigationService.navigate('AddressAdd', { comeFrom: 'CART_PAGE_FOOTER' });
  if (params.isExpressDelivery && isTooLarge()) return undefined;
  // Requests of the previous page may still be running.
  const uncover = Loading.hold();
  // Don't open the checkout if the shopper has left the cart meanwhile.
  const goOn = ifStillHere(() => (base.isLogin ? openCheckout(params) : logInAndGoOn(params)));
  const refuse = ifStillHere((refusal?: CartRefusal) => tellRefusal(refusal, params, fallbackAction));
  const slot = params.isAdditional ? params.parentOrderDetail?.pickUpTimeSlot : getCurrentEarliestDeliveryTimeslot();
  AppStore.dispatch(
    CartActions.validateCart(
      {
        validation: 'CART_PAGE',
        ...(FeatureFlags.enableCCSLayout() && { deliverySlotId: slotId(slot) ?? 'null' }),
      },
      () => {
        uncover();
        goOn();
      },
      (refusal) => {
        uncover();
        refuse(refusal as CartRefusal | undefined);
      },
    ),
  );
  productEvents().didBeginToCheckoutWithProducts(currentCart);
  if (!base.isLogin) return;
  if (isBelowMinimum()) alertError({ content: I18n.t('cart$.minimumCC', { n: collectionMinimum() }) });
  else if (warning)
    Toast.show(warning, { duration: 2000, position: Toast.positions.CENTER, backgroundColor: special.toast.half });
}
