import { useEffect, useRef } from 'react';
import { ScrollView, StyleSheet, Text } from 'react-native';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { SkeletonBlocks } from '@/components/loading/SkeletonBlocks';
import { Colors, font } from '@/components/theme';
import { usePaneWidth } from '@/components/theme/windowLayout';
import { Images } from '@/images';
import { getCategoryBarActiveIndex, getCategoryBarOffset, type CategoryBarEntry } from '@/utils/listing/categoryBar';
import { TestIds, testID } from '@/utils/testIds';

export interface CategoryBarProps {
  categories: readonly CategoryBarEntry[];
  /** The code of the category whose products are shown. */
  current: string;
  onChangeCategory: (category: CategoryBarEntry) => void;
}

const TILE = { width: 106, height: 128 };
const GAP = 8;

/** The categories below the one that is listed, as pictures. */
export function CategoryTiles({ categories, current, onChangeCategory }: CategoryBarProps) {
  const viewportWidth = usePaneWidth();
  const list = useRef<ScrollView>(null);
  const activeIndex = getCategoryBarActiveIndex(categories, current);
  const categoryCount = categories.length;
  useEffect(() => {
    if (activeIndex < 0) return;
    const x = getCategoryBarOffset({ activeIndex, categoryCount, itemWidth: TILE.width + GAP, viewportWidth });
    list.current?.scrollTo({ x });
  }, [activeIndex, categoryCount, viewportWidth]);

  return (
    <ScrollView
      ref={list}
      horizontal
      role="tablist"
      showsHorizontalScrollIndicator={false}
      contentContainerStyle={styles.row}
    >
      {categories.map((category, index) => (
        <Touchable
          {...testID(TestIds.btnCategoryBar)}
          key={category.categoryCode}
          role="tab"
          aria-selected={index === activeIndex}
          accessibilityLabel={category.name}
          onPress={() => onChangeCategory(category)}
          style={[styles.tile, index === activeIndex && styles.active]}
        >
          <Image
            source={category.iconUrl ? { uri: category.iconUrl } : Images.unavailableProductImageEN}
            resizeMode="contain"
            style={styles.picture}
          />
          <Text numberOfLines={2} style={styles.name}>
            {category.name}
          </Text>
        </Touchable>
      ))}
    </ScrollView>
  );
}

/** Keeps their room until the menu is there, so that the products below stay where they are. */
export const CategoryTilesSkeleton = () => (
  <SkeletonBlocks
    count={3}
    containerStyle={[styles.row, styles.waiting]}
    blockStyle={styles.tile}
    itemsStyles={[styles.picture, styles.waitingName]}
  />
);

const styles = StyleSheet.create({
  row: { gap: GAP, padding: 10 },
  tile: {
    ...TILE,
    alignItems: 'center',
    paddingTop: 14,
    paddingHorizontal: 6,
    borderWidth: 2,
    borderColor: 'white',
    borderRadius: 12,
    outlineOffset: -2,
    backgroundColor: 'white',
  },
  waiting: { flexDirection: 'row', overflow: 'hidden' },
  waitingName: { width: 64, height: 12, marginTop: 8 },
  active: { borderColor: Colors.mikadoYellow, backgroundColor: '#FFF3CC' },
  picture: { width: 62, height: 62 },
  name: {
    ...font('Roboto-Regular'),
    marginTop: 6,
    fontSize: 12,
    lineHeight: 15,
    textAlign: 'center',
    color: '#3E3E3E',
  },
});
