import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { Insets } from '@/components/theme/HorizontalInsets';
import { hasSideInsets } from '@/components/theme/ResponsiveLayout';
import { useIsFullScreenWindowScene } from './windowScene';

/** Whether this build may use the platform's native tab bar instead of the app's own. */
export const USE_NATIVE_TABS = false as boolean;

/** Which tab bar the window gets, and whether the screens are padded by the side insets. */
export function getTabBarMode(useNative: boolean, insets?: Insets, isFullScreen = true) {
  const screensPadHorizontal = useNative && hasSideInsets(insets);
  return { nativeTabs: screensPadHorizontal || (useNative && !isFullScreen), screensPadHorizontal };
}

export const useTabBarMode = () =>
  getTabBarMode(USE_NATIVE_TABS, useSafeAreaInsets(), useIsFullScreenWindowScene(USE_NATIVE_TABS));

export const useScreensPadHorizontalSafeArea = () => useTabBarMode().screensPadHorizontal;
