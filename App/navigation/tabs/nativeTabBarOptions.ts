import { TAB_COLORS } from './tabColors';

/** Options of the native tab bar in both shops. */
export const nativeTabBarOptions = {
  headerShown: false,
  lazy: true,
  tabBarActiveTintColor: TAB_COLORS.active,
  tabBarInactiveTintColor: TAB_COLORS.inactive,
  tabBarControllerMode: 'tabBar',
  overrideScrollViewContentInsetAdjustmentBehavior: false,
} as const;
