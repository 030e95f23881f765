import { View } from 'react-native';
import { useBannerWidth } from '@/components/theme/DuoLayoutHooks';
import { getExtend } from '@/utils/home/moduleConfig';
import type { CustomModuleProps } from '../props';
import ImgItem, { itemsWithImages } from './ImgItem';

/** The aspect ratio of the banners. */
const ASPECT_RATIO = 2;

/** Banners below each other, with the same space above the first and below the last. */
export default function PosterModule({ config, lang }: CustomModuleProps) {
  const { itemSpace = 0, style, handle } = config;
  const width = useBannerWidth() - 2 * style.marginHorizontal;
  return (
    <View
      style={{
        alignSelf: 'center',
        marginTop: style.marginHorizontal,
        marginBottom: style.marginHorizontal - itemSpace,
      }}
    >
      {itemsWithImages(config.itemList, lang).map((banner, index) => (
        <View key={index} style={{ marginBottom: itemSpace }}>
          <ImgItem
            {...banner}
            lang={lang}
            handle={handle}
            style={{ width, height: width / ASPECT_RATIO }}
            extendStyle={getExtend(style)}
          />
        </View>
      ))}
    </View>
  );
}
