/*
 * Draws one grid in which a heading cell goes before the products of each category, so that
 * several short lists scroll as one. `useStoreSections` supplies the sections in batches, a memo
 * flattens them into cells, and `GoodsList` shows these and asks for the next batch through
 * `loadMore`. The tag bar and the headings both lead to `openCategory`, with depth 1 for a
 * category and 2 for a subcategory of it. The scroll position goes up to the parent through
 * `onScrolled`, while the parent decides `isScrolled`.
 */
import { useEffect, useMemo, useRef } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { ArrowForWard } from '@/components/icons';
import { Touchable } from '@/components/kit/Touchable';
import { GoodsList } from '@/components/listing/grid/GoodsList';
import { ProductGridSkeleton } from '@/components/listing/grid/ProductGridSkeleton';
import { palette, textStyles } from '@/components/theme';
import { useDuoLayoutEnabled } from '@/components/theme/DuoLayoutHooks';
import type { StoreCategory } from '@/services/flagship/storeProducts';
import { TestIds, testID } from '@/utils/testIds';
import { FlagshipCategoryTagBar } from './FlagshipCategoryTagBar';
import type { StoreListProps } from './FlagshipStoreSecondaryProductList';
import { useStoreSections } from './useStoreSections';

interface Props extends StoreListProps {
  /**
   * The identity of this array matters, not only its content: `useStoreSections` refreshes
   * whenever it receives a new one, so it should stay the same between renders.
   */
  categories: readonly StoreCategory[];
  /** `depth` is the number of levels between this page and the category. */
  openCategory: (category: StoreCategory, depth: number) => void;
  /** Whether the title has scrolled away. The categories then have their own background. */
  isScrolled: boolean;
}

/** The best sellers of each of a store's categories, with links to the whole categories. */
export function FlagshipStorePrimaryProductList(props: Props) {
  const { titleName, categories, openCategory, itemListData, numColumns, isScrolled, onScrolled, onListRef } = props;
  const { items, state, hasMore, loadMore } = useStoreSections(props, categories);

  // The headings are cells of the grid. If they depended on `openCategory`, each scroll would re-render them.
  const latestOpenCategory = useRef(openCategory);
  // Without a dependency array this runs after every render, so a heading built long ago still
  // calls the newest `openCategory`.
  useEffect(() => {
    latestOpenCategory.current = openCategory;
  });
  // Sections with the products A, B and C, D become six cells: heading, A, B, heading, C, D. A
  // section without products still adds its heading, and as long as `items` is undefined there are
  // no cells at all.
  const cells = useMemo(
    () =>
      items?.flatMap(({ category, products, categories: subcategories }) => [
        {
          _type: 'heading' as const,
          content: (
            <View style={styles.heading}>
              <Touchable
                {...testID(TestIds.btnFlagshipStorePlpFlagshipstoreprimaryproductlistPressable1)}
                role="link"
                onPress={() => latestOpenCategory.current(category, 1)}
                style={styles.link}
              >
                <Text numberOfLines={1} style={styles.name}>
                  {category.name}
                </Text>
                <ArrowForWard thin type="min" color={palette.text} />
              </Touchable>
              {subcategories.length > 0 && (
                <FlagshipCategoryTagBar
                  categoryFilter={subcategories}
                  onCategoryFilterTagPress={(tag) => latestOpenCategory.current(tag, 2)}
                  style={styles.below}
                />
              )}
            </View>
          ),
        },
        ...products,
      ]),
    [items],
  );
  // The tag bar is built anew in each render, unlike the cells, so it can use `openCategory` and
  // `isScrolled` directly. The skeleton appears only while the list is loading; after a failure
  // the empty list shows nothing of its own and leaves the message to `hasLoadMoreFailed`.
  return (
    <GoodsList
      dataList={cells}
      autoColumns={useDuoLayoutEnabled()}
      itemListData={itemListData}
      ListHeaderComponent={() => (
        <Text role="heading" numberOfLines={2} style={styles.title}>
          {titleName}
        </Text>
      )}
      filter={
        <FlagshipCategoryTagBar
          categoryFilter={categories}
          onCategoryFilterTagPress={(category) => openCategory(category, 1)}
          style={isScrolled && styles.ground}
          tagStyle={isScrolled && styles.onGround}
        />
      }
      ListEmptyComponent={state === 'loading' && <ProductGridSkeleton paddingTop={10} columnCount={numColumns} />}
      hasMore={hasMore}
      hasLoadMoreFailed={state === 'failed'}
      onLoadMore={loadMore}
      preloadPages={1}
      onScroll={({ nativeEvent }) => onScrolled(nativeEvent.contentOffset.y)}
      onListRef={onListRef}
    />
  );
}

const styles = StyleSheet.create({
  title: { ...textStyles.title, paddingHorizontal: 10, paddingTop: 12 },
  ground: { backgroundColor: palette.card },
  onGround: { borderColor: palette.page, backgroundColor: palette.page },
  heading: { flex: 1, minWidth: 0, paddingTop: 8 },
  link: { flexDirection: 'row', alignItems: 'center', minHeight: 44 },
  name: { ...textStyles.heading, flexShrink: 1 },
  // Lets the chips scroll out to the edge of the window, although they start in line with the name.
  below: { marginHorizontal: -10 },
});
