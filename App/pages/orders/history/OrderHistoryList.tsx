import { useFocusEffect, useRoute, type RouteProp } from '@react-navigation/native';
import { useCallback, useEffect, useEffectEvent } from 'react';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { OrderCards } from '@/components/orders/history/OrderCards';
import { useOrderHistory } from '@/components/orders/history/useOrderHistory';
import { FeatureFlags } from '@/config/FeatureFlags';
import { NavigationService } from '@/navigation/NavigationService';
import type { RouteParams } from '@/navigation/params';
import type { Order } from '@/services/orders/records';
import { isExpressMode } from '@/utils/cart/modes';

const DELIVERY_TYPES = ['HOME', 'PICKUP_IN_STORE', 'PICKUP_EXPRESS', 'PICKUP_MIXED'];
const SCREEN = { screen_class: 'others', screen_name: 'others_order history', content_group: 'others' };

/** Opens the order that a survey is about, if it is among those loaded. */
function useSurveyedOrder(orders?: readonly Order[]) {
  const { params } = useRoute<RouteProp<RouteParams, 'OrderHistoryIndex'>>();
  const navigation = useAppNavigation();
  const { navigateToDetail = false, boOrderCode } = params ?? {};
  const openOrder = useEffectEvent(() => {
    if (!navigateToDetail || !boOrderCode || !orders?.length) return;
    const order = orders.find((candidate) => candidate.boOrderCode === boOrderCode);
    navigation.setParams({ navigateToDetail: false, boOrderCode: undefined });
    if (order)
      navigation.navigate('OrderDetail', {
        orderNo: order.displayCode ?? '',
        comeFrom: 'OrderHistoryList',
        isExpressDelivery: isExpressMode(order),
        surveyBoOrderCode: boOrderCode,
      });
  });
  useEffect(() => openOrder(), [navigateToDetail, boOrderCode, orders]);
}

/** The member's online orders. */
export function OrderHistoryList() {
  const deliveryTypes = [...DELIVERY_TYPES, ...(FeatureFlags.enableCustomerFeedback() ? ['HOME_EXPRESS'] : [])];
  const history = useOrderHistory(deliveryTypes.join(','));
  const { items, refresh } = history;
  useEffect(refresh, [refresh]);
  useSurveyedOrder(items);
  useFocusEffect(
    useCallback(() => {
      FAEventLogger.sendScreenViewEvent(SCREEN, false);
    }, []),
  );

  return <OrderCards history={history} goShopping={NavigationService.popToHomeTab} />;
}
