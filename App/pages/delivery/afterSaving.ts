import { addHeldItem } from '@/components/cart/heldItem';
import { tabs } from '@/components/shell/tabs';
import { FeatureFlags } from '@/config/FeatureFlags';
import { NavigationService } from '@/navigation/NavigationService';
import type { RouteName, RouteParams } from '@/navigation/params';
import type { Address } from '@/services/account/records';
import type { TimeSlot } from '@/services/cart/records';
import AppStore from '@/store/AppStore';
import { showFailure } from '@/store/base/showFailure';
import CartActions from '@/store/cart/slice';
import { cncDeliveryMode, isCC } from '@/utils/cart/modes';

type Params = RouteParams['AddressAdd'];
const { dispatch, getState } = AppStore;

const deliverTo = (address: Address, then: () => void, onFailure: (errorCode: string) => void = showFailure) =>
  dispatch(CartActions.setDeliveryAddress(address, then, onFailure));

/** Shows the checkout afresh: with another address other times and fees hold. */
function toCheckout() {
  const { navigationRef, popTo, push, replace } = NavigationService;
  const isOpen = navigationRef.getRootState()?.routes.some(({ name }) => name === 'Checkout');
  if (isOpen) popTo('Checkout');
  (isOpen ? replace : push)('Checkout', { comeFrom: 'cart' });
}
const toCart = () => NavigationService.popTo('Cart');

/** With another address the order comes at another time. Where none is free, the next page says so. */
function chooseTime(next: () => void) {
  const { currentCart, currentDeliveryTimeSlot } = getState().cart;
  if (currentCart.sddCartType?.toLowerCase() === 'sdd_only') {
    next();
    return;
  }
  const selectedTimeslot = 'id' in currentDeliveryTimeSlot ? currentDeliveryTimeSlot : undefined;
  const onSelectTimeSlot = (slot: TimeSlot) => {
    dispatch(CartActions.setDeliveryTimeSlot(slot));
    dispatch(CartActions.setTimeslotId(slot.id));
    next();
  };
  const choose = (found?: object) =>
    found
      ? NavigationService.push('TimeslotSelect', { comeFrom: 'address', selectedTimeslot, onSelectTimeSlot })
      : next();
  dispatch(CartActions.getTimeslotList({}, choose, next));
}

/** The product that waited for the address is added, and the shopper goes on where they had tapped it. */
function addHeld() {
  const { route } = getState().cart;
  addHeldItem();
  const { name = '', params } = typeof route === 'string' ? { name: route } : route;
  if (name in tabs || !name) NavigationService.popTo('Tab');
  else NavigationService.popTo(name as RouteName, params as never);
}

/** Goes on with an address that is new. */
export function afterAdd(address: Address, { comeFrom = '', isClickFromCheckOutPage }: Params) {
  const isGrouped = FeatureFlags.enableCCSLayout();
  if (getState().cart.itemCache.itemCode) deliverTo(address, addHeld);
  else if (isClickFromCheckOutPage || comeFrom === 'Checkout') deliverTo(address, () => chooseTime(toCheckout));
  else if (comeFrom === 'Cart') deliverTo(address, toCart);
  else if (isGrouped && ['CART_PAGE_FOOTER', 'CART_PAGE_TIMESLOT'].includes(comeFrom))
    deliverTo(address, () => chooseTime(toCart));
  else if (isGrouped && comeFrom === 'CART_PAGE_HEADER')
    NavigationService.popTo('Cart', {
      isUpdateDeliveryMode: true,
      addressListUpdateDeliveryMode: cncDeliveryMode.homeDelivery,
    });
  else if (comeFrom.startsWith('CART_PAGE')) deliverTo(address, () => NavigationService.goBack());
  else NavigationService.goBack();
}

/** Goes on with an address that was corrected. Only a cart that goes there follows: it comes as it did before. */
export function afterEdit(address: Address, { comeFrom, isBilling }: Params) {
  const { currentCart } = getState().cart;
  if (isBilling || isCC(currentCart) || currentCart.deliveryAddress?.id !== address.id) {
    NavigationService.goBack();
    return;
  }
  const leave = () => (comeFrom === 'Checkout' ? chooseTime(toCheckout) : NavigationService.goBack());
  deliverTo(address, leave, leave);
}
