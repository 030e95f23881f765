import { useIsFocused } from '@react-navigation/native';
import { memo, useContext, useEffect, useMemo, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { InViewContext } from '@/components/home/InViewContext';
import { useBannerWidth } from '@/components/theme/DuoLayoutHooks';
import type { MaterialBannerItem } from '@/services/home/advertising';
import AppStore from '@/store/AppStore';
import CustomModuleActions from '@/store/home/slice';
import type { RootState } from '@/store/reducers';
import { runWhenIdle } from '@/utils/home/runWhenIdle';
import type { CustomModuleProps } from '../props';
import { BannerPages } from './BannerPages';
import { isSameBannerRow } from './CollectionBannerModule';
import { isAdvertisement, analyticsPromotionOf, type HeroBanner } from './heroBanners';
import { itemsWithImages } from './ImgItem';
import { SwiperItemImg } from './SwiperItemImg';

const SIDE_MARGIN = 10;
const ASPECT_RATIO = 191 / 80;
/** Seconds until the next banner. */
const INTERVAL = 5;

function nameOf(banner: HeroBanner, lang: CustomModuleProps['lang']) {
  if (isAdvertisement(banner)) return String(FAEventLogger.getVantroAdPlanId(banner.onClickEvent));
  const link = banner.targetConfigV2?.[lang];
  return link?.label || link?.params?.label || '';
}

/** The shop's own banners, or those that advertisers have booked in their place. */
function useBanners({ config, categoryCode, lang }: CustomModuleProps) {
  const ownBanners = useMemo(() => itemsWithImages(config.itemList, lang), [config.itemList, lang]);
  const [advertisements, setAdvertisements] = useState<readonly MaterialBannerItem[]>([]);
  const initialConfig = useRef({ isAdvertised: Boolean(config.syncMediaPlatform), categoryCode });
  useEffect(() => {
    if (!initialConfig.current.isAdvertised) return undefined;
    let isMounted = true;
    AppStore.dispatch(
      CustomModuleActions.getMaterialHomeBanner(initialConfig.current.categoryCode, (answer) => {
        if (isMounted && answer.length > 0) setAdvertisements(answer);
      }),
    );
    return () => {
      isMounted = false;
    };
  }, []);
  return config.syncMediaPlatform && advertisements.length > 0 ? advertisements : ownBanners;
}

function Banners(props: CustomModuleProps) {
  const { config, lang, categoryNameEn, titleEn } = props;
  const banners: readonly HeroBanner[] = useBanners(props);
  const token = useSelector(({ base }: RootState) => base.materialToken);
  const width = useBannerWidth();
  const isFocused = useIsFocused();
  const isOnScreen = useContext(InViewContext);
  // New banners start with the first one.
  const [position, setPosition] = useState({ banners, index: 0 });
  const currentIndex = position.banners === banners ? position.index : 0;
  const promotions = useMemo(
    () =>
      banners.map((banner, bannerPosition) => {
        const name = nameOf(banner, lang);
        return analyticsPromotionOf({
          name,
          category: categoryNameEn ?? titleEn,
          slotPosition: 'salesbanner',
          bannerPosition,
        });
      }),
    [banners, lang, categoryNameEn, titleEn],
  );

  // Banners are reported as seen once they are visible. Where advertisements are requested, only those are reported.
  const reported = useRef<readonly HeroBanner[]>(undefined);
  const counted = useRef<HeroBanner>(undefined);
  const isCounted = !config.syncMediaPlatform || banners.some(isAdvertisement);
  useEffect(() => {
    if (!isOnScreen || !isCounted || banners.length === 0) return;
    if (reported.current !== banners) {
      reported.current = banners;
      runWhenIdle(() => FAEventLogger.sendFAViewPromotionEventlog(promotions));
    }
    const banner = banners[currentIndex];
    if (!banner || counted.current === banner) return;
    counted.current = banner;
    if (isAdvertisement(banner)) FAEventLogger.sendVantroViewPromoLog(banner, token);
  }, [isOnScreen, isCounted, banners, promotions, currentIndex, token]);

  if (banners.length === 0) return null;
  const size = { width: width - 2 * SIDE_MARGIN, height: (width - 2 * SIDE_MARGIN) / ASPECT_RATIO };
  return (
    <View style={[styles.box, { width, height: size.height }]}>
      <BannerPages
        key={banners.some(isAdvertisement) ? 'advertised' : 'own'}
        isOn={isFocused}
        interval={INTERVAL}
        hasDots={false}
        onIndexChanged={(index) => setPosition({ banners, index })}
      >
        {banners.map((banner, index) => {
          const slot = isAdvertisement(banner) ? banner : undefined;
          return (
            <View key={index} style={styles.page}>
              <SwiperItemImg
                {...banner}
                index={index}
                lang={lang}
                config={config}
                handle={config.handle}
                pageCategory={slot?.page_category || 'HomePageBanner'}
                pageIndex={slot?.page_index || index}
                firebaseItem={promotions[index]}
                style={size}
                extendStyle={styles.banner}
              />
            </View>
          );
        })}
      </BannerPages>
    </View>
  );
}

/** A carousel of wide banners. It does not re-render while all of its banners are still there. */
export default memo(Banners, isSameBannerRow);

const styles = StyleSheet.create({
  box: { alignSelf: 'center', marginBottom: 16 },
  page: { paddingHorizontal: SIDE_MARGIN },
  banner: { borderRadius: 12 },
});
