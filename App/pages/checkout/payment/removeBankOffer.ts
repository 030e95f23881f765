import AppStore from '@/store/AppStore';
import CartActions from '@/store/cart/slice';

/** Removes the bank's offer from the cart. Of several combined offers, the first one is kept. */
export function removeBankOffer(proceed?: () => void) {
  const { dispatch, getState } = AppStore;
  const uid = getState().cart.currentCart.appliedBankDayPromotions?.[0]?.uid;
  if (!uid) return proceed?.();
  const reload = () => {
    dispatch(CartActions.getPaymentModes());
    dispatch(CartActions.getCurrentCart({ comeFrom: 'back', goBack: false }));
    dispatch(CartActions.getBankOffer({}));
  };
  const done = () => {
    reload();
    proceed?.();
  };
  const [first, ...others] = uid.split('-');
  return dispatch(
    others.length
      ? CartActions.setBankOffer(first ?? '', done, reload)
      : CartActions.removeBankPromotion({ uid }, done, reload),
  );
}
