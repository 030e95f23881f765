import { DeviceStore } from '@/platform/storage';
import type { CartWsDTO } from '@/services/cart/records';
import AppStore from '@/store/AppStore';
import { isUsualCart } from '@/utils/cart/modes';
import { MemberStore } from '@/utils/MemberStore';
import { readSaved } from '@/utils/readSaved';
import CartActions from '../slice';

/** A guest's outlives the app, as their cart does; a member's is forgotten with them. */
const OF_GUEST = 'guestPlace';
const OF_MEMBER = 'memberPlace';

/** Prices and stock are asked for by the place that the goods go to, and the next start does so before it has the cart. */
export function rememberPlace(cart: CartWsDTO) {
  if (!isUsualCart(cart)) return;
  const { deliveryMode, selectedDistrict, pickupStore } = cart;
  const text = JSON.stringify({ deliveryMode, selectedDistrict, pickupStore });
  const { isLogin } = AppStore.getState().base;
  void (isLogin ? MemberStore.setItem(OF_MEMBER, text) : DeviceStore.setItem(OF_GUEST, text)).catch(() => undefined);
}

/** Uses the delivery place of the last visit until the cart has loaded. */
export async function recallPlace() {
  const { base, cart } = AppStore.getState();
  const place = await readSaved<CartWsDTO>(base.isLogin ? OF_MEMBER : OF_GUEST);
  if (place && !cart.answeredEntries) AppStore.dispatch(CartActions.recallPlace(place));
}
