import { DeviceStore } from '@/platform/storage';
import type { CartWsDTO } from '@/services/cart/records';
import AppStore from '@/store/AppStore';
import { isStandardCart } from '@/utils/cart/modes';
import { MemberStore } from '@/utils/MemberStore';
import { readStoredJson } from '@/utils/readStoredJson';
import CartActions from '../slice';

/** A guest's place stays on the device, like their cart; a member's is deleted at logout. */
const GUEST_PLACE_KEY = 'guestPlace';
const MEMBER_PLACE_KEY = 'memberPlace';

/** Saves the delivery place for the next start, which requests prices and stock before the cart has loaded. */
export function rememberPlace(cart: CartWsDTO) {
  if (!isStandardCart(cart)) return;
  const { deliveryMode, selectedDistrict, pickupStore } = cart;
  // Shoppers are not notified if an empty cart has expired by then.
  const totalUnitCount = cart.totalUnitCount === 0 ? 0 : undefined;
  const text = JSON.stringify({ deliveryMode, selectedDistrict, pickupStore, totalUnitCount });
  const { isLogin } = AppStore.getState().base;
  void (isLogin ? MemberStore.setItem(MEMBER_PLACE_KEY, text) : DeviceStore.setItem(GUEST_PLACE_KEY, text)).catch(
    () => undefined,
  );
}

/** Uses the delivery place of the last visit until the cart has loaded. */
export async function restoreDeliveryPlace() {
  const { base, cart } = AppStore.getState();
  const place = await readStoredJson<CartWsDTO>(base.isLogin ? MEMBER_PLACE_KEY : GUEST_PLACE_KEY);
  if (place && !cart.answeredEntries) AppStore.dispatch(CartActions.restoreDeliveryPlace(place));
}
