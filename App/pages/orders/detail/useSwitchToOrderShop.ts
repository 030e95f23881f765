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
function followBack() {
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
  const arrange = () =>
    navigation.dispatch((state) => {
      const named = (wanted: string) => state.routes.filter(({ name }) => name === wanted);
      const isListed = FeatureFlags.enableCustomerFeedback();
      const tabs = isListed ? [{ name: 'Tab', params: { screen: 'Account' } }] : named('Tab');
      const [history = { name: 'OrderHistoryIndex' }] = named('OrderHistoryIndex');
      const own = state.routes.filter((route) => route.key === key);
      const standardScreens = isListed ? [history] : [];
      const routes = [...tabs, ...(isExpress ? [{ name: 'ExpressTabs' }] : standardScreens), ...own];
      // With the old key, a browser would go back one history entry for each removed screen, even out of the app. The
      // browser's own back button leads to where the shopper was.
      return CommonActions.reset({ ...state, key: `${state.key}-${key}`, routes, index: routes.length - 1 });
    });
  const follow = useEffectEvent(() => {
    const usage = order?.cartUsage;
    if (!usage) return;
    const tag = () => UxcamService.setScreenTag(isExpress ? Express_Order_History_Details : ORDER_HISTORY_DETAIL);
    if (!['STANDARD', 'EXPRESS'].includes(usage) || isExpressNow(AppStore.getState()) === isExpress) {
      tag();
      return;
    }
    // Until the cart has loaded, products bought again would go into the previous shop's cart.
    const uncover = Loading.hold();
    const turn = () => {
      uncover();
      if (navigation.isFocused()) {
        arrange();
        tag();
      } else followBack();
    };
    const tell = (code: string) => {
      uncover();
      FAEventLogger.sendErrorMessageEventLog({ message: mapHybrisErrorCodeToMessage(code), error_code: code });
    };
    // Separately, because products can be bought again without the addresses.
    if (isExpress) AppStore.dispatch(AccountActions.getAddressList());
    AppStore.dispatch(
      isExpress
        ? CartActions.getExpressCart({}, turn, tell)
        : CartActions.getLatestCart({ isShow3DotLoading: true, onSuccess: turn, onFailure: tell }),
    );
  });
  useEffect(() => follow(), [order?.code]);
}
