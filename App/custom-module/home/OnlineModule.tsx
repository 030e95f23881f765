import { StyleSheet, View } from 'react-native';
import { useBannerWidth } from '@/components/theme/DuoLayoutHooks';
import { getExtend } from '@/utils/home/moduleConfig';
import type { CustomModuleProps } from '../props';
import { BannerPages } from './BannerPages';
import ImgItem, { itemsWithImages } from './ImgItem';
import ScaleSwiper from './ScaleSwiper';

const SIDE_MARGIN = 10;
/** Space between the banner and its dots. */
const INSET = 5;

/** Banners as a carousel, a card stack or a list, depending on `CarouselMode`. */
export default function OnlineModule({ config, lang, isFocus = false }: CustomModuleProps) {
  const width = useBannerWidth();
  const { CarouselMode, interval = 2, style, handle } = config;
  const banners = itemsWithImages(config.itemList, lang);
  if (banners.length === 0) return null;

  if (CarouselMode === '2')
    return (
      <View style={{ marginBottom: style.marginBottom }}>
        <ScaleSwiper data={banners} lang={lang} style={{ ...style, width: 271, height: 153 }} handle={handle} />
      </View>
    );

  const bannerSize = (height: number) => ({ width: width - 2 * SIDE_MARGIN, height });
  const corners = getExtend(style);
  if (CarouselMode === '1') {
    const height = width / 1.77;
    return (
      <View style={[styles.box, { width, height, marginBottom: style.marginBottom }]}>
        <BannerPages isOn={isFocus} interval={interval || 3}>
          {banners.map((banner, index) => (
            <View key={index} style={styles.page}>
              <ImgItem
                {...banner}
                lang={lang}
                handle={handle}
                style={bannerSize(height - INSET)}
                extendStyle={corners}
              />
            </View>
          ))}
        </BannerPages>
      </View>
    );
  }
  return (
    <View style={styles.box}>
      {banners.map((banner, index) => (
        <View key={index} style={styles.row}>
          <ImgItem
            {...banner}
            lang={lang}
            handle={handle}
            style={bannerSize(195 - SIDE_MARGIN)}
            extendStyle={corners}
          />
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  box: { alignSelf: 'center' },
  page: { paddingHorizontal: SIDE_MARGIN },
  row: { paddingTop: SIDE_MARGIN },
});
