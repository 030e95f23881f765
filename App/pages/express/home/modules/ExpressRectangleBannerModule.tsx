import { StyleSheet, View } from 'react-native';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { useBannerWidth } from '@/components/theme/DuoLayoutHooks';
import { BannerPages } from '@/custom-module/home/BannerPages';
import { bannerImage } from '@/custom-module/home/heroBanners';
import { TestIds, testID } from '@/utils/testIds';
import { openExpressBanner } from './openExpressBanner';
import type { ExpressModuleProps } from './props';

const SIDE_MARGIN = 14;
const ASPECT_RATIO = 3.43;

/** Wide, short banners, one at a time. */
export default function ExpressRectangleBannerModule(props: ExpressModuleProps) {
  const { itemList = [] } = props.data.config ?? {};
  const width = useBannerWidth();
  if (itemList.length === 0) return null;
  const size = { width: width - 2 * SIDE_MARGIN, height: (width - 2 * SIDE_MARGIN) / ASPECT_RATIO };
  return (
    <View style={[styles.module, { width, height: size.height }]}>
      <BannerPages isOn={false} interval={0} hasDots={false}>
        {itemList.map((item, index) => (
          <Touchable
            key={index}
            {...testID(TestIds.deliveryExpressModeButtonHomeRectangleBanner)}
            accessibilityLabel={item.altText?.[props.lang]}
            onPress={() => openExpressBanner(props, item, index)}
            style={styles.page}
          >
            <Image source={{ uri: bannerImage(item, props.lang) }} resizeMode="cover" style={[styles.picture, size]} />
          </Touchable>
        ))}
      </BannerPages>
    </View>
  );
}

const styles = StyleSheet.create({
  module: { alignSelf: 'center', marginTop: 16 },
  page: { paddingHorizontal: SIDE_MARGIN },
  picture: { borderRadius: 12 },
});
