import { Loading } from '@/components/loading/Loading';
import { alertError } from '@/components/popup/alerts';
import { special } from '@/components/theme';
import { Toast } from '@/components/toast/Toast';
import { I18n } from '@/i18n';
import { ifStillHere, NavigationService } from '@/navigation/NavigationService';
import { cartErrorText } from '@/services/cart/addToasts';
import AppStore from '@/store/AppStore';
import { cartPage } from '@/store/cart/selectors';
import CartActions from '@/store/cart/slice';
import WishListActions from '@/store/wishlist/slice';

const { CENTER } = Toast.positions;

function onFailure(errorCode?: unknown) {
  Loading.hidden();
  const code = typeof errorCode === 'string' ? errorCode : '';
  alertError({ content: cartErrorText(code), error_code: code });
}

/** Puts a shared list into the shopper's own cart, and says so once it is there. */
export function addAllToCart(id: string, isWishlist: boolean) {
  Loading.show(true, true);
  if (isWishlist) {
    const onSuccess = () => {
      Loading.hidden();
      Toast.show(I18n.t('wishlist.addedAllToCart'), { duration: 1000, position: CENTER });
    };
    AppStore.dispatch(WishListActions.addWishlistEntriesToCart(id, onSuccess, onFailure));
    return;
  }
  const showCart = ifStillHere(() => {
    const page = cartPage(AppStore.getState());
    if (page === 'ExpressCart') NavigationService.popToExpressHomeTab();
    else NavigationService.popToHomeTab();
    NavigationService.push(page);
  });
  const onSuccess = () => {
    Loading.hidden();
    Toast.show(I18n.t('numberStep.addedToCart'), {
      duration: 2000,
      position: CENTER,
      backgroundColor: special.toast.half,
    });
    showCart();
  };
  AppStore.dispatch(CartActions.addShareListToCart(id, onSuccess, onFailure));
}
