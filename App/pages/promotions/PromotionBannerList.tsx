import type { ComponentRef, Ref } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { palette } from '@/components/theme';
import { iPhoneXPaddingBottom } from '@/components/theme/SafeAreaPaddings';
import { usePaneWidth } from '@/components/theme/windowLayout';
import { isAdvertisement, bannerImage, type HeroBanner } from '@/custom-module/home/heroBanners';
import ImgItem from '@/custom-module/home/ImgItem';
import { onClickBannerAction } from '@/custom-module/home/onClickBannerAction';
import type { CustomModuleProps } from '@/custom-module/props';
import type { ModuleLanguage } from '@/services/home/records';
import { TestIds, testID } from '@/utils/testIds';

interface Props {
  ref: Ref<ComponentRef<typeof ScrollView>>;
  data: readonly HeroBanner[];
  lang: ModuleLanguage;
  /** The props of the module that has opened this page, if any. */
  heroBannerParam?: CustomModuleProps;
  onScroll: (y: number) => void;
}

/** In windows wider than this (points), two banners fit side by side. */
const ONE_COLUMN = 707;

export function PromotionBannerList({ ref, data, lang, heroBannerParam, onScroll }: Props) {
  const width = usePaneWidth();
  const openBanner = (banner: HeroBanner, index: number) => {
    const slot = isAdvertisement(banner)
      ? {
          ...FAEventLogger.getVantroParams(banner.onShowEvent, banner.page_category, banner.page_index ?? ''),
          // On this page, analytics identifies advertisements by the name of their creative.
          promotion_name: banner.creative_name,
        }
      : undefined;
    onClickBannerAction(banner, heroBannerParam ?? { lang }, index, 'promotionPage', slot);
  };
  const banner = { width: width > ONE_COLUMN ? (width - 3 * GAP) / 2 : width - 2 * GAP };
  return (
    <ScrollView
      {...testID(TestIds.promotionViewModuleList)}
      ref={ref}
      scrollEventThrottle={16}
      onScroll={({ nativeEvent }) => onScroll(nativeEvent.contentOffset.y)}
      contentContainerStyle={styles.list}
    >
      {data.map((item, index) => {
        const uri = bannerImage(item, lang);
        return (
          !!uri && (
            <ImgItem
              key={`${item.id}_${index}`}
              testID={TestIds.promotionButtonBannerItem}
              uri={{ [lang]: uri }}
              lang={lang}
              altText={item.altText ?? { [lang]: item.targetConfigV2?.[lang]?.label }}
              resizeMode="cover"
              handle={() => openBanner(item, index)}
              style={[styles.banner, banner]}
            />
          )
        );
      })}
    </ScrollView>
  );
}

const GAP = 10;
const styles = StyleSheet.create({
  list: { flexDirection: 'row', flexWrap: 'wrap', gap: GAP, padding: GAP, paddingBottom: GAP + iPhoneXPaddingBottom },
  banner: { aspectRatio: 69 / 38, borderRadius: 12, backgroundColor: palette.fill },
});
