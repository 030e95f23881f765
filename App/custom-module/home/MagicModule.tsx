import { ScrollView, StyleSheet, View } from 'react-native';
import { Image } from '@/components/kit/image';
import { scrollsSideways } from '@/components/kit/rowScrolling';
import { Touchable } from '@/components/kit/Touchable';
import { useBannerWidth } from '@/components/theme/DuoLayoutHooks';
import { getExtend, getLocalized } from '@/utils/home/moduleConfig';
import { accessibleSettings } from '@/utils/testIds';
import type { CustomModuleProps } from '../props';
import { Caption } from './Caption';
import ImgItem, { localizedImage, itemsWithImages } from './ImgItem';
import { magicBlockPositions, rowItemSize } from './magicLayouts';

/** The window width for which the height of a block is set. */
const DESIGN_WIDTH = 375;
const FULL_ROW = 4;

type Props = Pick<CustomModuleProps, 'config' | 'lang'>;

/** A few images in a block, each at its own position. */
function Block({ config, lang }: Props) {
  const { name, itemList, itemSpace: gap = 0, style, handle } = config;
  const window = useBannerWidth();
  const width = window - 2 * style.marginHorizontal;
  const height = ((style.height ?? 0) * window) / DESIGN_WIDTH;
  const blockPositions = magicBlockPositions(name, { width, height, gap });
  if (!blockPositions || height <= 0) return null;
  return (
    <View style={[styles.block, { width, height, marginBottom: style.marginBottom }]}>
      {itemList.map(({ uri, altText, targetConfigV2 }, index) => {
        const picture = localizedImage(lang, uri);
        const blockPosition = blockPositions[index] ?? blockPositions.at(-1);
        const link = getLocalized(targetConfigV2, lang);
        return (
          picture && (
            <Touchable
              key={index}
              {...accessibleSettings(altText?.[lang])}
              onPress={() => link && handle(link)}
              style={[styles.place, blockPosition]}
            >
              <Image
                source={{ uri: picture }}
                style={{ ...getExtend(style), width: blockPosition?.width, height: blockPosition?.height }}
              />
            </Touchable>
          )
        );
      })}
    </View>
  );
}

/** Images side by side, with captions. */
function Row({ config, lang }: Props) {
  const { itemSpace: gap = 0, style, handle } = config;
  const window = useBannerWidth();
  const width = window - 2 * style.marginHorizontal;
  const items = itemsWithImages(config.itemList, lang);
  const count = items.length;
  if (count === 0) return null;
  const isFull = count >= FULL_ROW;
  const size = rowItemSize(count, width, gap);
  return (
    <ScrollView
      horizontal
      scrollEnabled={scrollsSideways(count > 2)}
      showsHorizontalScrollIndicator={false}
      style={[styles.row, { height: size.height, width: isFull ? window : width, marginBottom: style.marginBottom }]}
    >
      {items.map((item, index) => (
        <View key={index} style={[styles.item, getExtend(style), { marginLeft: index > 0 || isFull ? gap : 0 }]}>
          <ImgItem {...item} lang={lang} handle={handle} style={size} />
          <Caption>{item.text?.[lang]}</Caption>
        </View>
      ))}
    </ScrollView>
  );
}

/** Images in one of the layouts that the shop's staff can choose from. */
export default function MagicModule({ config, lang }: Props) {
  const Layout = config.name === '1rowList' ? Row : Block;
  return <Layout config={config} lang={lang} />;
}

const styles = StyleSheet.create({
  block: { alignSelf: 'center' },
  place: { position: 'absolute' },
  row: { flexGrow: 0, alignSelf: 'center' },
  item: { overflow: 'hidden' },
});
