import { ScrollView, StyleSheet, useWindowDimensions } from 'react-native';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { palette } from '@/components/theme';
import { isDualPaneLayout } from '@/components/theme/ResponsiveLayout';
import type { ModuleItem } from '@/services/home/records';
import { getLocalized } from '@/utils/home/moduleConfig';
import { accessibleSettings } from '@/utils/testIds';
import { reportSmallBannerTap, type BannerRow } from './CollectionBannerModule';
import { CollectionBannerStyles } from './CollectionBannerStyles';
import { localizedImage, itemsWithImages } from './ImgItem';

interface BannerProps extends BannerRow {
  item: ModuleItem;
  index: number;
  size: number;
}

function SquareCollectionBanner({ item, index, size, lang, config }: BannerProps) {
  const openBanner = () => {
    const link = getLocalized(item.targetConfigV2, lang);
    if (!link?.params?.value) return;
    reportSmallBannerTap(item, index, { config, lang }, 'squarecollectionbanner');
    config.handle(link);
  };
  return (
    <Touchable {...accessibleSettings(getLocalized(item.altText, lang))} onPress={openBanner}>
      <Image
        source={{ uri: localizedImage(lang, item.uri) }}
        style={{ ...styles.picture, width: size, height: size }}
      />
    </Touchable>
  );
}

const SIZE = 174;
const MAX_SIZE = 260;

/** In a wide window, a few squares grow to fill the row, up to the largest size that still looks good. */
function useSquareSize(count: number) {
  const { width } = useWindowDimensions();
  const { content, separator } = CollectionBannerStyles;
  const availableWidth = width - 2 * content.paddingHorizontal - (count - 1) * separator.width;
  return isDualPaneLayout(width) ? Math.max(SIZE, Math.min(MAX_SIZE, availableWidth / count)) : SIZE;
}

/** A row of square images. */
export default function SquareCollectionBannerModule({ config, lang }: BannerRow) {
  const banners = itemsWithImages(config.itemList, lang);
  const size = useSquareSize(banners.length);
  if (banners.length === 0) return null;
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      style={styles.row}
      contentContainerStyle={[CollectionBannerStyles.content, styles.content]}
    >
      {banners.map((item, index) => (
        <SquareCollectionBanner key={index} item={item} index={index} size={size} lang={lang} config={config} />
      ))}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  row: { marginBottom: 16 },
  content: { gap: CollectionBannerStyles.separator.width },
  picture: { borderRadius: 12, backgroundColor: palette.fill },
});
