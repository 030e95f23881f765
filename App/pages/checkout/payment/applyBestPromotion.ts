import { hasAutoPromotionCodes } from '@/pages/checkout/offers/ListItem';
import { isRefusal } from '@/services/http/HybrisErrorCodes';
import type { ApiError } from '@/services/http/options';
import AppStore from '@/store/AppStore';
import { refreshCart } from '@/store/cart/loading/refreshCart';
import { appliedPromotion } from '@/store/cart/selectors';
import CartActions from '@/store/cart/slice';
import { cartsWithoutPromotion } from '@/store/checkout/offers/changePromotionCodes';
import { dispatchAsync } from '@/store/dispatchAsync';

/** How long (ms) the checkout waits for the promotion. */
const TIMEOUT = 3000;

/** The request in flight, which a checkout that is reopened meanwhile has to wait for too. */
let pending: { code: string; result: Promise<boolean> } | undefined;

/**
 * Makes the shop apply the cart's best promotion, unless the shopper has chosen one or wants none. Returns whether the
 * cart may have one now.
 */
export function applyBestPromotion() {
  const state = AppStore.getState();
  const { code } = state.cart.currentCart;
  if (!hasAutoPromotionCodes(state) || !code || cartsWithoutPromotion.has(code) || appliedPromotion(state)?.length)
    return Promise.resolve(false);
  if (pending?.code === code) return pending.result;
  const result = dispatchAsync<boolean>((resolve) => {
    let isLate = false;
    const finishRequest = (mayBeApplied: boolean) => {
      if (isLate && mayBeApplied) void refreshCart();
      resolve(mayBeApplied);
    };
    const handleAnswer = (answer: unknown) => finishRequest(Object.keys(Object(answer) as object).length > 0);
    setTimeout(() => {
      isLate = true;
      resolve(false);
    }, TIMEOUT);
    // Without a response, the promotion may have been applied, so the caller has to check the cart.
    return CartActions.autoApplyCoupon(handleAnswer, (error) => finishRequest(!isRefusal(error as ApiError)));
  }).finally(() => (pending = undefined));
  pending = { code, result };
  return result;
}
