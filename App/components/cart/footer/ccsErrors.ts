import { currentRoute, NavigationService } from '@/navigation/NavigationService';
import type { CheckoutParams } from '@/navigation/params';
import AppStore from '@/store/AppStore';
import { cartError } from '@/utils/cart/errors';
import { isHD } from '@/utils/cart/modes';
import { OUT_OF_STOCK, TIMESLOT_GONE, INSUFFICIENT_STOCK } from '@/utils/cart/refusalCodes';
import { showCCSErrorMessagePopup } from './showCCSErrorMessagePopup';

/** Lets the checkout button scroll and reload the cart's list when the cart is refused. */
export interface ListOperations {
  scrollToItemGroupLayout?: () => void;
  scrollToTop?: () => void;
  scrollToAdjustCart?: () => void;
  onRefresh?: () => void;
  errorCartRefresh?: (isError: boolean) => void;
}

const NOT_FROM_THIS_STORE = 'E110030';

/** Explains why the cart was refused, and then scrolls to what has to be corrected. */
export const ccsErrorHandlerFor =
  (list: ListOperations): NonNullable<CheckoutParams['ccsErrorHandler']> =>
  (refusal, goBackAfter, fromCheckout = false) => {
    const errors = refusal?.errors ?? [];
    const { currentCart } = AppStore.getState().cart;
    const { oos, conflict, insufficient } = cartError(errors, currentCart.entries ?? [], true);
    const first = errors[0]?.msgCode ?? '';
    const code = [...new Set(errors.map(({ msgCode = '' }) => msgCode))].toSorted().join('');
    const isAboutStock =
      oos.length + conflict.length + insufficient.length > 0 || [OUT_OF_STOCK, INSUFFICIENT_STOCK].includes(first);

    const onDismiss = () => {
      if (fromCheckout) {
        if (goBackAfter) setTimeout(() => currentRoute()?.name === 'Checkout' && NavigationService.goBack(), 1000);
        return;
      }
      if (code === TIMESLOT_GONE) {
        if (isHD(currentCart)) list.scrollToItemGroupLayout?.();
        else list.scrollToTop?.();
      }
      list.errorCartRefresh?.(true);
      list.onRefresh?.();
      if (code !== TIMESLOT_GONE && isAboutStock && ![OUT_OF_STOCK, NOT_FROM_THIS_STORE].includes(first))
        list.scrollToAdjustCart?.();
    };
    showCCSErrorMessagePopup(code, false, onDismiss, errors);
  };
