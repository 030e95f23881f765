import { CommonActions, useNavigation, useRoute } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { UxcamEventNames } from '@/analytics/uxcam/UxcamEventNames';
import { UxcamService } from '@/analytics/uxcam/UxcamService';
import { FeatureFlags } from '@/config/FeatureFlags';
import type { Order } from '@/services/orders/records';
import AppStore from '@/store/AppStore';
import { isExpressNow } from '@/store/cart/selectors';
import CartActions from '@/store/cart/slice';

const { Express_Order_History_Details, ORDER_HISTORY_DETAIL } = UxcamEventNames;

/** Whoever looks at an order of the usual cart is through with express shopping: that cart takes the express one's place. */
export function useShoppingMode(order: Order | undefined, isExpressDelivery: boolean) {
  const navigation = useNavigation();
  const { key } = useRoute();
  const leaveExpress = () =>
    navigation.dispatch((state) => {
      const tab = FeatureFlags.enableCustomerFeedback() && { name: 'Tab', params: { screen: 'Account' } };
      const kept = state.routes.filter((route) => route.key === key || (route.name === 'Tab' && !tab));
      const routes = [...(tab ? [tab] : []), ...kept];
      return CommonActions.reset({ ...state, routes, index: routes.length - 1 });
    });
  const follow = useEffectEvent(() => {
    const usage = order?.cartUsage;
    if (!usage) return;
    const tag = () =>
      UxcamService.setScreenTag(isExpressDelivery ? Express_Order_History_Details : ORDER_HISTORY_DETAIL);
    const isUsual = usage === 'STANDARD' || (FeatureFlags.enableCustomerFeedback() && !isExpressDelivery);
    if (!isUsual || !isExpressNow(AppStore.getState())) {
      tag();
      return;
    }
    const leave = () => {
      if (navigation.isFocused()) leaveExpress();
      tag();
    };
    const tell = (code: string) => FAEventLogger.sendErrorMessageEventLog({ error_code: code });
    AppStore.dispatch(CartActions.getLatestCart({ isShow3DotLoading: true, onSuccess: leave, onFailure: tell }));
  });
  useEffect(() => follow(), [order?.code]);
}
