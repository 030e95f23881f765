import AppStore from '@/store/AppStore';
import CartActions from '@/store/cart/slice';

/** Removes the bank's offer from the cart. Of several combined offers, the first one is kept. */
export function removeBankOffer(proceed?: () => void) {
  const { dispatch, getState } = AppStore;
  const uid = getState().cart.currentCart.appliedBankDayPromotions?.[0]?.uid;
  if (!uid) return proceed?.();
  const reloadCart = () => {
    dispatch(CartActions.getPaymentModes());
    dispatch(CartActions.getCurrentCart({ comeFrom: 'back', goBack: false }));
    dispatch(CartActions.getBankOffer({}));
  };
  const finishRemoval = () => {
    reloadCart();
    proceed?.();
  };
  const [first, ...others] = uid.split('-');
  return dispatch(
    others.length
      ? CartActions.setBankOffer(first ?? '', finishRemoval, reloadCart)
      : CartActions.removeBankPromotion({ uid }, finishRemoval, reloadCart),
  );
}
