/*
 * Shows categories as tiles in a horizontal list, with a round trip of neither state nor requests:
 * everything comes from the config. A tile holds two touch areas, the picture and the block with
 * the name, and each passes its own target to the handler from the config. The list supplies the
 * spacing and the corner radius, the item itself the texts, pictures and theme.
 */
import { FlatList, StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { ModuleItem } from '@/services/home/records';
import { getLocalized } from '@/utils/home/moduleConfig';
import joint1 from '../images/joint-1.svg';
import joint2 from '../images/joint-2.svg';
import joint3 from '../images/joint-3.svg';
import joint4 from '../images/joint-4.svg';
import joint5 from '../images/joint-5.svg';
import joint6 from '../images/joint-6.svg';
import type { CustomModuleProps } from '../props';

/**
 * The order matters, because an item's theme is an index into this list: 0 is the first picture
 * and 5 the last.
 */
const backgrounds = [joint1, joint2, joint3, joint4, joint5, joint6];

type Props = ModuleItem &
  Pick<CustomModuleProps, 'lang'> &
  Pick<CustomModuleProps['config'], 'handle'> & { borderRadius?: number; style?: StyleProp<ViewStyle> };

/** A category tile: an image, and the name below it. Each has its own link. */
export function ClassifyItem({ handle, theme, goods = {}, classify = {}, uri, style, borderRadius = 0, lang }: Props) {
  const picture = getLocalized(uri, lang);
  const name = getLocalized(classify.categoryName, lang);
  // A missing theme counts as 0. A number outside the list, such as 9, gives undefined, and the
  // tile is then drawn without a background picture.
  const background = backgrounds[theme || 0];
  // The two touch areas are siblings, not nested, so one tap can't trigger both links. The front
  // one needs its zIndex because the block comes later and overlaps it. Where an item has no goods
  // or classify, the handler receives an empty object.
  return (
    <View style={[styles.tile, style]}>
      <Touchable
        role="link"
        accessibilityLabel={name}
        pressedOpacity={1}
        onPress={() => handle(goods)}
        style={styles.front}
      >
        <Image source={picture ? { uri: picture } : Images.defaultProductImage} style={styles.picture} />
      </Touchable>
      <View style={[styles.block, { borderRadius }]}>
        <Touchable role="link" pressedOpacity={1} onPress={() => handle(classify)} style={styles.area}>
          {background !== undefined && <Image source={background} style={styles.background} />}
          <Text numberOfLines={2} style={styles.name}>
            {name}
          </Text>
          <Text style={styles.order}>{`${I18n.t('customModule.orderNow')} >`}</Text>
        </Touchable>
      </View>
    </View>
  );
}

/** A row of categories. */
export function ClassifyModule({ config, lang }: CustomModuleProps) {
  // The style is used twice: its radius goes to the tiles, and the whole of it to the list, where
  // the row style then resets the radius and the horizontal margin to 0.
  const { itemList, style, itemSpace = 10, handle } = config;
  if (itemList.length === 0) return null;
  // Props after the spread can't be replaced by fields of the item, whereas a borderRadius in the
  // item would win over the shared one. The first tile keeps a margin of 10 whatever the
  // configured space is. Keys use the index, so equal items don't clash.
  return (
    <FlatList
      horizontal
      data={itemList}
      keyExtractor={(_, index) => `ClassifyItem-${index}`}
      renderItem={({ item, index }) => (
        <ClassifyItem
          borderRadius={style.borderRadius}
          {...item}
          lang={lang}
          handle={handle}
          style={{ marginLeft: index ? itemSpace : 10 }}
        />
      )}
      windowSize={16}
      showsHorizontalScrollIndicator={false}
      style={[style, styles.row]}
      contentContainerStyle={styles.content}
    />
  );
}

/**
 * The block is pulled up by 27, half of the picture's height of 54, so the picture straddles its
 * upper edge. The same 27 as padding moves the name area clear of it: 27 + 76 gives the block's
 * height of 103.
 */
const styles = StyleSheet.create({
  row: { marginHorizontal: 0, borderRadius: 0 },
  // In a wide window, a few tiles are spread over the row.
  content: { flexGrow: 1, justifyContent: 'space-evenly' },
  tile: { width: 104 },
  front: { zIndex: 1, alignSelf: 'center' },
  picture: { width: 54, height: 54 },
  block: { width: 104, height: 103, marginTop: -27, paddingTop: 27, overflow: 'hidden', backgroundColor: palette.card },
  area: { width: 104, height: 76, alignItems: 'center', justifyContent: 'center', paddingTop: 5 },
  background: {
    position: 'absolute',
    top: 0,
    left: 0,
    width: 104,
    height: 76,
    borderBottomLeftRadius: 12,
    borderBottomRightRadius: 12,
  },
  name: {
    ...textStyles.label,
    marginHorizontal: 5,
    lineHeight: 17,
    textAlign: 'center',
    color: palette.onDark,
  },
  order: { ...textStyles.finePrint, marginTop: 2, lineHeight: 13, textAlign: 'center', color: palette.onDark },
});
