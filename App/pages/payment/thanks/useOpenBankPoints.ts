/*
 * Sends a shopper who has just paid on to the points pages, if both the order and the shop's
 * configuration allow it. While the order is loading, the effect does nothing; it runs again once
 * the order arrives. It records the order in the store, asks whether the shopper is a first-time
 * user and chooses the page by the answer.
 */
import { useEffect } from 'react';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import type { RouteParams } from '@/navigation/params';
import type { Order } from '@/services/orders/records';
import AppStore from '@/store/AppStore';
import CitiPointActions from '@/store/bank-offers/pointsSlice';

const isEnabled = () => AppStore.getState().base.buConfig?.CITI_PAY?.IS_CITI_PWP_ENABLE === true;

/**
 * After a payment, opens the page for paying part of the order with points, once, and only if the shopper has not
 * navigated away. Returns whether this visit does so.
 */
export function useOpenBankPoints(
  order: Order | null | undefined,
  { cameFrom, isExpressDelivery }: RouteParams['CheckoutSuccess'],
) {
  const navigation = useAppNavigation();
  const takesPoints = cameFrom === 'paymentgateway' && order?.enableCitiPwp === true && isEnabled();
  const { code: orderCode = '', amountToPay } = order ?? {};
  const totalPrice = amountToPay?.value ?? 0;
  useEffect(() => {
    const { orderInfo } = AppStore.getState().citiPoint;
    // An order number already in the store means this order was handled before, so rendering or
    // mounting again doesn't repeat the request.
    if (!takesPoints || !orderCode || orderInfo.orderNumber === orderCode || !navigation.isFocused()) return;
    AppStore.dispatch(CitiPointActions.setCitiOrderInfo({ orderNumber: orderCode, totalPrice }));
    AppStore.dispatch(
      CitiPointActions.citiIsFirstTimeUser({ orderCode }, ({ data }) => {
        // Checked a second time because the shopper may have left while the request was running.
        if (!navigation.isFocused()) return;
        const params = { isExpressDelivery, citiPwpSource: 'auto' };
        navigation.navigate(data.isFirstTimeUser ? 'CitiIntro' : 'PointRedeem', params);
      }),
    );
  }, [takesPoints, orderCode, totalPrice, isExpressDelivery, navigation]);
  return takesPoints;
}
