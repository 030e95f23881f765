import { StyleSheet, View } from 'react-native';
import { useBannerWidth } from '@/components/theme/DuoLayoutHooks';
import { type ModuleLinkParams, handleModuleLink, urlTransform } from '@/navigation/links/DeepLinkRouter';
import type { ModuleLanguage } from '@/services/home/records';
import { webviewUrlHasDomainV2 } from '@/utils/CardImageUrlHelpers';
import { getExtend } from '@/utils/home/moduleConfig';
import type { CustomModuleProps } from '../props';
import { BannerPages } from './BannerPages';
import ScaleSwiper from './ScaleSwiper';
import { SwiperItemImg, type SwiperBanner } from './SwiperItemImg';

/** The banner width for which the shop's staff set the height, and the total space at the banner's sides. */
const DESIGN_WIDTH = 354;
const SIDE_MARGINS = 20;
/** Space below a single banner. */
const INSET = 5;
const INTERVAL = 3;

/** These banners lead to pages of the web shop, which open inside the app. */
export const openWebPage = (lang: ModuleLanguage) => (link?: ModuleLinkParams) => {
  const value = webviewUrlHasDomainV2(link?.url, lang);
  if (!value) return undefined;
  const page = { params: { contentType: 'INAPPURL', value } };
  return link?.url?.startsWith('/') ? urlTransform(page) : handleModuleLink(page);
};

/** Banners made by the shop's staff: page by page, two on a page, or as a stack of cards. */
export function HybrisSwiperModule({
  config,
  lang,
  isFocus = false,
  handleBySelf = false,
}: CustomModuleProps & { handleBySelf?: boolean }) {
  const width = useBannerWidth();
  const { itemList, mode = 'Hero Banner', CarouselMode = '1', interval, style, handle } = config;
  if (itemList.length === 0) return null;

  if (CarouselMode !== '1')
    return (
      <View style={{ marginBottom: style.marginBottom }}>
        <ScaleSwiper
          data={itemList}
          lang={lang}
          style={{ ...style, width: 271, height: 109 }}
          handle={handleBySelf ? openWebPage(lang) : handle}
        />
      </View>
    );

  // Two banners side by side are half as wide, and so half as high.
  const isPair = mode === '2-col Banner';
  const full = Math.floor(((width - SIDE_MARGINS) / DESIGN_WIDTH) * (style.height ?? 0));
  const height = isPair ? full / 2 : full;
  return (
    <View style={[style, styles.box, { width, height }]}>
      <BannerPages isOn={isFocus} interval={interval || INTERVAL}>
        {itemList.map((item, index) => (
          <View key={index} style={styles.page}>
            <SwiperItemImg
              {...(item as SwiperBanner)}
              colBanners={isPair ? (item as readonly SwiperBanner[]) : undefined}
              mode={mode}
              lang={lang}
              config={config}
              handle={openWebPage(lang)}
              style={{ alignItems: 'center', justifyContent: 'center', height: isPair ? height : height - INSET }}
              extendStyle={getExtend(style)}
            />
          </View>
        ))}
      </BannerPages>
    </View>
  );
}

const styles = StyleSheet.create({
  // Leaves room for the dots.
  box: { alignSelf: 'center', marginHorizontal: 0, marginBottom: 26 },
  page: { flex: 1, paddingHorizontal: SIDE_MARGINS / 2 },
});
