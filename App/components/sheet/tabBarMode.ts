import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { Insets } from '@/components/theme/HorizontalInsets';
import { hasSideInsets } from '@/components/theme/ResponsiveLayout';
import { useIsFullScreenWindowScene } from './windowScene';

/** Whether this build may use the platform's own tab bar in place of ours. */
export const USE_NATIVE_TABS = false as boolean;

/** Which tab bar the window gets, and whether screens keep clear of its side insets themselves. */
export function getTabBarMode(useNative: boolean, insets?: Insets, isFullScreen = true) {
  const screensPadHorizontal = useNative && hasSideInsets(insets);
  return { nativeTabs: screensPadHorizontal || (useNative && !isFullScreen), screensPadHorizontal };
}

export const useTabBarMode = () =>
  getTabBarMode(USE_NATIVE_TABS, useSafeAreaInsets(), useIsFullScreenWindowScene(USE_NATIVE_TABS));

export const useScreensPadHorizontalSafeArea = () => useTabBarMode().screensPadHorizontal;
