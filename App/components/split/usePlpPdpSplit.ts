import { StackActions, useFocusEffect, useNavigation, useRoute } from '@react-navigation/native';
import type { NativeStackNavigationProp } from '@react-navigation/native-stack';
import { useCallback, useEffect, useLayoutEffect, useMemo, useRef, useState, useSyncExternalStore } from 'react';
import { useWindowDimensions, type LayoutChangeEvent } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useDuoLayoutEnabled } from '@/components/theme/DuoLayoutHooks';
import {
  getPlpContentWidth,
  getPlpNumColumns,
  PLP_NUM_COLUMNS,
  PLP_RESPONSIVE_BREAKPOINTS,
  PLP_SPLIT_OPEN_MARGIN,
  resolvePlpSplit,
  resolvePlpSplitWide,
} from '@/components/theme/ResponsiveLayout';
import { layoutOf } from '@/components/theme/windowLayout';
import { FeatureFlags } from '@/config/FeatureFlags';
import type { ProductDetailParams, RouteParams } from '@/navigation/params';
import { onBackKey } from '@/platform/backKey';
import { registerSplitHost } from './hosts';
import { markPageMoving } from './moving';
import { createSelectedItemStore } from './pane';
import { onWindowNarrowed, onWindowWidened } from './windowChanges';

/** How long (ms) the window size may fluctuate while a device is unfolded. */
const UNFOLDING = 500;
/** Smaller sizes are ignored, because they are measured before the screen is laid out. */
const LEAST_SIZE = 100;
const UNMEASURED = { width: 0, height: 0, window: '' };

/** The size available to the screen. A measurement is ignored once the window size has changed. */
function useContentSize(duoLayout: boolean) {
  const { width, height } = useWindowDimensions();
  const insets = useSafeAreaInsets();
  const [measuredSize, setMeasuredSize] = useState(UNMEASURED);
  const windowKey = `${width}x${height}`;
  const isCurrent = duoLayout && measuredSize.window === windowKey;
  // Firefox can measure the new layout before it reports the new window size. That must not count when the window has
  // its old size again.
  if (measuredSize.window && measuredSize.window !== windowKey) setMeasuredSize(UNMEASURED);
  const onContentLayout = useCallback(
    ({ nativeEvent: { layout } }: LayoutChangeEvent) => {
      const next = { width: Math.round(layout.width), height: Math.round(layout.height + Math.max(0, layout.y)) };
      if (next.width < LEAST_SIZE || next.height < LEAST_SIZE) return;
      setMeasuredSize((previous) =>
        previous.window === windowKey && previous.width === next.width && previous.height === next.height
          ? previous
          : { ...next, window: windowKey },
      );
    },
    [windowKey],
  );
  return {
    onContentLayout: duoLayout ? onContentLayout : undefined,
    contentWidth: getPlpContentWidth(isCurrent ? measuredSize.width : 0, width, insets),
    hostHeight: isCurrent ? Math.min(measuredSize.height, height) : height,
    hostX: insets.left,
    width,
    height,
  };
}

function useIsWide(contentWidth: number, largeMin: number) {
  const [wasWide, setWide] = useState(false);
  const isWide = resolvePlpSplitWide(wasWide, contentWidth, PLP_SPLIT_OPEN_MARGIN, largeMin);
  if (isWide !== wasWide) setWide(isWide);
  return isWide;
}

export type PlpPdpSplitState = ReturnType<typeof usePlpPdpSplit>;

/** Decides whether a list screen has room for a product beside it, and keeps the selected product. */
export function usePlpPdpSplit({ enabled = true }: { enabled?: boolean } = {}) {
  const navigation = useNavigation<NativeStackNavigationProp<RouteParams>>();
  const { key: routeKey } = useRoute();
  const duoLayout = useDuoLayoutEnabled();
  const { onContentLayout, contentWidth, hostHeight, hostX, width, height } = useContentSize(duoLayout);
  const largeMin = FeatureFlags.getFoldableLargeWindowMinDimension();
  const { active, leftWidth, rightWidth } = resolvePlpSplit({
    enabled,
    duoLayout,
    splitEnabled: FeatureFlags.isEnablePlpPdpSplitView(),
    wide: useIsWide(contentWidth, largeMin),
    largeMin,
    hostWidth: contentWidth,
    hostHeight,
    hostX,
    windowWidth: width,
    windowHeight: height,
  });

  const [selection] = useState(() => createSelectedItemStore<ProductDetailParams>());
  const selectedPdp = useSyncExternalStore(selection.subscribe, selection.get);
  const [pdpRefreshKey, setRefreshKey] = useState(0);
  useEffect(() => {
    if (!enabled) selection.set(undefined);
  }, [enabled, selection]);
  const isSplit = active && Boolean(selectedPdp?.itemCode);

  const latest = useRef({ active, isSplit });
  useEffect(() => {
    latest.current = { active, isSplit };
  });
  useEffect(
    () => registerSplitHost({ routeKey, canSplit: () => latest.current.active, select: selection.set }),
    [routeKey, selection],
  );

  useFocusEffect(
    useCallback(() => {
      if (!isSplit) return undefined;
      return onBackKey(() => {
        selection.set(undefined);
        return true;
      });
    }, [isSplit, selection]),
  );

  const [dismissers] = useState(() => new Set<() => void>());
  const registerOverlayDismisser = useCallback(
    (dismiss: () => void) => {
      dismissers.add(dismiss);
      return () => void dismissers.delete(dismiss);
    },
    [dismissers],
  );

  // A layout effect, because it has to run before the page beside the list discards its state.
  useLayoutEffect(() => {
    const page = selection.get();
    if (!active && page) markPageMoving(page);
  }, [active, selection]);
  // Moves an open product into the pane or out of it when the window gains or loses the room for two.
  const wasActive = useRef(active);
  const unfolding = useRef<ReturnType<typeof setTimeout>>(undefined);
  const isStillLarge = width >= largeMin && largeMin > 0 && width > height;
  useEffect(() => {
    if (wasActive.current === active) return;
    wasActive.current = active;
    if (active) {
      const { routes, key: target } = navigation.getState();
      const movedRoutes = onWindowWidened(routes, routeKey, 'ProductDetail');
      if (!movedRoutes) return;
      markPageMoving(movedRoutes.selectParams);
      selection.set(movedRoutes.selectParams);
      navigation.dispatch({ ...StackActions.pop(1), source: movedRoutes.popRouteKey, target });
      clearTimeout(unfolding.current);
      unfolding.current = setTimeout(() => (unfolding.current = undefined), UNFOLDING);
      return;
    }
    if (unfolding.current || isStillLarge || !enabled) return;
    const page = onWindowNarrowed(selection.get(), navigation.isFocused());
    selection.set(undefined);
    if (!page) return;
    for (const dismiss of dismissers) dismiss();
    navigation.push('ProductDetail', page);
  }, [active, enabled, isStillLarge, routeKey, navigation, selection, dismissers]);
  useEffect(() => () => clearTimeout(unfolding.current), []);

  // Reloads the product after a visit to another screen, because changes made there can affect it.
  useEffect(() => {
    let wasSplit = false;
    const stops = [
      navigation.addListener('blur', () => {
        wasSplit = latest.current.isSplit;
      }),
      navigation.addListener('focus', () => {
        clearTimeout(unfolding.current);
        unfolding.current = undefined;
        if (wasSplit) setRefreshKey((key) => key + 1);
        wasSplit = false;
      }),
    ];
    return () => stops.forEach((stop) => stop());
  }, [navigation]);

  const plpLayout = layoutOf(contentWidth, PLP_RESPONSIVE_BREAKPOINTS);
  const isDualPane = duoLayout && plpLayout === 'dualPane';
  const listWidth = isSplit ? leftWidth : contentWidth;
  return useMemo(
    () => ({
      duoLayout,
      plpLayout,
      isDualPane,
      /** A tap on a card shows the product beside the list. */
      canSplitHere: active,
      selectedPdp,
      selectPdp: selection.set,
      closeEmbeddedPdp: () => selection.set(undefined),
      isSplit,
      onContentLayout,
      contentWidth,
      splitPaneWidths: { plpWidth: leftWidth, pdpWidth: rightWidth },
      listWidth,
      numColumns: isSplit || !isDualPane ? PLP_NUM_COLUMNS : getPlpNumColumns(listWidth),
      /** When this number changes, the embedded page has to be loaded again. */
      pdpRefreshKey,
      registerOverlayDismisser,
    }),
    [
      duoLayout,
      plpLayout,
      isDualPane,
      active,
      selectedPdp,
      selection,
      isSplit,
      onContentLayout,
      contentWidth,
      leftWidth,
      rightWidth,
      listWidth,
      pdpRefreshKey,
      registerOverlayDismisser,
    ],
  );
}
