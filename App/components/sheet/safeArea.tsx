import { useMemo, type PropsWithChildren } from 'react';
import { Platform, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { palette } from '@/components/theme';
import { horizontalSafeAreaMargins, horizontalSafeAreaStyle } from '@/components/theme/HorizontalInsets';
import { useScreensPadHorizontalSafeArea } from './tabBarMode';

/**
 * From this API level on, Android draws every app behind its system bars, and some devices report no inset for them.
 */
export const ANDROID_FORCED_EDGE_TO_EDGE_API = 35;
export const ANDROID_MIN_BOTTOM_INSET = 16;

export function useBottomSheetSafeAreaInset(min = ANDROID_MIN_BOTTOM_INSET) {
  const { bottom } = useSafeAreaInsets();
  const isEdgeToEdge = Number(Platform.Version) >= ANDROID_FORCED_EDGE_TO_EDGE_API;
  return isEdgeToEdge ? Math.max(bottom, min) : bottom;
}

/** Wraps the screens of the native tab bar. */
export function HorizontalSafeAreaLayout({ children }: PropsWithChildren) {
  const insets = useSafeAreaInsets();
  const pads = useScreensPadHorizontalSafeArea();
  return <View style={[styles.fill, pads && [styles.white, horizontalSafeAreaStyle(insets)]]}>{children}</View>;
}

/** Aligns elements that are rendered above the screens with the screens. */
export function usePortalHorizontalSafeAreaStyle() {
  const { left, right } = useSafeAreaInsets();
  const pads = useScreensPadHorizontalSafeArea();
  return useMemo(() => (pads ? horizontalSafeAreaMargins({ left, right }) : undefined), [pads, left, right]);
}

const styles = StyleSheet.create({ fill: { flex: 1 }, white: { backgroundColor: palette.card } });
