import { ScrollView, StyleSheet } from 'react-native';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { palette } from '@/components/theme';
import type { ModuleItem } from '@/services/home/records';
import { getLocalized } from '@/utils/home/moduleConfig';
import { accessibleSettings } from '@/utils/testIds';
import { logTap, type Row } from './CollectionBannerModule';
import { CollectionBannerStyles } from './CollectionBannerStyles';
import { withPictures } from './ImgItem';

interface BannerProps extends Row {
  item: ModuleItem;
  index: number;
}

function SquareCollectionBanner({ item, index, lang, config }: BannerProps) {
  const open = () => {
    const link = getLocalized(item.targetConfigV2, lang);
    if (!link?.params?.value) return;
    logTap(item, index, { config, lang }, 'squarecollectionbanner');
    config.handle(link);
  };
  return (
    <Touchable {...accessibleSettings(getLocalized(item.altText, lang))} onPress={open}>
      <Image source={{ uri: getLocalized(item.uri, lang) }} style={styles.picture} />
    </Touchable>
  );
}

/** A row of square pictures. */
export default function SquareCollectionBannerModule({ config, lang }: Row) {
  const banners = withPictures(config.itemList, lang);
  if (banners.length === 0) return null;
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      style={styles.row}
      contentContainerStyle={[CollectionBannerStyles.content, styles.content]}
    >
      {banners.map((item, index) => (
        <SquareCollectionBanner key={index} item={item} index={index} lang={lang} config={config} />
      ))}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  row: { marginBottom: 16 },
  content: { gap: CollectionBannerStyles.separator.width },
  picture: { width: 174, height: 174, borderRadius: 12, backgroundColor: palette.fill },
});
