import { createNativeBottomTabNavigator } from '@react-navigation/bottom-tabs/unstable';
import { useSelector } from 'react-redux';
import { formatCartBadge } from '@/components/stepper/cartBadge';
import { FeatureFlags } from '@/config/FeatureFlags';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { RootState } from '@/store/reducers';
import type { ExpressTabParams } from '../params';
import { nativeTabBarOptions } from '../tabs/nativeTabBarOptions';
import { safeAreaScreenLayout } from '../tabs/tabLayouts';
import { expressTabs, type ExpressTabsProps } from './expressTabScreens';

const Tab = createNativeBottomTabNavigator<ExpressTabParams>();

/** The native tab bar can't show the images of the app's own one. */
const optionsOf = (name: keyof ExpressTabParams, source: number) => ({
  title: I18n.t(expressTabs[name].label),
  tabBarIcon: { type: 'image', source } as const,
});

/** The express shop's tabs with the native tab bar. */
export function NativeExpressTabs({ route: { params } }: ExpressTabsProps) {
  const count = useSelector(({ cart }: RootState) => formatCartBadge(cart.currentCart.totalUnitCount));
  return (
    <Tab.Navigator
      initialRouteName="ExpressHomeScreen"
      screenLayout={safeAreaScreenLayout}
      screenOptions={nativeTabBarOptions}
    >
      <Tab.Screen
        name="ExpressHomeScreen"
        component={expressTabs.ExpressHomeScreen.component}
        initialParams={{ mode: 'express', expressDefaultAddress: params?.expressDefaultAddress }}
        options={optionsOf('ExpressHomeScreen', Images.nativeTabHome)}
      />
      <Tab.Screen
        name="Category"
        component={expressTabs.Category.component}
        initialParams={{ mode: 'express' }}
        options={optionsOf('Category', Images.nativeTabCategory)}
      />
      <Tab.Screen
        name="OrderHistoryIndex"
        component={expressTabs.OrderHistoryIndex.component}
        options={optionsOf('OrderHistoryIndex', Images.nativeTabList)}
      />
      <Tab.Screen
        name="Cart"
        component={expressTabs.Cart.component}
        options={{
          ...optionsOf('Cart', Images.nativeTabCart),
          tabBarBadge: FeatureFlags.enableExpressCartItemCountIcon() ? count : undefined,
          // Only applies while the cart tab is focused.
          tabBarStyle: { display: 'none' },
        }}
      />
    </Tab.Navigator>
  );
}
