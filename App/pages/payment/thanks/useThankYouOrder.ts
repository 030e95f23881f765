import { useIsFocused, useNavigation } from '@react-navigation/native';
import { useCallback, useEffect, useEffectEvent, useState } from 'react';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { AppTrace } from '@/analytics/telemetry/AppTrace';
import { UxcamEventNames } from '@/analytics/uxcam/UxcamEventNames';
import { UxcamService } from '@/analytics/uxcam/UxcamService';
import { inLanguage } from '@/i18n';
import { NavigationService } from '@/navigation/NavigationService';
import type { RouteParams } from '@/navigation/params';
import { CartApi } from '@/services/cart/CartApi';
import type { Order } from '@/services/orders/records';
import AccountActions from '@/store/account/slice';
import AppStore from '@/store/AppStore';
import VopActions from '@/store/bank-offers/slice';
import { ignorePendingCarts } from '@/store/cart/loading/beginCartRequest';
import CartActions from '@/store/cart/slice';
import OrderActions from '@/store/orders/slice';
import PromotionActions from '@/store/promotions/slice';
import { createLatestGuard } from '@/utils/createLatestGuard';
import { orderCodeOf, orderNumberOf } from '@/utils/orders/codes';
import { isAppResumeFromBackground, useAppStateListener } from '@/utils/resume/appState';
import { reportOrder } from './reportOrder';

type Visit = RouteParams['CheckoutSuccess'];

const toQuery = ({ checkoutOrderNumber }: Visit) => ({
  orderCode: orderNumberOf(checkoutOrderNumber),
  lang: inLanguage({ en: 'en_hk', zt: 'zh_hk' }),
});

const requests = createLatestGuard();

/** The order on the thank-you page. `null` if it can't be loaded: the page is shown anyway. */
export function useThankYouOrder(visit: Visit) {
  const [order, setOrder] = useState<Order | null | undefined>(visit.checkoutOrderNumber ? undefined : null);
  const [visited] = useState(visit);
  const load = useCallback(() => {
    AppStore.dispatch(
      OrderActions.getOrderInfo(
        toQuery(visited),
        (answer) => {
          setOrder(answer);
          AppStore.dispatch(AccountActions.getEstampList());
          // With an error on this page, the order would seem to have failed.
          AppStore.dispatch(AccountActions.getMemberPointBalance(true));
          reportOrder(answer, visited);
        },
        () => setOrder(null),
      ),
    );
  }, [visited]);
  useEffect(() => {
    const { checkoutOrderNumber: number, isExpressDelivery, isAdditional } = visited;
    AppTrace.stopTrace('checkout_to_finish_page', { key: 'status', value: 'success' });
    UxcamService.setScreenTag(
      UxcamEventNames[
        isExpressDelivery ? 'Express_Thankyou_Page' : isAdditional ? 'Additional_Thankyou_Page' : 'THANKYOU_PAGE'
      ],
    );
    FAEventLogger.sendScreenViewEvent({ screen_name: 'Order Confirmation' }, false);
    // The ordered cart no longer exists, even while the next one is still loading.
    AppStore.dispatch(CartActions.resetCartInfo());
    // If the app was closed during the payment, its start may already have requested the usual cart.
    if (isExpressDelivery) ignorePendingCarts();
    AppStore.dispatch(CartActions.getLatestCart({ cartUsages: isExpressDelivery ? 'EXPRESS' : 'STANDARD' }));
    if (AppStore.getState().cart.shopbackid) AppStore.dispatch(CartActions.setShopbackid(''));
    // Otherwise, the home page would show the products bought before with their stock from before this order.
    AppStore.dispatch(PromotionActions.clearHomePagePromotionCache());
    if (number) load();
  }, [visited, load]);
  const tryAgain = () => {
    setOrder(undefined);
    load();
  };

  // The shop may have changed or cancelled the order since the page was last on screen.
  const isFocused = useIsFocused();
  const refresh = () => {
    if (!order || !isFocused) return;
    const isNewest = requests.start('order');
    AppStore.dispatch(OrderActions.getOrderInfo(toQuery(visited), (answer) => isNewest() && setOrder(answer)));
  };
  const refreshOnReturn = useEffectEvent(refresh);
  useEffect(() => refreshOnReturn(), [isFocused]);
  useAppStateListener((previous, next) => {
    if (isAppResumeFromBackground(previous, next)) refresh();
  });
  return { order, tryAgain };
}

interface Additions {
  eligibleForAdditionalOrder?: boolean;
  additionalOrderCutoffTime?: string;
  parentOrderCode?: string;
}
const RETRY_DELAY = 1000;

/** Opens the products that can still be added to an order. */
export function openAdditionalProducts(orderCode: string) {
  AppStore.dispatch(VopActions.setSelectedByOtherMethod(false));
  NavigationService.navigate('AdditionalProductList', { orderCode });
}

/**
 * Until when products can be added to the order, or `null` if none can. If some can, the page for adding them opens
 * automatically, unless the shopper has navigated away.
 */
export function useAdditionalOrderCutoff({
  checkoutOrderNumber: number,
  isExpressDelivery,
  isAdditional,
  skipAdditionalOrder,
}: Visit) {
  const navigation = useNavigation();
  const [isPossible] = useState(() => {
    const { isLogin, buConfig } = AppStore.getState().base;
    const isOn = buConfig?.ORDER?.ENABLE_ADDITIONAL_ORDER === true && !skipAdditionalOrder;
    return Boolean(isLogin) && isOn && !isExpressDelivery && number !== '';
  });
  const [additions, setAdditions] = useState<Additions | null | undefined>(isPossible ? undefined : null);
  useEffect(() => {
    if (isAdditional) AppStore.dispatch(OrderActions.getLatestOrderEligibleForAdditionalOrder());
    if (!isPossible) return undefined;
    // Gives the order time to reach the warehouse.
    const timer = setTimeout(() => {
      if (!navigation.isFocused()) return;
      CartApi.validateAdditionalOrder('current', { orderCode: orderCodeOf(number) }).then(
        (answer: Additions) => {
          const takesMore = answer.eligibleForAdditionalOrder && answer.additionalOrderCutoffTime;
          if (takesMore && navigation.isFocused()) openAdditionalProducts(answer.parentOrderCode ?? number);
          // The home page offers this above its content, which would otherwise move down after the shopper's return.
          if (takesMore) AppStore.dispatch(OrderActions.getLatestOrderEligibleForAdditionalOrder());
          setAdditions(takesMore ? answer : null);
        },
        () => setAdditions(null),
      );
    }, RETRY_DELAY);
    return () => clearTimeout(timer);
  }, [navigation, number, isPossible, isAdditional]);
  return additions;
}
