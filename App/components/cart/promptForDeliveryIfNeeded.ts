import { currentRoute, NavigationService } from '@/navigation/NavigationService';
import AppStore from '@/store/AppStore';
import type { HeldItem } from '@/store/cart/linesSlice';
import { shownDonation } from '@/store/cart/quantitiesSlice';
import { isExpressNow, quantityOf } from '@/store/cart/selectors';
import CartActions from '@/store/cart/slice';
import { isDeliveryUndecided } from '@/utils/cart/delivery';

/**
 * Most controls send the total quantity, which includes what the cart holds. A guest who logs in meanwhile gets another
 * cart, so only the difference is kept.
 */
function onTop(item: HeldItem): HeldItem {
  const { itemCode, quantity, donationQty, comeFrom } = item;
  const state = AppStore.getState();
  if (itemCode && donationQty !== undefined)
    return { ...item, donationQty: donationQty - shownDonation(state.cart, itemCode) };
  return itemCode && quantity !== undefined && comeFrom !== 'PDP'
    ? { ...item, quantity: quantity - quantityOf(state, itemCode) }
    : item;
}

/**
 * Asks for a delivery place if the shopper has not chosen one, and returns whether it had to. The tapped product is
 * held meanwhile, and added by `addHeldItem`. `giveUp` is called if the shopper goes back instead. In the express shop,
 * nothing is held, because the address can turn out to be out of reach.
 */
export function promptForDeliveryIfNeeded(item: HeldItem, giveUp?: () => void) {
  if (!isDeliveryUndecided()) return false;
  if (isExpressNow(AppStore.getState())) {
    giveUp?.();
    NavigationService.navigate('SelectAddress', { comeFrom: 'ExpressSelectAddress', canGoBack: true });
    return true;
  }
  const { name, params } = currentRoute() ?? {};
  const { others = [], ...first } = AppStore.getState().cart.itemCache;
  // Web pages add the products of a recipe one by one, and continue while the shopper is already being asked, or is logging
  // in instead.
  if ((name === 'Delivery' || name === 'Login') && first.itemCode) {
    const held = [first, ...others].filter(({ itemCode }) => itemCode !== item.itemCode);
    const [next, ...rest] = [...held, onTop(item)];
    AppStore.dispatch(CartActions.setAddItemCache({ ...next, others: rest }));
    return true;
  }
  AppStore.dispatch(CartActions.setAddItemCache({ ...onTop(item), others: item.others?.map(onTop) }));
  AppStore.dispatch(CartActions.setCurrentPage({ name, params }));
  NavigationService.navigate('Delivery', { comeFrom: 'selectModalHD', resetQuantity: giveUp });
  return true;
}
