/*
 * Sets up the five tabs with a JavaScript navigator and hands the drawing of the bar to
 * CustomTabBar, which gets the navigator's state along with the bottom inset. Explore and Cart use
 * the common layout: they stay mounted and are covered while another tab is selected. The other
 * three bring a layout of their own, which replaces the common one and unmounts them when they
 * lose the selection. The order of the screens matters, because CustomTabBar knows some tabs by
 * position.
 */
import { createBottomTabNavigator, type BottomTabNavigationOptions } from '@react-navigation/bottom-tabs';
import type { NavigationAction } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';
import { Badge } from '@/components/cart/Badge';
import { CartIcon } from '@/components/cart/CartIcon';
import { NavIcon } from '@/components/cart/NavIcon';
import { Image } from '@/components/kit/image/Image';
import { mainTabs } from '@/components/shell/mainTabs';
import { Images } from '@/images';
import { MyTabRouter } from '../AppRouterIntercepts';
import type { TabParams } from '../params';
import { CustomTabBar } from './CustomTabBar';
import { TabBarIcon, tabAnimations } from './TabBarIcon';
import { coveredOnBlurLayout, unmountOnBlurLayout } from './tabLayouts';
import { tabScreens } from './tabScreens';
import { useAccountNotiDot } from './useAccountNotiDot';

const BottomTabNavigator = createBottomTabNavigator<TabParams>();

const FIRST = 'Explore';
/**
 * Builds its router without using the navigator's own one, so the first tab has to be given here
 * as well; the shared constant keeps both in step. Defined outside the component, it stays the
 * same function in every render.
 */
const tabRouter = <A extends NavigationAction>() => MyTabRouter<TabParams, A>({ initialRouteName: FIRST });

type Icon = BottomTabNavigationOptions['tabBarIcon'];

/**
 * The badge is a sibling of NavIcon, not a child, so whatever NavIcon does to its content leaves
 * the badge alone.
 */
const cartIcon: Icon = ({ focused }) => (
  <View>
    <NavIcon focused={focused}>
      <CartIcon />
    </NavIcon>
    <Badge focused={focused} />
  </View>
);
/**
 * The navigator calls an icon with its own arguments only, so the news flag is bound beforehand.
 * The dot comes after the icon in order to lie on top of it.
 */
const accountIcon =
  (hasNews: boolean): Icon =>
  ({ focused }) => (
    <View>
      <TabBarIcon isFocused={focused} source={tabAnimations.Account} />
      {hasNews && <Image source={Images.headerNotiRedPoint} style={styles.dot} />}
    </View>
  );

/** The tabs with the app's own bar. */
export function LegacyTabStack() {
  // Read here rather than inside the icon, so a change renders the navigator again and gives the
  // account tab a new icon function.
  const hasNews = useAccountNotiDot();
  return (
    <BottomTabNavigator.Navigator
      initialRouteName={FIRST}
      UNSTABLE_router={tabRouter}
      screenOptions={{ headerShown: false }}
      screenLayout={coveredOnBlurLayout}
      tabBar={({ insets, ...bar }) => <CustomTabBar {...bar} safeAreaBottom={insets.bottom} />}
    >
      <BottomTabNavigator.Screen
        name="Explore"
        component={tabScreens.Explore.component}
        options={{
          tabBarLabel: mainTabs.Explore.label,
          tabBarIcon: ({ focused }) => <TabBarIcon isFocused={focused} source={tabAnimations.Explore} />,
        }}
      />
      <BottomTabNavigator.Screen
        name="Category"
        component={tabScreens.Category.component}
        layout={unmountOnBlurLayout}
        options={{
          tabBarLabel: mainTabs.Category.label,
          tabBarIcon: ({ focused }) => <TabBarIcon isFocused={focused} source={tabAnimations.Category} />,
        }}
      />
      <BottomTabNavigator.Screen
        name="MyList"
        component={tabScreens.MyList.component}
        layout={unmountOnBlurLayout}
        options={{
          tabBarLabel: mainTabs.MyList.label,
          // The flag selects the box that sets the heart a little higher than the other icons.
          tabBarIcon: ({ focused }) => <TabBarIcon isFocused={focused} source={tabAnimations.MyList} isMyListIcon />,
        }}
      />
      <BottomTabNavigator.Screen
        name="Cart"
        component={tabScreens.Cart.component}
        options={{ tabBarLabel: mainTabs.Cart.label, tabBarIcon: cartIcon }}
      />
      <BottomTabNavigator.Screen
        name="Account"
        component={tabScreens.Account.component}
        layout={unmountOnBlurLayout}
        options={{ tabBarLabel: mainTabs.Account.label, tabBarIcon: accountIcon(hasNews) }}
      />
    </BottomTabNavigator.Navigator>
  );
}

// Not in percent, which phones would take from the width of the whole tab.
const styles = StyleSheet.create({ dot: { position: 'absolute', top: 3, left: 19, width: 8, height: 8 } });
