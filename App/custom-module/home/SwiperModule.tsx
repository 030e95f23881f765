import { StyleSheet, View } from 'react-native';
import { useBannerWidth } from '@/components/theme/DuoLayoutHooks';
import { getExtend } from '@/utils/home/moduleConfig';
import type { CustomModuleProps } from '../props';
import { BannerPages } from './BannerPages';
import ImgItem, { itemsWithImages } from './ImgItem';
import ScaleSwiper from './ScaleSwiper';

const SIDE_MARGIN = 10;

interface Props extends Pick<CustomModuleProps, 'config' | 'lang'> {
  /** Lets the banners advance automatically. On the home page, they do not. */
  isFocused?: boolean;
}

/** Short, wide banners, page by page or as a stack of cards. */
export default function SwiperModule({ config, lang, isFocused = false }: Props) {
  const width = useBannerWidth();
  const { mode = '1', interval, style, handle } = config;
  const banners = itemsWithImages(config.itemList, lang);
  if (banners.length === 0) return null;

  if (mode !== '1')
    return (
      <View style={{ marginBottom: style.marginBottom }}>
        <ScaleSwiper data={banners} lang={lang} style={{ ...style, width: 271, height: 109 }} handle={handle} />
      </View>
    );
  const height = ((width - 2 * SIDE_MARGIN) / 370.5) * 150;
  return (
    <View style={[styles.box, { width, height, marginBottom: style.marginBottom }]}>
      <BannerPages isOn={isFocused} interval={interval || 3}>
        {banners.map((banner, index) => (
          <View key={index} style={styles.page}>
            <ImgItem
              {...banner}
              lang={lang}
              handle={handle}
              style={{ width: width - 2 * SIDE_MARGIN, height }}
              extendStyle={getExtend(style)}
            />
          </View>
        ))}
      </BannerPages>
    </View>
  );
}

const styles = StyleSheet.create({ box: { alignSelf: 'center' }, page: { paddingHorizontal: SIDE_MARGIN } });
