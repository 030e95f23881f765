import { useRoute, type RouteProp } from '@react-navigation/native';
import { useEffect, useMemo, useRef, useState, type ComponentRef } from 'react';
import { Platform, ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { HeaderBackground } from '@/components/header/HeaderBackground';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import { NetErrorButton } from '@/components/kit/NetErrorButton';
import { Touchable } from '@/components/kit/Touchable';
import { useAnswer } from '@/components/kit/useAnswer';
import { palette, textStyles } from '@/components/theme';
import { FeatureFlags } from '@/config/FeatureFlags';
import { mergeBanners, type HeroBanner } from '@/custom-module/home/heroBanners';
import { localizedText } from '@/custom-module/products/links';
import { I18n, inLanguage } from '@/i18n';
import type { RouteParams } from '@/navigation/params';
import type { MaterialBannerItem } from '@/services/home/advertising';
import AppStore from '@/store/AppStore';
import { dispatchAsync } from '@/store/dispatchAsync';
import CustomModuleActions from '@/store/home/slice';
import type { RootState } from '@/store/reducers';
import { readLocalized } from '@/utils/home/tabs';
import { TestIds, testID } from '@/utils/testIds';
import { getHeroBannerData } from './getHeroBannerData';
import { PromotionBannerList } from './PromotionBannerList';

/** The home page's tabs, or only those that the shop has selected for its promotions. */
function useTabs() {
  const homeConfig = useSelector(({ customModuleStore }: RootState) => customModuleStore.homeConfig);
  const categoryCodes = FeatureFlags.getHybrisCategoryCodeList();
  return useMemo(() => {
    const codes = categoryCodes.split(',').flatMap((code) => code.trim() || []);
    return codes.length > 0
      ? homeConfig.filter(({ categoryCode = '' }) => codes.includes(String(categoryCode).trim()))
      : homeConfig;
  }, [homeConfig, categoryCodes]);
}

const loadTabs = () => void AppStore.dispatch(CustomModuleActions.getCustomConfig('categoryHome', true));

/** An advertiser's banners for a category, without those that have no position. */
const fetchAdvertisements = async (category: string) =>
  (
    await dispatchAsync<readonly MaterialBannerItem[]>((resolve) =>
      CustomModuleActions.getMaterialHomeSlider(category, resolve),
    )
  ).filter(({ page_index }) => !(Number(page_index) < 0));

/** All promotions: the large banners of each of the home page's tabs. */
export default function NewPromotionsIndex() {
  const {
    items,
    heroBannerParam,
    isExpress = false,
  } = useRoute<RouteProp<RouteParams, 'NewPromotionIndex'>>().params ?? {};
  const tabs = useTabs();
  const hasFailed = useSelector(
    ({ customModuleStore: { hasHomeFailed, homeLoading } }: RootState) => hasHomeFailed && !homeLoading,
  );
  // One less than on the home page, because the shop's selection leaves out the first tab there. Without a selection,
  // this is the tab before the current one.
  const [active, choose] = useState(() => Math.max(0, AppStore.getState().customModuleStore.homePageNumber - 1));
  const tab = isExpress ? undefined : tabs[active];
  const category = tab?.categoryCode;
  const { answer: advertisements } = useAnswer({
    key: category,
    isPublic: true,
    request: () => fetchAdvertisements(category ?? ''),
  });
  const banners: readonly HeroBanner[] = useMemo(() => {
    if (!tab) return items?.itemIndicator ?? [];
    return mergeBanners(getHeroBannerData(tab.configJson), advertisements ?? []);
  }, [tab, advertisements, items]);

  const list = useRef<ComponentRef<typeof ScrollView>>(null);
  const scrollOffset = useRef(0);
  const scrollOffsets = useRef(new Map<number, number>());
  const openTab = (index: number) => {
    scrollOffsets.current.set(active, scrollOffset.current);
    choose(index);
  };
  useEffect(() => {
    const y = scrollOffsets.current.get(active) ?? 0;
    // Restores the scroll position of each tab. Android scrolls at once, before it has rendered the tab's banners. An
    // animation lasts until they are there.
    list.current?.scrollTo({ y, animated: Platform.OS === 'android' && y > 0 });
  }, [active]);
  useEffect(() => {
    const screen = { screen_class: 'promotion', screen_name: 'promotion', content_group: 'promotion' };
    FAEventLogger.sendScreenViewEvent(screen, false);
  }, []);

  const lang = inLanguage({ en: 'en', zt: 'zt' });
  return (
    <View {...testID(TestIds.promotionViewMain)} style={styles.page}>
      <PrimaryHeader
        theme={isExpress ? 'light' : 'dark'}
        title={I18n.t('promotionTab')}
        extraComponent={<HeaderBackground type={isExpress ? 'express' : 'lmtBlue'} />}
      />
      <View style={styles.content}>
        {!isExpress && tabs.length > 1 && (
          <View {...testID(TestIds.promotionViewTabList)} style={styles.bar}>
            <ScrollView
              horizontal
              role="tablist"
              showsHorizontalScrollIndicator={false}
              contentContainerStyle={styles.tabs}
            >
              {tabs.map((item, index) => (
                <Touchable
                  {...testID(TestIds.promotionButtonCategoryTab)}
                  key={item.id ?? index}
                  role="tab"
                  aria-selected={index === active}
                  visibleSize={32}
                  onPress={() => openTab(index)}
                  style={[styles.tab, index === active && styles.active]}
                >
                  <Text {...testID(TestIds.promotionTextCategoryTab)} style={textStyles.tab}>
                    {localizedText(readLocalized(item.templetNameV2), lang) || item.templetName}
                  </Text>
                </Touchable>
              ))}
            </ScrollView>
          </View>
        )}
        {hasFailed && !isExpress && tabs.length === 0 ? (
          <NetErrorButton isPage onPress={loadTabs} />
        ) : (
          <PromotionBannerList
            ref={list}
            data={banners}
            lang={lang}
            heroBannerParam={heroBannerParam}
            onScroll={(y) => {
              scrollOffset.current = y;
            }}
          />
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.page },
  content: { flex: 1, backgroundColor: palette.page },
  bar: { backgroundColor: palette.card },
  tabs: { gap: 8, padding: 10 },
  tab: {
    minHeight: 32,
    justifyContent: 'center',
    paddingHorizontal: 14,
    borderRadius: 16,
    backgroundColor: palette.fill,
  },
  active: { backgroundColor: palette.accent },
});
