import { Platform } from 'react-native';
import { initialWindowMetrics } from 'react-native-safe-area-context';

/**
 * Insets are smaller than this with a notch, and larger with a dynamic island. The app may open in landscape, so every
 * side is checked.
 */
const NOTCH = 50;
const hasDynamicIsland =
  Platform.OS === 'ios' && Object.values(initialWindowMetrics?.insets ?? {}).some((inset) => inset > NOTCH);

export const safeArea = { top: 20, bottom: 34 } as const;
export const isIphoneX = false as boolean;
export const NavBarPaddingTop = 0 as number;
export const iPhoneXPaddingBottom = 0 as number;
export const paddingForIphone14 = hasDynamicIsland ? 39 : 0;

export const SafeAreaPaddings = { safeArea, isIphoneX, NavBarPaddingTop, iPhoneXPaddingBottom, paddingForIphone14 };
