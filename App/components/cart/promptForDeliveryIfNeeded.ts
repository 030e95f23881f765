import { currentRoute, NavigationService } from '@/navigation/NavigationService';
import AppStore from '@/store/AppStore';
import type { HeldItem } from '@/store/cart/linesSlice';
import { quantityOf } from '@/store/cart/selectors';
import CartActions from '@/store/cart/slice';
import { isDeliveryUndecided } from '@/utils/cart/delivery';

/** Most controls send the total for the cart. But a guest who logs in meanwhile has another cart by then. */
const onTop = (item: HeldItem): HeldItem =>
  item.itemCode && item.quantity !== undefined && item.comeFrom !== 'PDP'
    ? { ...item, quantity: item.quantity - quantityOf(AppStore.getState(), item.itemCode) }
    : item;

/**
 * Asks a shopper who has not said where the goods go, and tells whether it had to. What was tapped is kept meanwhile, and
 * done once that is settled (`addHeldItem`). `giveUp` is called when the shopper turns back instead.
 */
export function promptForDeliveryIfNeeded(item: HeldItem, giveUp?: () => void) {
  if (!isDeliveryUndecided()) return false;
  const { name, params } = currentRoute() ?? {};
  AppStore.dispatch(CartActions.setAddItemCache({ ...onTop(item), others: item.others?.map(onTop) }));
  AppStore.dispatch(CartActions.setCurrentPage({ name, params }));
  NavigationService.navigate('Delivery', { comeFrom: 'selectModalHD', resetQuantity: giveUp });
  return true;
}
