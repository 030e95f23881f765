/*
 * Holds two hooks for the page after checkout. One ends the checkout's tracking, refreshes the
 * cart, then loads the order and passes it on for reporting. The other asks, after a pause,
 * whether products can still be added to that order. In both, `undefined` means that the answer is
 * still open and `null` that there is nothing to show.
 */
import { useEffect, useState } from 'react';
import { useNavigation } from '@react-navigation/native';
import { AppTrace } from '@/analytics/telemetry/AppTrace';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { UxcamService } from '@/analytics/uxcam/UxcamService';
import { inLanguage } from '@/i18n';
import type { RouteParams } from '@/navigation/params';
import { CartApi } from '@/services/cart/CartApi';
import type { Order } from '@/services/orders/records';
import AccountActions from '@/store/account/slice';
import AppStore from '@/store/AppStore';
import CartActions from '@/store/cart/slice';
import OrderActions from '@/store/orders/slice';
import { reportOrder } from './reportOrder';

type Visit = RouteParams['CheckoutSuccess'];
/**
 * Accepts numbers with or without the prefix: 'ZUVAR7' and '7' both give '7'.
 */
const bare = (code: string) => code.replace('ZUVAR', '');

/** The order that the page thanks for. `null` when it can't be had: the thanks stand all the same. */
export function useOrder(visit: Visit) {
  const [order, setOrder] = useState<Order | null | undefined>(visit.checkoutOrderNumber ? undefined : null);
  // Keeps the parameters of the first render, so changed route parameters don't repeat the
  // tracking, the cart request or the loading of the order.
  const [visited] = useState(visit);
  useEffect(() => {
    const { checkoutOrderNumber: number, isExpressDelivery, isAdditional } = visited;
    AppTrace.stopTrace('checkout_to_finish_page', { key: 'status', value: 'success' });
    UxcamService.setScreenTag(
      isExpressDelivery ? 'Express_Thankyou_Page' : isAdditional ? 'Additional_Thankyou_Page' : 'THANKYOU_PAGE',
    );
    FAEventLogger.sendScreenViewEvent({ screen_name: 'Order Confirmation' }, false);
    // What was ordered is no longer in it.
    AppStore.dispatch(CartActions.getLatestCart({ cartUsages: isExpressDelivery ? 'EXPRESS' : 'STANDARD' }));
    if (AppStore.getState().cart.shopbackid) AppStore.dispatch(CartActions.setShopbackid(''));
    // The tracking and cart steps above are also needed without an order number; only loading the
    // order depends on it.
    if (!number) return;
    const lang = inLanguage({ en: 'en_hk', zt: 'zh_hk' });
    AppStore.dispatch(
      OrderActions.getOrderInfo(
        { orderCode: bare(number), lang },
        (answer) => {
          setOrder(answer);
          AppStore.dispatch(AccountActions.getEstampList());
          reportOrder(answer, visited);
        },
        () => setOrder(null),
      ),
    );
  }, [visited]);
  return order;
}

interface Additions {
  eligibleForAdditionalOrder?: boolean;
  additionalOrderCutoffTime?: string;
  parentOrderCode?: string;
}
const PAUSE = 1000;

/** Until when the shopper can still add to the order. `null` when nothing can be added. */
export function useAdditions({
  checkoutOrderNumber: number,
  isExpressDelivery,
  isAdditional,
  skipAdditionalOrder,
}: Visit) {
  const navigation = useNavigation();
  // Decided once, on the first render; a later login or change of configuration has no effect on
  // this visit.
  const [isPossible] = useState(() => {
    const { isLogin, buConfig } = AppStore.getState().base;
    const isOn = buConfig?.ORDER?.ENABLE_ADDITIONAL_ORDER === true && !skipAdditionalOrder;
    return Boolean(isLogin) && isOn && !isExpressDelivery && number !== '';
  });
  const [additions, setAdditions] = useState<Additions | null | undefined>(isPossible ? undefined : null);
  useEffect(() => {
    // Comes before the check below, so it also runs when this visit itself allows no additions.
    if (isAdditional) AppStore.dispatch(OrderActions.getLatestOrderEligibleForAdditionalOrder());
    if (!isPossible) return undefined;
    // The order has to have reached the warehouse.
    const timer = setTimeout(() => {
      if (!navigation.isFocused()) return;
      // Removing the prefix before adding it gives 'ZUVAR7' for both '7' and 'ZUVAR7', never a
      // doubled prefix. An answer counts only if it has both eligibility and a cutoff time;
      // otherwise, and on failure, the result is `null`.
      CartApi.validateAdditionalOrder('current', { orderCode: `ZUVAR${bare(number)}` }).then(
        (answer: Additions) =>
          setAdditions(answer.eligibleForAdditionalOrder && answer.additionalOrderCutoffTime ? answer : null),
        () => setAdditions(null),
      );
    }, PAUSE);
    // Leaving within the pause cancels the request before it is sent.
    return () => clearTimeout(timer);
  }, [navigation, number, isPossible, isAdditional]);
  return additions;
}
