import { createBottomTabNavigator, type BottomTabNavigationOptions } from '@react-navigation/bottom-tabs';
import { StyleSheet, View } from 'react-native';
import { Image } from '@/components/kit/image';
import { ExpressTabBarImages } from '@/images/express/tab-bar';
import type { ExpressTabParams } from '../params';
import { coveredOnBlurLayout } from '../tabs/tabLayouts';
import { ExpressTabBar } from './ExpressTabBar';
import { expressTabs, type ExpressTabsProps } from './expressTabScreens';

const Tab = createBottomTabNavigator<ExpressTabParams>();

const icon =
  (source: (focused: boolean) => number): BottomTabNavigationOptions['tabBarIcon'] =>
  ({ focused }) => <Image source={source(focused)} style={styles.icon} />;

/** The express shop's tabs with the app's own bar. */
export const LegacyExpressTabs = ({ route: { params } }: ExpressTabsProps) => (
  <Tab.Navigator
    initialRouteName="ExpressHomeScreen"
    screenOptions={{ headerShown: false }}
    screenLayout={coveredOnBlurLayout}
    tabBar={(bar) => <ExpressTabBar {...bar} />}
  >
    <Tab.Screen
      name="ExpressHomeScreen"
      component={expressTabs.ExpressHomeScreen.component}
      initialParams={{ mode: 'express', expressDefaultAddress: params?.expressDefaultAddress }}
      options={{ tabBarLabel: expressTabs.ExpressHomeScreen.label, tabBarIcon: icon(ExpressTabBarImages.home) }}
    />
    <Tab.Screen
      name="Category"
      component={expressTabs.Category.component}
      initialParams={{ mode: 'express' }}
      options={{ tabBarLabel: expressTabs.Category.label, tabBarIcon: icon(ExpressTabBarImages.category) }}
    />
    <Tab.Screen
      name="OrderHistoryIndex"
      component={expressTabs.OrderHistoryIndex.component}
      options={{
        tabBarLabel: expressTabs.OrderHistoryIndex.label,
        tabBarIcon: icon(ExpressTabBarImages.orderHistory),
      }}
    />
    <Tab.Screen
      name="Cart"
      component={expressTabs.Cart.component}
      // Leaves room for the raised cart button.
      options={{ tabBarLabel: expressTabs.Cart.label, tabBarIcon: () => <View style={styles.icon} /> }}
    />
  </Tab.Navigator>
);

const styles = StyleSheet.create({ icon: { width: 28, height: 28 } });
