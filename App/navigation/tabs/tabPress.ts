import { StackActions, type NavigationProp, type ParamListBase } from '@react-navigation/native';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { ACCOUNT, CART_PAGE, MY_LIST } from '@/analytics/events/FAEventNames';
import { EventEmitter } from '@/utils/EventEmitter';
import { NavigationService } from '../NavigationService';
import { getNavBarTabNameByRoute } from './tabNames';

/** Presses on the cart within this time (ms) open it only once. */
export const CART_NAV_LOCK_MS = 800;

/** Whether a press selects the tab itself. The cart always opens above the tabs. */
export const isTabSelectionEnabled = (routeName: string, isLogin: boolean) =>
  routeName === 'MyList' || routeName === 'Account' ? isLogin : routeName !== 'Cart';

export function isCartOnTop() {
  const { navigationRef } = NavigationService;
  const state = navigationRef.isReady() ? navigationRef.getRootState() : undefined;
  return state?.routes[state.index]?.name === 'Cart';
}

interface TabPress {
  routeName: string;
  /** The pressed tab is already selected. */
  isFocused: boolean;
  isLogin: boolean;
  navigation: Pick<NavigationProp<ParamListBase>, 'navigate' | 'dispatch'>;
  onHomeDoublePress: () => void;
}

/** What a press on a tab does in addition to selecting it. */
export function createTabPressHandler() {
  let cartLock: ReturnType<typeof setTimeout> | undefined;

  function openCart(navigation: TabPress['navigation']) {
    if (cartLock || isCartOnTop()) return;
    cartLock = setTimeout(() => (cartLock = undefined), CART_NAV_LOCK_MS);
    navigation.dispatch(StackActions.push('Cart', { cameFrom: CART_PAGE }));
    FAEventLogger.sendNavBarTabEventLog(getNavBarTabNameByRoute('Cart'));
  }

  return {
    handle({ routeName, isFocused, isLogin, navigation, onHomeDoublePress }: TabPress) {
      if (routeName === 'Cart') {
        if (!isFocused) openCart(navigation);
        return;
      }
      if (routeName === 'Explore' && isFocused) {
        EventEmitter.emit('HomePageGoToTop');
        onHomeDoublePress();
        return;
      }
      if (routeName === 'MyList' && !isLogin) {
        NavigationService.navigate('Login', { name: 'MyList', cameFrom: MY_LIST });
        return;
      }
      // Guests are redirected to the login.
      if (routeName === 'Account' && !isLogin) navigation.navigate('Account', { cameFrom: ACCOUNT });
      FAEventLogger.sendNavBarTabEventLog(getNavBarTabNameByRoute(routeName));
    },
    dispose: () => clearTimeout(cartLock),
  };
}
