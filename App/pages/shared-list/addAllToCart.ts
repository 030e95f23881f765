import { Loading } from '@/components/loading/Loading';
import { alertError } from '@/components/popup/alerts';
import { showCenteredToast, Toast } from '@/components/toast/Toast';
import { I18n } from '@/i18n';
import { NavigationService } from '@/navigation/NavigationService';
import AppStore from '@/store/AppStore';
import { cartErrorText } from '@/store/cart/addToasts';
import { cartPage } from '@/store/cart/selectors';
import CartActions from '@/store/cart/slice';
import WishListActions from '@/store/wishlist/slice';

const { CENTER } = Toast.positions;

function onFailure(errorCode?: unknown) {
  Loading.hidden();
  const code = typeof errorCode === 'string' ? errorCode : '';
  alertError({ content: cartErrorText(code), error_code: code });
}

/** Opens the shopper's cart on top of the home page of the current shop (usual or express). */
export function showCart() {
  const page = cartPage(AppStore.getState());
  if (page === 'ExpressCart') NavigationService.popToExpressHomeTab();
  else NavigationService.popToHomeTab();
  NavigationService.push(page);
}

/** Adds a shared list to the shopper's own cart, with a toast at the end. `proceed` is called only for a shared cart. */
export function addAllToCart(id: string, isWishlist: boolean, proceed: () => void) {
  Loading.show(true, true);
  if (isWishlist) {
    const onSuccess = () => {
      Loading.hidden();
      Toast.show(I18n.t('wishlist.addedAllToCart'), { duration: 1000, position: CENTER });
    };
    AppStore.dispatch(WishListActions.addWishlistEntriesToCart(id, onSuccess, onFailure));
    return;
  }
  const onSuccess = () => {
    Loading.hidden();
    showCenteredToast(I18n.t('numberStep.addedToCart'));
    proceed();
  };
  AppStore.dispatch(CartActions.addShareListToCart(id, onSuccess, onFailure));
}
