import { hasAutoCodes } from '@/pages/checkout/offers/ListItem';
import { isRefusal } from '@/services/http/HybrisErrorCodes';
import type { ApiError } from '@/services/http/options';
import AppStore from '@/store/AppStore';
import { ask } from '@/store/ask';
import { refreshCart } from '@/store/cart/loading/refreshCart';
import { appliedPromotion } from '@/store/cart/selectors';
import CartActions from '@/store/cart/slice';

/** How long (ms) the checkout waits for it. */
const PATIENCE = 3000;

/** The last cart that got its best promotion, so that a shopper who removes it doesn't get it again. */
let treated: string | undefined;

/** Has the shop give the cart its best promotion, unless the shopper has chosen one. Says whether the cart may have one now. */
export function applyBestPromotion() {
  const state = AppStore.getState();
  const { code } = state.cart.currentCart;
  if (!hasAutoCodes(state) || !code || code === treated || appliedPromotion(state)?.length)
    return Promise.resolve(false);
  return ask<boolean>((resolve) => {
    let isLate = false;
    const tell = (mayBeApplied: boolean) => {
      if (isLate && mayBeApplied) void refreshCart();
      resolve(mayBeApplied);
    };
    const end = (answer: unknown) => {
      const isApplied = Object.keys(Object(answer) as object).length > 0;
      if (isApplied) treated = code;
      tell(isApplied);
    };
    setTimeout(() => {
      isLate = true;
      resolve(false);
    }, PATIENCE);
    // When the answer is lost, the cart says what has become of it.
    return CartActions.autoApplyCoupon(end, (error) => tell(!isRefusal(error as ApiError)));
  });
}
