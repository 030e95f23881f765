import { isAdditionalOrder, isExpressMode } from '@/utils/cart/modes';
import AppStore from '../../AppStore';
import type { LoadOptions } from '../linesSlice';
import CartActions from '../slice';

/** For code that is no worker: loads the current cart again, as the kind of cart that it is. Ends when that has ended. */
export const refreshCart = (options: LoadOptions = {}) =>
  new Promise<void>((done) => {
    const { currentCart } = AppStore.getState().cart;
    AppStore.dispatch(
      isAdditionalOrder(currentCart)
        ? CartActions.getAdditionalCart({}, done, () => done())
        : CartActions.getLatestCart({
            ...options,
            cartUsages: isExpressMode(currentCart) ? 'EXPRESS' : 'STANDARD',
            onFinally: done,
          }),
    );
  });
