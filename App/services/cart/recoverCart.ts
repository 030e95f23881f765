import AppStore from '@/store/AppStore';
import CartActions from '@/store/cart/slice';

/** What the shopper can do when the server no longer knows the cart. */
export const recoverCart = () => AppStore.dispatch(CartActions.recoverCart());
