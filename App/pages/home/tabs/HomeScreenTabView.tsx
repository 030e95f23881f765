/*
 * Holds the state of the home page's tabs and connects the header with the pages below it. A
 * press, a link or an event changes `activeIndex`, to which the header and the content request
 * respond at once. `shownIndex` follows a frame later and makes the new page visible, and
 * `settledIndex` follows when the app is idle. Opened pages stay mounted and are merely hidden.
 * While a page scrolls, it reports back whether the header should be tall and whether it is
 * moving, which the reminder needs.
 */
import { startTransition, useEffect, useEffectEvent, useMemo, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useSelector } from 'react-redux';
import { UxcamEvents } from '@/analytics/uxcam/UxcamEvents';
import { useTabBarMode } from '@/components/sheet/tabBarMode';
import { featureColors } from '@/components/theme';
import { handleModuleLink } from '@/navigation/links/DeepLinkRouter';
import type { BuConfig } from '@/services/base/records';
import type { ModuleLanguage } from '@/services/home/records';
import AppStore from '@/store/AppStore';
import CustomModuleActions from '@/store/home/slice';
import type { RootState } from '@/store/reducers';
import { EventEmitter } from '@/utils/EventEmitter';
import { saveHomeTabIndex } from '@/utils/home/HomeScrollMemory';
import { runWhenIdle } from '@/utils/home/runWhenIdle';
import type { HomeTab, HomeTabRoute } from '@/utils/home/tabs';
import { TALL_HEADER_HEIGHT } from '../headerHeights';
import { ModulesPlaceholder } from '../HomePlaceholder';
import { HomeScreenModule } from '../list/HomeScreenModule';
import { PromotionDayReminder } from '../reminder/PromotionDayReminder';
import { HomeScreenTabBar } from './HomeScreenTabBar';
import { createTabRoutesMemo } from './homeTabs';
import { cacheKeyOf, useTabPage } from './useTabPage';

interface Props {
  data: readonly HomeTab[];
  /** The page label of the tab that a link opens. */
  code?: string;
  buConfig?: BuConfig;
  lang: ModuleLanguage;
  goodsNeedUpdateKey?: string;
  /** Incremented to reload the page. */
  cmsRefreshKey: number;
  /**
   * Read when the view mounts. Null opens the first tab, and later changes have no effect.
   */
  restoredTabIndex: number | null;
  isHomeRouteFocused: boolean;
  loading: boolean;
  triggerScrollAnim: boolean;
  refreshCallBack: () => void;
}

/** Shown right above the tab bar, whether that is the app's own or the platform's. */
function Reminder({ isScrolling }: { isScrolling: boolean }) {
  const { width, height } = useWindowDimensions();
  const { bottom } = useSafeAreaInsets();
  const { nativeTabs, screensPadHorizontal } = useTabBarMode();
  // The 80 applies while the store holds no measured layout. It matters for the app's own tab bar
  // alone, as native tabs use the bottom inset or 0 instead.
  const tabBarHeight = useSelector(({ base }: RootState) => base.tabBarLayout?.height ?? 80);
  const cmsResponse = useSelector(({ search }: RootState) => search.promotionDayReminderCms);
  const userGroups = useSelector(({ base }: RootState) => base.profileInfo?.userGroups);
  // Memoized because `map` and `filter` build a new array each time, which would look like a
  // changed prop to the reminder at each render.
  const userGroupUids = useMemo(() => userGroups?.map(({ uid }) => uid).filter(Boolean), [userGroups]);
  const aboveNativeTabs = screensPadHorizontal ? 0 : bottom;
  return (
    <PromotionDayReminder
      bottomOffset={nativeTabs ? aboveNativeTabs : tabBarHeight}
      tabBarOverlap={nativeTabs ? 0 : undefined}
      avoidBottomLeftCorner={screensPadHorizontal && width > height}
      cmsResponse={cmsResponse}
      isScrolling={isScrolling}
      userGroupUids={userGroupUids}
    />
  );
}

/** The home page's tabs, each with a page that is mounted when it first opens. */
export function HomeScreenTabView(props: Props) {
  const { data, code, buConfig, lang, goodsNeedUpdateKey, cmsRefreshKey, restoredTabIndex } = props;
  const { isHomeRouteFocused, loading, triggerScrollAnim, refreshCallBack } = props;

  // React calls the function once as an initializer, so this view keeps one memo, with its own
  // cache, for as long as it is mounted.
  const [routesOf] = useState(createTabRoutesMemo);
  const routes = useMemo(() => routesOf(data, lang), [routesOf, data, lang]);
  // False for a quick link and also for an index outside the list, including the -1 of a failed
  // search.
  const isTab = (index: number) => routes[index]?.isQuickLink === false;
  const { top } = useSafeAreaInsets();

  // With four routes, a restored index of 5 finds no route and falls back to 0 during the same
  // render pass. Index 0 is exempt from that check: with an empty list it is no tab either, and
  // resetting it again and again would never end.
  const [activeIndex, setActiveIndex] = useState(restoredTabIndex ?? 0);
  // The shop may have fewer tabs than before.
  if (activeIndex > 0 && !isTab(activeIndex)) setActiveIndex(0);
  const [showTabBarImage, setShowTabBarImage] = useState(true);
  const [isScrolling, setIsScrolling] = useState(false);
  useEffect(() => {
    saveHomeTabIndex(activeIndex);
    AppStore.dispatch(CustomModuleActions.setHomePageNumber(activeIndex));
  }, [activeIndex]);

  // The tab bar responds first. The new page follows in the next frame, before pending renders of the old one.
  const [shownIndex, setShownIndex] = useState(activeIndex);
  // If another tab is chosen before the frame comes, the cleanup cancels it, and the tab in
  // between is never shown or mounted.
  useEffect(() => {
    const frame = requestAnimationFrame(() => setShownIndex(activeIndex));
    return () => cancelAnimationFrame(frame);
  }, [activeIndex]);
  // Unmounting the old page's modules is slow, so it waits until the new page has rendered.
  const [settledIndex, setSettledIndex] = useState(shownIndex);
  // After a change from tab 0 to tab 2, page 2 receives 2 as the current index at once. Page 0
  // still receives 0, its own index, and so counts as current until this update passes it 2 as
  // well.
  useEffect(() => runWhenIdle(() => startTransition(() => setSettledIndex(shownIndex))), [shownIndex]);
  // Grows by each tab that is shown and never shrinks. The set is copied for a new entry, because
  // React would not notice a change inside the old one.
  const [openedTabs, setOpenedTabs] = useState<ReadonlySet<number>>(new Set([shownIndex]));
  if (!openedTabs.has(shownIndex)) setOpenedTabs(new Set([...openedTabs, shownIndex]));

  // Gets `activeIndex`, not `shownIndex`, so that the request does not wait for the next frame.
  useTabPage({ route: routes[activeIndex], activeIndex, lang, cmsRefreshKey });

  const select = (index: number) => {
    setActiveIndex(index);
    setShowTabBarImage(true);
  };
  const tabItemOnPress = (route: HomeTabRoute | undefined, index: number) => {
    // Without this check, a press on the current tab would make the header tall while its page is
    // still scrolled down.
    if (index === activeIndex || loading) return;
    if (route && !route.isQuickLink) {
      select(index);
      return;
    }
    // Reached for a quick link or a missing route. Neither becomes the active tab, but the header
    // grows so that the tall tabs are visible.
    setShowTabBarImage(true);
    if (!route) return;
    // The link's own parameters are spread last, so a `routeFrom` among them replaces this one.
    handleModuleLink({ params: { routeFrom: 'Homepage', ...route.params } });
    if (route.params.value?.includes('/lf/rozoravo')) UxcamEvents.visitFennickFlagshipHomeEvent();
  };

  const goToTab = useEffectEvent((page: unknown) => {
    // Without the check for undefined, an event without a page would match the first route that
    // has no label.
    const index = routes.findIndex(({ pageLabelOrId }) => pageLabelOrId !== undefined && pageLabelOrId === page);
    // Asking for the tab that is already active scrolls it to the top. An unknown page gives -1,
    // which is neither the active index nor a tab, so nothing happens.
    if (index === activeIndex) EventEmitter.emit('HomePageGoToTop');
    else if (isTab(index)) select(index);
  });
  // Subscribes once. `goToTab` still sees the latest routes and index, because it is an effect
  // event. The wrapper gives `off` the same function that `on` received.
  useEffect(() => {
    const listener = (page: unknown) => goToTab(page);
    EventEmitter.on('HomePageGoToTabByCode', listener);
    return () => EventEmitter.off('HomePageGoToTabByCode', listener);
  }, []);

  return (
    <View style={styles.fill}>
      {/* Rendered before the pages that it covers, so that it gets the keyboard focus first. */}
      <HomeScreenTabBar
        routes={routes}
        currentIndex={activeIndex}
        showTabBarImage={showTabBarImage}
        lang={lang}
        code={code}
        itemOnPress={tabItemOnPress}
        triggerScrollAnim={triggerScrollAnim}
      />
      {routes.map(
        ({ key, index, configJson, titleEn, categoryCode, pageLabelOrId }) =>
          openedTabs.has(index) &&
          configJson.length > 0 && (
            <View key={key} style={[styles.page, index !== shownIndex && styles.hidden]}>
              <HomeScreenModule
                data={configJson}
                moduleIndex={index}
                currentPageIndex={index === shownIndex ? shownIndex : settledIndex}
                isHomeRouteFocused={isHomeRouteFocused}
                buConfig={buConfig}
                goodsNeedUpdateKey={goodsNeedUpdateKey}
                titleEn={titleEn}
                categoryCode={categoryCode}
                pageLabelOrId={pageLabelOrId}
                cacheKey={cacheKeyOf(lang, pageLabelOrId)}
                isLoading={loading}
                scrollingCallBack={setShowTabBarImage}
                scrollingStateCallBack={setIsScrolling}
                refreshCallBack={refreshCallBack}
              />
            </View>
          ),
      )}
      {routes[shownIndex]?.configJson.length === 0 && (
        <View style={[styles.page, { paddingTop: top + TALL_HEADER_HEIGHT }]}>
          <ModulesPlaceholder hasFailed={!loading} />
        </View>
      )}
      {buConfig?.HOMEPAGE?.DISPLAY_PROMOTION_DAY_REMINDER === true && <Reminder isScrolling={isScrolling} />}
    </View>
  );
}

/**
 * Pages lie on top of each other and fill the view. `display: 'none'` takes one out of the layout
 * but keeps its components and their state.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  page: { ...StyleSheet.absoluteFill, backgroundColor: featureColors.home.page },
  hidden: { display: 'none' },
});
