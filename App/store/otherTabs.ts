import { AppState } from 'react-native';
import { otherTabs } from '@/platform/otherTabs';
import AppStore from './AppStore';
import { hasOutdatedLines } from './cart/loading/beginCartRequest';
import { GUEST_CART, readGuestCartId } from './cart/loading/ownCart';
import CartActions from './cart/slice';

/** All tabs of a browser share one cart, so changes from another tab show here too. */
export function syncCartWithOtherTabs() {
  if (!otherTabs.exist) return;
  const loadCart = () => void AppStore.dispatch(CartActions.refreshLines(retryIfOutdated));
  AppState.addEventListener('change', (state) => {
    if (state === 'active') loadCart();
  });
  otherTabs.onReturn(loadCart);
  otherTabs.onChange(GUEST_CART, () => void followGuestCart());
}

/** The cart may have failed to load: a laptop that wakes up often has no connection yet. */
function retryIfOutdated() {
  if (hasOutdatedLines()) AppStore.dispatch(CartActions.catchUp());
}

async function followGuestCart() {
  const cartId = await readGuestCartId();
  const { base, cart } = AppStore.getState();
  if (!cartId || base.isLogin || cartId === cart.guid) return;
  AppStore.dispatch(CartActions.setAnonymousGUID(cartId));
  AppStore.dispatch(CartActions.getLatestCart({ fromErrorPopup: true, cartId }));
}
