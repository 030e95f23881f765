import { useEffect } from 'react';
import { useSelector } from 'react-redux';
import { alertError } from '@/components/popup/alerts';
import AppStore from '@/store/AppStore';
import CartActions from '@/store/cart/slice';
import type { RootState } from '@/store/reducers';

/** Shows the error of a failed payment whose own screen has closed. */
export function useShowPayError() {
  const isUntold = useSelector(({ cart }: RootState) => cart.payError === true);
  useEffect(() => {
    const { payError, payErrorCode, payErrorMessage } = AppStore.getState().cart;
    if (!payError) return;
    alertError({ content: payErrorMessage, error_code: payErrorCode, isPaymentAlert: true });
    AppStore.dispatch(CartActions.hidePayError());
  }, [isUntold]);
}
