import { useIsFocused, useNavigation, useRoute } from '@react-navigation/native';
import { useCallback, useDeferredValue, useEffect, useEffectEvent, useMemo, useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { addHeldItem } from '@/components/cart/heldItem';
import { MaintainPage } from '@/components/shell/MaintainPage';
import { I18n, inLanguage } from '@/i18n';
import AccountActions from '@/store/account/slice';
import AppStore from '@/store/AppStore';
import BaseActions from '@/store/base/slice';
import { useIsOffline } from '@/store/base/useIsOffline';
import CustomModuleActions from '@/store/home/slice';
import PromotionActions from '@/store/promotions/slice';
import type { RootState } from '@/store/reducers';
import { getNow } from '@/utils/dates/DateUtils';
import { takePendingHomeTabIndex } from '@/utils/home/HomeScrollMemory';
import { TestIds, testID } from '@/utils/testIds';
import { GrayViewFilter } from './GrayViewFilter';
import { HomePlaceholder } from './HomePlaceholder';
import { FullScreenAd } from './overlays/FullScreenAd';
import { useHomeStart } from './start';
import { HomeScreenTabView } from './tabs/HomeScreenTabView';
import { homeTabsOf } from './tabs/homeTabs';
import { useHomeAnalytics } from './useHomeAnalytics';
import { loadEligibleOrder, useLoadEligibleOrder } from './useLoadEligibleOrder';

const { dispatch, getState } = AppStore;

interface HomeParams {
  /** The page label of a tab to show. */
  code?: string;
  /** Set while a product waits to be added after the login. */
  addToCart?: boolean;
}

/** Delay (ms) in which the login can load the member's cart. */
const LOGIN_DELAY = 1500;

/** Adds the products that a guest wanted to add, after they return from the login. */
function useHeldItem() {
  const navigation = useNavigation();
  const { addToCart: isWaiting } = (useRoute().params ?? {}) as HomeParams;
  const add = useEffectEvent(() => {
    addHeldItem();
    navigation.setParams({ addToCart: undefined });
    if (!getState().base.isLogin) dispatch(BaseActions.setThirdtyModalCounter(true));
  });
  useEffect(() => {
    if (!isWaiting) return undefined;
    const timer = setTimeout(() => add(), LOGIN_DELAY);
    return () => clearTimeout(timer);
  }, [isWaiting]);
}

/** The home page's tabs and their pages. */
function Shop({ isFocused, restoredTabIndex }: { isFocused: boolean; restoredTabIndex: number | null }) {
  const { code } = (useRoute().params ?? {}) as HomeParams;
  const homeConfig = useSelector(({ customModuleStore }: RootState) => customModuleStore.homeConfig);
  const promotionButton = useSelector(({ customModuleStore }: RootState) => customModuleStore.promotionButton);
  const loading = useSelector(({ customModuleStore }: RootState) => customModuleStore.homeLoading);
  const buConfig = useSelector(({ base }: RootState) => base.buConfig);
  const goodsNeedUpdateKey = useSelector(({ base }: RootState) => base.goodsNeedUpdateKey);
  const data = useMemo(() => homeTabsOf(homeConfig, promotionButton), [homeConfig, promotionButton]);
  const [triggerScrollAnim] = useState(() => {
    const { base, customModuleStore } = getState();
    return base.isFirstAccessHomePage !== false || customModuleStore.isQuickLinkConfigUpdated;
  });

  // Prices change overnight, while phones keep the app running. Each return to it re-renders this component. Phones often
  // have no connection for the first moments, so the new prices wait for it.
  const isOffline = useIsOffline();
  const today = getNow('YYYYMMDD');
  const [day, setDay] = useState(today);
  if (day !== today && !isOffline) setDay(today);
  // Otherwise, rows that are rendered again would show what the member has bought before with its old prices.
  useEffect(() => void dispatch(PromotionActions.clearHomePagePromotionCache()), [day]);
  // The member's points are shown as today's, also beside their code for the till. At first, the start loads them.
  const [firstDay] = useState(day);
  useEffect(() => {
    if (day !== firstDay) dispatch(AccountActions.getMemberPointBalance(true));
  }, [day, firstDay]);

  const [cmsRefreshKey, setCmsRefreshKey] = useState(0);
  const isPulled = useRef(false);
  const refreshCallBack = useCallback(() => {
    isPulled.current = true;
    setCmsRefreshKey((key) => key + 1);
    dispatch(CustomModuleActions.getCustomConfig('categoryHome', false));
    dispatch(PromotionActions.clearHomePagePromotionCache(getState().customModuleStore.homePageNumber));
    loadEligibleOrder();
  }, []);
  useEffect(() => {
    if (loading || !isPulled.current) return;
    isPulled.current = false;
    // This removes rows out of view, which could not be loaded again without a connection.
    if (!getState().customModuleStore.hasHomeFailed) dispatch(BaseActions.goodsNeedUpdate());
  }, [loading]);

  return (
    <HomeScreenTabView
      data={data}
      // A rebuilt page restores its last tab, instead of following an old link again.
      code={restoredTabIndex === null ? code : undefined}
      buConfig={buConfig}
      lang={inLanguage({ en: 'en', zt: 'zt' })}
      goodsNeedUpdateKey={`${goodsNeedUpdateKey} ${day}`}
      cmsRefreshKey={cmsRefreshKey}
      restoredTabIndex={restoredTabIndex}
      // Deferred, so that a screen that opens above this one does not wait for the modules to re-render.
      isHomeRouteFocused={useDeferredValue(isFocused)}
      loading={loading}
      triggerScrollAnim={triggerScrollAnim}
      refreshCallBack={refreshCallBack}
    />
  );
}

/** The home tab. */
export default function HomeScreen() {
  const isFocused = useIsFocused();
  const [restoredTabIndex] = useState(takePendingHomeTabIndex);
  const isWaiting = useHomeStart(isFocused);
  useHomeAnalytics(isFocused && !isWaiting);
  useHeldItem();
  useLoadEligibleOrder(isFocused && !isWaiting);
  const isMaintenance = useSelector(({ base }: RootState) => base.isMaintenance);
  // On the first visit, the tutorial is shown instead of an advertisement.
  const isIntroduced = useSelector(({ base }: RootState) => !base.deliveryFilter);
  const hasTabs = useSelector(
    ({ base, customModuleStore }: RootState) =>
      customModuleStore.homeConfig.length > 0 && Boolean(base.session?.lang && base.buConfig),
  );

  // Deferred, so that the app's tab bar responds before the page has rendered.
  const isDrawn = useDeferredValue(hasTabs, false);

  // Not an empty page, because the link or notification that opened the app may lead here.
  if (isWaiting) return <HomePlaceholder />;
  if (isMaintenance) return <MaintainPage />;
  return (
    <View {...testID(TestIds.homeViewRenderPage)} style={styles.page}>
      <Text role="heading" style={styles.heard}>
        {I18n.t('homeTab')}
      </Text>
      <GrayViewFilter>
        {isDrawn ? <Shop isFocused={isFocused} restoredTabIndex={restoredTabIndex} /> : <HomePlaceholder />}
      </GrayViewFilter>
      {isFocused && isIntroduced && <FullScreenAd />}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  // Visible only to screen readers.
  heard: { position: 'absolute', width: 1, height: 1, overflow: 'hidden' },
});
