import { alertError } from '@/components/popup/alerts';
import { mapHybrisErrorCodeToButtonText, mapHybrisErrorCodeToMessage } from '@/services/http/errorMessages';
import { CART_IS_GONE } from '@/services/http/HybrisErrorCodes';
import AppStore from '../AppStore';
import CartActions from '../cart/slice';

/** Says that the server no longer knows the cart, and loads the next one. */
export const tellCartGone = (message: string) =>
  alertError({
    // Without any words there would be no way out.
    content: message || mapHybrisErrorCodeToMessage(CART_IS_GONE),
    cancelText: mapHybrisErrorCodeToButtonText(CART_IS_GONE),
    confirmButton: () => void AppStore.dispatch(CartActions.recoverCart()),
  });
