import { hasAutoCodes } from '@/components/offers/ListItem';
import AppStore from '@/store/AppStore';
import { appliedPromotion } from '@/store/cart/selectors';
import CartActions from '@/store/cart/slice';

/** How long (ms) the checkout waits for it. */
const PATIENCE = 3000;

/** The last cart that got its best promotion, so that a shopper who removes it doesn't get it again. */
let treated: string | undefined;

/** Has the shop give the cart its best promotion, unless the shopper has chosen one. Says whether there was any. */
export function applyBestPromotion() {
  const state = AppStore.getState();
  const { code } = state.cart.currentCart;
  if (!hasAutoCodes(state) || !code || code === treated || appliedPromotion(state)?.length)
    return Promise.resolve(false);
  return new Promise<boolean>((resolve) => {
    const end = (answer?: unknown) => {
      const isApplied = Object.keys(Object(answer) as object).length > 0;
      if (isApplied) treated = code;
      resolve(isApplied);
    };
    AppStore.dispatch(CartActions.autoApplyCoupon(end, () => end()));
    setTimeout(resolve, PATIENCE, false);
  });
}
