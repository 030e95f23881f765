import { isAdditionalOrder, isExpressMode } from '@/utils/cart/modes';
import AppStore from '../../AppStore';
import { dispatchAsync } from '../../dispatchAsync';
import type { LoadOptions } from '../linesSlice';
import CartActions from '../slice';
import { isCartUpToDate } from './beginCartRequest';

/**
 * For code outside workers: reloads the current cart, whatever kind it is. Resolves when the load has ended, with
 * whether the cart is up to date. Until it is, its totals must not be shown.
 */
export const refreshCart = (options: LoadOptions = {}) =>
  dispatchAsync<boolean>((resolve) => {
    const { currentCart } = AppStore.getState().cart;
    const done = () => {
      const isRead = isCartUpToDate();
      AppStore.dispatch(CartActions.setIsOutdated(!isRead));
      resolve(isRead);
    };
    return isAdditionalOrder(currentCart)
      ? CartActions.getAdditionalCart({}, done, done)
      : CartActions.getLatestCart({
          ...options,
          cartUsages: isExpressMode(currentCart) ? 'EXPRESS' : 'STANDARD',
          onFinally: done,
        });
  });
