import { isAdditionalOrder, isExpressMode } from '@/utils/cart/modes';
import AppStore from '../../AppStore';
import { dispatchAsync } from '../../dispatchAsync';
import type { LoadOptions } from '../linesSlice';
import CartActions from '../slice';
import { isUpToDate } from './expectCart';

/**
 * For code that is no worker: loads the current cart again, as the kind of cart that it is. Ends when that has ended, and
 * says whether the cart is now as the shop has it. Until it is, its sums are not to be shown.
 */
export const refreshCart = (options: LoadOptions = {}) =>
  dispatchAsync<boolean>((resolve) => {
    const { currentCart } = AppStore.getState().cart;
    const done = () => {
      const isRead = isUpToDate();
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
