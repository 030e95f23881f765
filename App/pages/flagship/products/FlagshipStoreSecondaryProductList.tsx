/*
 * Shows the products of one category in a sortable, filterable list, with a bar of tags for
 * switching to its subcategories. `useStoreProducts` holds the current choice of category, sort
 * order and filters, and a tag press changes that choice, which then decides the products, the
 * initial query and the selected tag. The tags themselves are requested after the first response
 * for the page's own category, because the request is made from that response. They stay the same
 * while the shopper moves between them.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { ItemListRef } from '@/analytics/events/records';
import EmptyList from '@/components/kit/EmptyList';
import { NetErrorButton } from '@/components/kit/NetErrorButton';
import { useAnswer } from '@/components/kit/useAnswer';
import type { GridHandle } from '@/components/listing/grid/GoodsList';
import { ProductGridSkeleton } from '@/components/listing/grid/ProductGridSkeleton';
import { SorterFilterGoodsList } from '@/components/listing/SorterFilterGoodsList';
import { textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { categoryValuesOf } from '@/services/flagship/storeProducts';
import { useLazyGetFlagShipStoreCategoriesByFacetsQuery } from '@/store/product/productApi';
import { getFlagshipstoreProductListQuery } from '@/utils/flagship/storeQuery';
import { TypeOfItemFilter } from '@/utils/listing/ItemFilterModels';
import type { StoreId } from '../useFlagshipStore';
import { CategoryTag, FlagshipCategoryTagBar } from './FlagshipCategoryTagBar';
import { useStoreProducts } from './useStoreProducts';

export interface StoreListProps extends StoreId {
  titleName: string;
  categoryCode?: string;
  destination?: string;
  numColumns?: number;
  /**
   * Names the list in analytics events.
   */
  itemListData: ItemListRef;
  /** Called with the scroll position of the list. */
  onScrolled: (offset: number) => void;
  /**
   * Receives null when the list goes away, as React refs do.
   */
  onListRef: (list: GridHandle | null) => void;
}

/** A store's products in one category, as a single list with sorting and filters. */
export function FlagshipStoreSecondaryProductList(props: StoreListProps) {
  const { storeCode, storeMode, categoryCode, titleName, itemListData, numColumns, onScrolled, onListRef } = props;
  const list = useStoreProducts(props);
  const { choice, products, response } = list;
  /** The response for the page's own category, whichever one is selected. */
  const all = list.wholeOf(categoryCode);

  // The trigger changes no state until it is called, so nothing is requested before `useAnswer`
  // has a key.
  const [findCategories] = useLazyGetFlagShipStoreCategoriesByFacetsQuery();
  // Loaded only once, from the first response.
  const tags =
    useAnswer({
      key: all && storeCode,
      isPublic: true,
      // The key is undefined until `all` exists, which holds the request back. The second argument
      // prefers a cached answer, and `unwrap` turns an error into a rejection. Without an answer
      // `tags` is empty and the bar is left out, but the products still appear.
      request: () => findCategories({ facetValues: all && categoryValuesOf(all), categoryCode }, true).unwrap(),
    }).answer ?? [];
  const total = response?.pagination?.totalResults ?? 0;
  // Also true for a whole store, where both codes are undefined.
  const isAll = choice.code === categoryCode;
  // Filters change the count of the selected tag only. If it has 40 products and the filters leave
  // 12, it shows 12, while the other tags keep their unfiltered counts. Until the filtered
  // products are there, it keeps its own count too.
  const counted = tags.map((tag) =>
    choice.query && products && tag.code === choice.code ? { ...tag, count: total } : tag,
  );
  /** Shows another category, without the selected filters, which it may not have. */
  const showCategory = (code?: string) => list.choose({ code, sort: choice.sort });
  // The "all" tag follows the same rule: it shows the filtered total only while it is selected,
  // and otherwise the total of the page's own category, or 0 before that is known.
  const bar = tags.length > 0 && (
    <FlagshipCategoryTagBar
      categoryFilter={counted}
      currentCategoryCode={choice.code ?? ''}
      onCategoryFilterTagPress={({ code }) => showCategory(code)}
      ListHeaderComponent={
        <CategoryTag
          category={{
            name: I18n.t('flagshipStore.allItems'),
            count: isAll && choice.query && products ? total : (all?.pagination?.totalResults ?? 0),
          }}
          isSelected={isAll}
          onPress={() => showCategory(categoryCode)}
        />
      }
    />
  );
  return (
    <SorterFilterGoodsList
      currentStoreCode={storeCode}
      {...list.grid}
      filterType={TypeOfItemFilter.Category}
      filterValue={choice.code}
      initialQuery={getFlagshipstoreProductListQuery(storeCode, choice.code, storeMode)}
      itemListData={itemListData}
      onScroll={({ nativeEvent }) => onScrolled(nativeEvent.contentOffset.y)}
      onListRef={(handle) => {
        // This prop replaces the `onListRef` that `list.grid` has just spread, so the handle has
        // to be passed on to it here as well as to the parent.
        list.grid.onListRef(handle);
        onListRef(handle);
      }}
      ListHeaderComponent={() => (
        <View>
          <Text role="heading" numberOfLines={2} style={styles.title}>
            {titleName}
          </Text>
          {bar}
        </View>
      )}
      renderCategoryBar={() => bar}
      ListEmptyComponent={
        products ? (
          <EmptyList showImage emptyWord={I18n.t('emptyList.noItem')} />
        ) : list.hasFailed ? (
          <NetErrorButton onPress={list.loadMore} isBelow />
        ) : (
          <ProductGridSkeleton paddingTop={10} columnCount={numColumns} />
        )
      }
    />
  );
}

const styles = StyleSheet.create({ title: { ...textStyles.title, paddingHorizontal: 10, paddingTop: 12 } });
