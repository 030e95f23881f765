import { useEffect, useRef, type ComponentRef } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import type { CategoryBarProps } from '@/components/listing/categories/CategoryChips';
import { SkeletonBlocks } from '@/components/loading/SkeletonBlocks';
import { palette } from '@/components/theme';
import { usePaneWidth } from '@/components/theme/windowLayout';
import { getCategoryBarActiveIndex, getCategoryBarOffset } from '@/utils/listing/categoryBar';
import CategoryBarItem, { CATEGORY_TILE_SIZE } from './CategoryBarItem';

export interface PictureBarProps extends CategoryBarProps {
  /** Whether the list shows the main category. In that case no other category is marked. */
  isMainCategory?: boolean;
}

const GAP = 8;

/** Categories as a row of images. */
export function NewCategoryBar({ categories, current, isMainCategory = false, onChangeCategory }: PictureBarProps) {
  const viewportWidth = usePaneWidth();
  const list = useRef<ComponentRef<typeof ScrollView>>(null);
  const activeIndex = isMainCategory ? -1 : getCategoryBarActiveIndex(categories, current);
  const categoryCount = categories.length;
  useEffect(() => {
    if (activeIndex < 0) return;
    const x = getCategoryBarOffset({
      activeIndex,
      categoryCount,
      itemWidth: CATEGORY_TILE_SIZE.width + GAP,
      viewportWidth,
    });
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
        <CategoryBarItem
          key={category.categoryCode}
          role="tab"
          aria-selected={index === activeIndex}
          name={category.name}
          iconUrl={category.iconUrl}
          onPress={() => onChangeCategory(category)}
          style={index === activeIndex && styles.active}
        />
      ))}
    </ScrollView>
  );
}

/** Reserves space until the menu has loaded, so that the products below do not shift. */
export const CategoryBarSkeleton = () => (
  <SkeletonBlocks
    count={3}
    containerStyle={[styles.row, styles.waiting]}
    blockStyle={styles.tile}
    itemsStyles={[styles.picture, styles.name]}
  />
);

const styles = StyleSheet.create({
  row: { gap: GAP, padding: 10 },
  active: { borderColor: palette.accent, backgroundColor: palette.accentTint },
  waiting: { flexDirection: 'row', overflow: 'hidden' },
  tile: {
    ...CATEGORY_TILE_SIZE,
    alignItems: 'center',
    paddingTop: 16,
    borderRadius: 12,
    backgroundColor: palette.card,
  },
  picture: { width: 62, height: 62 },
  name: { width: 64, height: 12, marginTop: 8 },
});
