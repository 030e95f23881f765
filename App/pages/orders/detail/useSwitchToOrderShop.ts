import { CommonActions, useNavigation, useRoute } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { UxcamEventNames } from '@/analytics/uxcam/UxcamEventNames';
import { UxcamService } from '@/analytics/uxcam/UxcamService';
import { restoreExpressCart } from '@/components/express/useEnsureExpressCart';
import { Loading } from '@/components/loading/Loading';
import { FeatureFlags } from '@/config/FeatureFlags';
import { isScreenOpen } from '@/navigation/NavigationService';
import { mapHybrisErrorCodeToMessage } from '@/services/http/errorMessages';
import type { Order } from '@/services/orders/records';
import AccountActions from '@/store/account/slice';
import AppStore from '@/store/AppStore';
import { isExpressNow } from '@/store/cart/selectors';
import CartActions from '@/store/cart/slice';
import { switchToStandardCart } from '@/store/express/backToStandardMode';

const { Express_Order_History_Details, ORDER_HISTORY_DETAIL } = UxcamEventNames;

/** If the shopper goes back before the cart has loaded, they continue in the previous shop. */
function restoreShop() {
  const isInExpress = () => isScreenOpen('ExpressTabs');
  if (isInExpress()) void restoreExpressCart(isInExpress);
  else switchToStandardCart();
}

/**
 * Switches to the cart of the order's shop, so that products bought again are delivered the same way. Going back then
 * leads to that shop's tabs.
 */
export function useSwitchToOrderShop(order: Order | undefined, isExpress: boolean) {
  const navigation = useNavigation();
  const { key } = useRoute();
  const resetRoutes = () =>
    navigation.dispatch((state) => {
      const routesNamed = (screenName: string) => state.routes.filter(({ name }) => name === screenName);
      const isListed = FeatureFlags.enableCustomerFeedback();
      const tabs = isListed ? [{ name: 'Tab', params: { screen: 'Account' } }] : routesNamed('Tab');
      const [history = { name: 'OrderHistoryIndex' }] = routesNamed('OrderHistoryIndex');
      const orderRoute = state.routes.filter((route) => route.key === key);
      const standardScreens = isListed ? [history] : [];
      const routes = [...tabs, ...(isExpress ? [{ name: 'ExpressTabs' }] : standardScreens), ...orderRoute];
      // With the old key, a browser would go back one history entry for each removed screen, even out of the app. The
      // browser's own back button leads to where the shopper was.
      return CommonActions.reset({ ...state, key: `${state.key}-${key}`, routes, index: routes.length - 1 });
    });
  const switchToOrderShop = useEffectEvent(() => {
    const usage = order?.cartUsage;
    if (!usage) return;
    const tagScreen = () => UxcamService.setScreenTag(isExpress ? Express_Order_History_Details : ORDER_HISTORY_DETAIL);
    if (!['STANDARD', 'EXPRESS'].includes(usage) || isExpressNow(AppStore.getState()) === isExpress) {
      tagScreen();
      return;
    }
    // Until the cart has loaded, products bought again would go into the previous shop's cart.
    const hideLoading = Loading.hold();
    const finishSwitch = () => {
      hideLoading();
      if (navigation.isFocused()) {
        resetRoutes();
        tagScreen();
      } else restoreShop();
    };
    const handleError = (code: string) => {
      hideLoading();
      FAEventLogger.sendErrorMessageEventLog({ message: mapHybrisErrorCodeToMessage(code), error_code: code });
    };
    // Separately, because products can be bought again without the addresses.
    if (isExpress) AppStore.dispatch(AccountActions.getAddressList());
    AppStore.dispatch(
      isExpress
        ? CartActions.getExpressCart({}, finishSwitch, handleError)
        : CartActions.getLatestCart({ isShow3DotLoading: true, onSuccess: finishSwitch, onFailure: handleError }),
    );
  });
  useEffect(() => switchToOrderShop(), [order?.code]);
}
