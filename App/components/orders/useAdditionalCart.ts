import { NavigationContext } from '@react-navigation/native';
import { useContext, useEffect, useEffectEvent, useState } from 'react';
import { useSelector } from 'react-redux';
import { alertError } from '@/components/popup/alerts';
import { I18n } from '@/i18n';
import { ifStillHere, NavigationService } from '@/navigation/NavigationService';
import {
  mapHybrisErrorCodeToButtonText,
  mapHybrisErrorCodeToHeading,
  mapHybrisErrorCodeToMessage,
} from '@/services/http/errorMessages';
import AppStore from '@/store/AppStore';
import CartActions from '@/store/cart/slice';
import OrderActions from '@/store/orders/slice';
import type { RootState } from '@/store/reducers';
import { isAdditionalOrder } from '@/utils/cart/modes';

const bare = (code = '') => code.replace('ZUVAR', '');
const isOpenNow = () => isAdditionalOrder(AppStore.getState().cart.currentCart);

/** Screens on which something is added to a placed order. They lie above each other, and have one cart. */
let screens = 0;

/** What is bought anywhere else goes into the usual cart. */
function leaveAdditionalCart() {
  const { code } = AppStore.getState().cart.currentCart;
  // A link that opened the app with these screens has kept it from loading any cart.
  if (screens || (code && !isOpenNow())) return;
  // If that cannot be loaded now, the next try must not find the old one here.
  AppStore.dispatch(CartActions.resetCartInfo());
  AppStore.dispatch(CartActions.getLatestCart({ isShow3DotLoading: true }));
}

const tell = (code: string) =>
  alertError({
    title: mapHybrisErrorCodeToHeading(code),
    content: mapHybrisErrorCodeToMessage(code),
    cancelText: mapHybrisErrorCodeToButtonText(code) || I18n.t('additionalOrder.leaveAlertCancel'),
    error_code: code,
    eventLabel: 'additional',
    confirmButton: () => NavigationService.goBack(),
  });

/**
 * Opens the cart that adds to a placed order, which is the current one as long as the screen stands. Until `isReady`
 * nothing can be added. Without a code nothing happens.
 */
export function useAdditionalCart(orderCode?: string) {
  // Before that, the start of the app would put the usual cart in its place.
  const isStarted = useSelector(({ account }: RootState) => account.isAccountInit === true);
  const isCurrent = useSelector(({ cart }: RootState) => isAdditionalOrder(cart.currentCart));
  const order = useSelector(({ order: { orderDetail } }: RootState) =>
    orderCode && bare(orderDetail.code) === bare(orderCode) ? orderDetail : undefined,
  );
  const [isOpen, setIsOpen] = useState(() => screens > 0 && isOpenNow());

  useEffect(() => {
    if (!orderCode) return undefined;
    screens += 1;
    return () => {
      screens -= 1;
      // The next screen may stand in a moment.
      setTimeout(leaveAdditionalCart);
    };
  }, [orderCode]);

  const loadOrder = (code: string) => AppStore.dispatch(OrderActions.getOrderDetail(bare(code), true, 'orderDetail'));
  const open = useEffectEvent(() => {
    if (!orderCode || isOpen) return;
    // By now the start of the app has left the cart alone, if a link has asked it to.
    AppStore.dispatch(CartActions.setIsAdditionalOrderEntry(false));
    AppStore.dispatch(OrderActions.resetOrderDetail());
    loadOrder(orderCode);
    const settle = () => {
      setIsOpen(true);
      leaveAdditionalCart();
    };
    AppStore.dispatch(CartActions.getAdditionalCart({ orderCode, isInit: true }, settle, ifStillHere(tell)));
  });
  useEffect(() => {
    if (isStarted) open();
  }, [isStarted]);

  // It could not be had on the screen below, or a link has shown another order above this one.
  const findOrder = useEffectEvent(() => {
    if (isOpen && orderCode && !order) loadOrder(orderCode);
  });
  const navigation = useContext(NavigationContext);
  useEffect(() => {
    findOrder();
    return navigation?.addListener('focus', () => findOrder());
  }, [navigation]);

  return { order, isReady: isOpen && isCurrent };
}
