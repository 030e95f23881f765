/*
 * Feeds the window size, the safe area insets and the feature flag into the pure layout functions,
 * so that components get finished values that follow rotation and folding. With the flag off, the
 * results are those for a phone: the full window width, no automatic columns and no peeking cards.
 */
import { useMemo } from 'react';
import { Platform, useWindowDimensions } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { FeatureFlags } from '@/config/FeatureFlags';
import { isTablet } from '@/platform/device';
import { contentWidthBetweenInsets } from './HorizontalInsets';
import { getHeroBannerLayout, isDuoInnerLandscape, paneOrContentListWidth } from './ResponsiveLayout';
import { isDualPaneLayout, maxContentWidth, usePane } from './windowLayout';

/** Whether layouts for wide windows are enabled. */
export const useDuoLayoutEnabled = () => FeatureFlags.enableIphoneDuoLayout();

export const useContentWidth = () => contentWidthBetweenInsets(useWindowDimensions().width, useSafeAreaInsets());

/** Whether the app runs on an unfolded iPhone in landscape. */
export function useDuoLandscape() {
  const { width } = useWindowDimensions();
  const insets = useSafeAreaInsets();
  return isDuoInnerLandscape(useDuoLayoutEnabled(), isDualPaneLayout(width), insets, Platform.OS, isTablet);
}

/**
 * With wide layouts off, this is the whole window, side insets included.
 */
export function useBannerWidth() {
  const { width } = useWindowDimensions();
  const content = useContentWidth();
  return useDuoLayoutEnabled() ? maxContentWidth(content) : width;
}

/** For product grids: whether the number of columns depends on the width, and on which width. */
export function useGoodsListDuoLayout() {
  // In a pane this is the pane's own width, from which no insets are taken.
  const { width, isPane } = usePane();
  const insets = useSafeAreaInsets();
  const autoColumns = useDuoLayoutEnabled();
  return { autoColumns, listWidth: autoColumns ? paneOrContentListWidth(width, isPane, insets) : undefined };
}

/**
 * Whether neighbours peek depends on the width between the insets, not on the window. The memo
 * keeps the same object until a width or `peek` changes.
 */
export function useHeroBannerLayout() {
  const viewport = useBannerWidth();
  const content = useContentWidth();
  const peek = useDuoLayoutEnabled() && isDualPaneLayout(content);
  return useMemo(() => getHeroBannerLayout(viewport, content, peek), [viewport, content, peek]);
}
