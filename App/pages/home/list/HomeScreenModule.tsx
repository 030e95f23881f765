import { memo, useCallback, useLayoutEffect, useMemo, useRef, useState } from 'react';
import { ScrollView, StyleSheet, View, type HostInstance } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useSelector } from 'react-redux';
import { PullRefreshHeader } from '@/components/kit/PullToRefresh';
import { AdditionalOrderBanner } from '@/components/orders/AdditionalOrderBanner';
import { hasRenderer } from '@/custom-module/Module';
import { onUserScroll } from '@/platform/userScroll';
import type { CustomModuleConfig } from '@/services/home/records';
import { selectDeliveryModeId } from '@/store/cart/selectors';
import type { RootState } from '@/store/reducers';
import { checkTimeisAfter } from '@/utils/dates/DateUtils';
import { moduleKeyOf } from '@/utils/home/moduleConfig';
import { COMPACT_HEADER_HEIGHT, TALL_HEADER_HEIGHT } from '../headerHeights';
import { HomeRow, type SharedModuleProps } from './HomeRow';
import { usePageScroll } from './usePageScroll';
import { usePullToRefresh } from './usePullToRefresh';

/** The header is tall up to the first scroll offset, and compact from the second. In between, it stays as it is. */
const TALL_UNTIL = 100;
const COMPACT_FROM = 220;
/** How many rows above and below the visible ones also get new props. */
const NEAR = 2;

export interface HomePageProps extends Pick<
  SharedModuleProps,
  'buConfig' | 'goodsNeedUpdateKey' | 'titleEn' | 'categoryCode' | 'pageLabelOrId'
> {
  /** The key under which the store keeps the commerce platform's content for the page. */
  cacheKey: string;
  data: readonly CustomModuleConfig[];
  /** The index of the page's own tab. */
  moduleIndex: number;
  /** The index of the current tab. */
  currentPageIndex: number;
  isHomeRouteFocused: boolean;
  isLoading: boolean;
  /** Called with whether the header should be tall. */
  scrollingCallBack: (isTall: boolean) => void;
  scrollingStateCallBack: (isScrolling: boolean) => void;
  refreshCallBack: () => void;
}

/** Shown above the modules while products can still be added to the member's last order. */
function AdditionalOrder() {
  const endDate = useSelector(
    ({ customModuleStore }: RootState) =>
      customModuleStore.latestOrderEligibleForAdditionalOrder?.data?.additionalOrderCutoffTime,
  );
  return endDate && !checkTimeisAfter(endDate) ? <AdditionalOrderBanner type="homepage" /> : null;
}

/** The page of a tab: a column of modules, each rendered when it is near the viewport. */
export const HomeScreenModule = memo((props: HomePageProps) => {
  const { data, moduleIndex, currentPageIndex, isHomeRouteFocused, isLoading } = props;
  const { buConfig, goodsNeedUpdateKey, titleEn, categoryCode, pageLabelOrId, cacheKey } = props;
  const { scrollingCallBack, scrollingStateCallBack, refreshCallBack } = props;
  const cmsResponse = useSelector(
    ({ search }: RootState) => search.cmsResponseByPage[cacheKey]?.data ?? search.cmsResponse,
  );
  const audience = useSelector((state: RootState) => {
    const deliveryModeId = selectDeliveryModeId(state);
    return deliveryModeId
      ? `${deliveryModeId} ${String(state.base.isLogin)} ${goodsNeedUpdateKey} ${cacheKey}`
      : undefined;
  });
  const tabBarHeight = useSelector(({ base }: RootState) => base.tabBarLayout?.height ?? 80);
  const { top } = useSafeAreaInsets();
  const isShown = moduleIndex === currentPageIndex;
  const modules = useMemo(
    () => data.filter(({ id }) => hasRenderer(id)).map((item, index) => ({ item, key: moduleKeyOf(item, index) })),
    [data],
  );

  const page = useMemo<SharedModuleProps>(
    () => ({
      buConfig,
      goodsNeedUpdateKey,
      pageIndex: currentPageIndex,
      titleEn,
      categoryNameEn: titleEn,
      categoryCode,
      pageLabelOrId,
      cmsResponse,
      isFromHomePage: true,
      isHomeRouteFocused,
      isFocus: isHomeRouteFocused && isShown,
    }),
    [
      buConfig,
      goodsNeedUpdateKey,
      currentPageIndex,
      titleEn,
      categoryCode,
      pageLabelOrId,
      cmsResponse,
      isHomeRouteFocused,
      isShown,
    ],
  );

  const { pull, touches, isPulled } = usePullToRefresh({
    isLoading,
    onRefresh: refreshCallBack,
    homeHeaderHeight: top + TALL_HEADER_HEIGHT,
  });
  const onOffset = useCallback(
    (offset: number) => {
      pull.scroll(offset);
      if (isLoading || !isShown) return;
      if (offset <= TALL_UNTIL) scrollingCallBack(true);
      else if (offset >= COMPACT_FROM) scrollingCallBack(false);
    },
    [pull, isLoading, isShown, scrollingCallBack],
  );
  const { listRef, list, restore, renderedRows, inView, viewable, onItemLayout, subscribeToScroll } = usePageScroll({
    pageKey: pageLabelOrId ?? String(moduleIndex),
    isShown,
    count: modules.length,
    endlessIndex: modules.findIndex(({ item }) => item.id === 'verticalProductModule'),
    audience,
    topInset: top + COMPACT_HEADER_HEIGHT,
    onOffset,
    onScrolling: scrollingStateCallBack,
  });

  const frame = useRef<HostInstance>(null);
  useLayoutEffect(
    () => (frame.current ? onUserScroll(frame.current, restore.onScrollBeginDrag) : undefined),
    [restore],
  );

  // Shared by the product list at the end and its tabs, which are separate modules.
  const [activeIndex, setActiveIndex] = useState(0);

  if (data.length === 0) return null;
  return (
    <View ref={frame} style={styles.fill}>
      <View {...touches} style={styles.fill}>
        <ScrollView {...list} ref={listRef} bounces={false} showsVerticalScrollIndicator={false}>
          <View onLayout={({ nativeEvent }) => restore.onHeaderLayout(nativeEvent.layout)}>
            <View style={{ height: top + TALL_HEADER_HEIGHT }} />
            {(isPulled || isLoading) && <PullRefreshHeader />}
            {isShown && <AdditionalOrder />}
          </View>
          {modules.map(({ item, key }, index) => (
            // Must not be remounted with its module, because phones use the first visible row as the scroll anchor.
            <View key={index}>
              {renderedRows.has(index) ? (
                <HomeRow
                  key={key}
                  item={item}
                  index={index}
                  page={page}
                  isOnScreen={isShown && index >= inView.first && index <= inView.last}
                  isNear={!isShown || (index >= inView.first - NEAR && index <= inView.last + NEAR)}
                  isViewable={index === viewable}
                  activeIndex={/^verticalProduct(Module|Header)$/.test(item.id) ? activeIndex : undefined}
                  onTabPress={item.id === 'verticalProductHeader' ? setActiveIndex : undefined}
                  onItemLayout={onItemLayout}
                  subscribeToScroll={subscribeToScroll}
                />
              ) : (
                <View style={{ height: restore.heightOf(index), pointerEvents: 'none' }} />
              )}
            </View>
          ))}
          {/* The app's tab bar covers the end of the page. */}
          <View style={{ height: tabBarHeight + 16 }} />
        </ScrollView>
      </View>
    </View>
  );
});

const styles = StyleSheet.create({ fill: { flex: 1 } });
