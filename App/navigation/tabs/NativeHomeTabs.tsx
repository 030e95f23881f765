/*
 * Sets up the same five tabs on the platform's own tab bar. The bar switches tabs itself, so a
 * press is only reported to the shared press handler, and whether a tab may be selected is decided
 * beforehand through its options. Those options follow the store: login, cart badge, news dot and
 * a closed shop each render the navigator again. The height of the bar is computed and put in the
 * store, since no layout event is used here. Explore and Cart stay mounted when they lose the
 * selection, while the other tabs are unmounted.
 */
import { createNativeBottomTabNavigator, type NativeBottomTabIcon } from '@react-navigation/bottom-tabs/unstable';
import { useEffect, useState } from 'react';
import { Platform } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useSelector } from 'react-redux';
import { mainTabs } from '@/components/shell/mainTabs';
import { useCartBadge } from '@/components/stepper/cartBadge';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import AppStore from '@/store/AppStore';
import BaseActions from '@/store/base/slice';
import CustomModuleActions from '@/store/home/slice';
import NewsActions from '@/store/news/slice';
import type { RootState } from '@/store/reducers';
import { withAppIntercepts } from '../AppRouterIntercepts';
import type { TabParams } from '../params';
import { nativeTabBarOptions } from './nativeTabBarOptions';
import { safeAreaScreenLayout, safeAreaUnmountOnBlurLayout } from './tabLayouts';
import { createTabPressHandler, isTabSelectionEnabled } from './tabPress';
import { tabScreens } from './tabScreens';
import { useAccountNotiDot } from './useAccountNotiDot';
import { useIsShopClosed } from './useIsShopClosed';

/** Without the bottom safe area. */
export const NATIVE_TAB_BAR_HEIGHT = 49;

const { dispatch } = AppStore;
/**
 * Reads the store at the moment of the call, so a press sees the current login state and not that
 * of the last render.
 */
const isLoggedIn = () => Boolean(AppStore.getState().base.isLogin);

const Tab = createNativeBottomTabNavigator<TabParams>();

/**
 * Taken from the navigator's icon type, so the icon helper accepts exactly the names that the
 * sfSymbol variant does.
 */
type Symbol = Extract<NativeBottomTabIcon, { type: 'sfSymbol' }>['name'];
/** Only iOS has SF Symbols. */
const icon =
  (name: Symbol, filled: Symbol, source: number) =>
  ({ focused }: { focused: boolean }): NativeBottomTabIcon =>
    Platform.OS === 'ios' ? { type: 'sfSymbol', name: focused ? filled : name } : { type: 'image', source };

/** The tabs with the native tab bar. */
export function NativeHomeTabs() {
  const { bottom } = useSafeAreaInsets();
  // Subscribed, unlike isLoggedIn above: a login or logout has to render again so that
  // tabBarSelectionEnabled is worked out anew for the list, cart and account tabs.
  const isLogin = useSelector(({ base }: RootState) => Boolean(base.isLogin));
  const isClosed = useIsShopClosed();
  const cartBadge = useCartBadge();
  const hasNews = useAccountNotiDot();
  // One handler for the life of the component, created by the initializer. The effect below
  // returns its dispose function, which React calls on unmount.
  const [press] = useState(createTabPressHandler);

  useEffect(() => press.dispose, [press]);
  // Runs on mount for a shopper who is already logged in and again after each later login; a
  // logout requests nothing.
  useEffect(() => {
    if (isLogin) dispatch(NewsActions.getNewsUnreadCount());
  }, [isLogin]);
  // Keeps the stored height in step with the safe area: an inset of 34 gives 83, no inset gives
  // 49. It runs again when the inset changes, for example after a rotation.
  useEffect(() => {
    dispatch(BaseActions.setTabBarLayout({ height: NATIVE_TAB_BAR_HEIGHT + bottom }));
  }, [bottom]);

  // A default for the tabs. The cart sets a tabBarStyle of its own, which replaces this one, so
  // the bar is hidden there whether the shop is open or closed.
  const barStyle = { display: isClosed ? 'none' : 'flex' } as const;
  return (
    <Tab.Navigator
      initialRouteName="Explore"
      UNSTABLE_router={withAppIntercepts}
      screenLayout={safeAreaScreenLayout}
      screenOptions={{
        ...nativeTabBarOptions,
        tabBarStyle: barStyle,
      }}
      screenListeners={({ navigation, route: { name } }) => ({
        // Doesn't navigate and doesn't prevent the default, so the navigator still changes the
        // tab. Focus is asked for when the press arrives, because the handler has to tell a press
        // on the open tab from one that opens it.
        tabPress: () =>
          press.handle({
            routeName: name,
            isFocused: navigation.isFocused(),
            isLogin: isLoggedIn(),
            navigation,
            onHomeDoublePress: () => dispatch(CustomModuleActions.setHomeScrollToTopFromDoublePressTab(true)),
          }),
      })}
    >
      <Tab.Screen
        name="Explore"
        component={tabScreens.Explore.component}
        options={{
          title: I18n.t(mainTabs.Explore.label),
          tabBarIcon: { type: 'image', source: Images.nativeTabHome, tinted: false },
        }}
      />
      <Tab.Screen
        name="Category"
        component={tabScreens.Category.component}
        layout={safeAreaUnmountOnBlurLayout}
        options={{
          title: I18n.t(mainTabs.Category.label),
          tabBarIcon: icon('square.grid.2x2', 'square.grid.2x2.fill', Images.nativeTabCategory),
        }}
      />
      <Tab.Screen
        name="MyList"
        component={tabScreens.MyList.component}
        layout={safeAreaUnmountOnBlurLayout}
        options={{
          title: I18n.t(mainTabs.MyList.label),
          tabBarIcon: icon('heart', 'heart.fill', Images.nativeTabList),
          tabBarSelectionEnabled: isTabSelectionEnabled('MyList', isLogin),
        }}
      />
      <Tab.Screen
        name="Cart"
        component={tabScreens.Cart.component}
        options={{
          title: I18n.t(mainTabs.Cart.label),
          tabBarIcon: icon('cart', 'cart.fill', Images.nativeTabCart),
          tabBarBadge: cartBadge,
          tabBarSelectionEnabled: isTabSelectionEnabled('Cart', isLogin),
          // Only applies while the cart tab is focused.
          tabBarStyle: { display: 'none' },
        }}
      />
      <Tab.Screen
        name="Account"
        component={tabScreens.Account.component}
        layout={safeAreaUnmountOnBlurLayout}
        options={{
          title: I18n.t(mainTabs.Account.label),
          tabBarIcon: icon('person', 'person.fill', Images.nativeTabAccount),
          // The tab bar shows a space as a dot.
          tabBarBadge: hasNews ? ' ' : undefined,
          tabBarSelectionEnabled: isTabSelectionEnabled('Account', isLogin),
        }}
      />
    </Tab.Navigator>
  );
}
