import { Popup } from '@/components/popup/Popup';
import { I18n } from '@/i18n';
import AppStore from '@/store/AppStore';
import { showFailure } from '@/store/base/showFailure';
import BaseActions from '@/store/base/slice';
import CartActions from '@/store/cart/slice';
import OrderActions from '@/store/orders/slice';
import { isAdditionalOrder } from '@/utils/cart/modes';
import { isEnableAdditionalOrder } from '@/utils/cart/orders';
import { orderCodeOf, orderNumberOf } from '@/utils/orders/codes';
import { ifStillOnScreen, NavigationService, createScreenGuard } from '../NavigationService';

/** Time (ms) for the cart's screens to switch to the new kind of order, before the list opens. */
const PAUSE = 1000;

const alertTooLate = () =>
  Popup.Alert({
    animationType: 'fade',
    title: I18n.t('additionalOrder.afterCutOffTimeAlertTitle'),
    content: I18n.t('additionalOrder.afterCutOffTimeAlertContent'),
    cancelText: I18n.t('additionalOrder.afterCutOffTimeAlertBtn'),
    onCancel(hidden) {
      NavigationService.popToHomeTab();
      hidden();
    },
  });

/** Lets the shopper add to an order that is already placed, as long as the shop has not begun to pack it. */
export function openAdditionalOrder(code: string) {
  const orderCode = orderNumberOf(code);
  if (!orderCode) return;
  const showProducts = () =>
    NavigationService.navigate('AdditionalProductList', { orderCode: orderCodeOf(orderCode), isDeepLink: true });
  // Guests are redirected to the login first. After that, the page itself checks whether there is still time.
  if (!AppStore.getState().base.isLogin) {
    showProducts();
    return;
  }
  const isHere = createScreenGuard();
  const openOrder = () => {
    AppStore.dispatch(CartActions.setIsAdditionalOrderEntry(true));
    setTimeout(() => {
      if (isHere()) {
        showProducts();
        return;
      }
      // Because of this flag, the app may have started without loading the usual cart.
      AppStore.dispatch(CartActions.setIsAdditionalOrderEntry(false));
      AppStore.dispatch(BaseActions.initCurrentUserCart());
    }, PAUSE);
  };
  AppStore.dispatch(
    OrderActions.getOrderDetail(
      orderCode,
      true,
      undefined,
      ifStillOnScreen((order) => (isEnableAdditionalOrder(order) ? openOrder() : alertTooLate())),
      ifStillOnScreen(showFailure),
    ),
  );
}

/** Leaves the mode for adding to an order, because other screens are opened from the home page. */
export function leaveAdditionalOrder() {
  if (isAdditionalOrder(AppStore.getState().cart.currentCart))
    NavigationService.popTo('Tab', { isFromDeepLink: true, screen: 'Explore' });
}
