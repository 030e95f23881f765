import { Platform } from 'react-native';
import { initialWindowMetrics } from 'react-native-safe-area-context';

/** No notch is as deep as this, and every dynamic island is deeper. The window may open on its side. */
const NOTCH = 50;
const hasDynamicIsland =
  Platform.OS === 'ios' && Object.values(initialWindowMetrics?.insets ?? {}).some((inset) => inset > NOTCH);

export const safeArea = { top: 20, bottom: 34 } as const;
export const isIphoneX = false as boolean;
export const NavBarPaddingTop = 0 as number;
export const iPhoneXPaddingBottom = 0 as number;
export const paddingForIphone14 = hasDynamicIsland ? 39 : 0;

export const SafeAreaPaddings = { safeArea, isIphoneX, NavBarPaddingTop, iPhoneXPaddingBottom, paddingForIphone14 };
