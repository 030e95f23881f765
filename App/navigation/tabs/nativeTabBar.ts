import { TAB_COLORS } from './tabColors';

/** How both shops use the platform's own bar. */
export const nativeTabBar = {
  headerShown: false,
  lazy: true,
  tabBarActiveTintColor: TAB_COLORS.active,
  tabBarInactiveTintColor: TAB_COLORS.inactive,
  tabBarControllerMode: 'tabBar',
  overrideScrollViewContentInsetAdjustmentBehavior: false,
} as const;
