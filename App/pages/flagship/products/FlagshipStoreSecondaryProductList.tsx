import { useRef } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import type { ListPair } from '@/analytics/events/records';
import EmptyList from '@/components/kit/EmptyList';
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
import type { StoreId } from '../useStore';
import { CategoryTag, FlagshipCategoryTagBar } from './FlagshipCategoryTagBar';
import { useStoreProducts } from './useStoreProducts';

export interface StoreListProps extends StoreId {
  titleName: string;
  categoryCode?: string;
  destination?: string;
  numColumns?: number;
  itemListData: ListPair;
  /** Told how far the list is from its top. */
  onScrolled: (offset: number) => void;
  onListRef: (list: GridHandle | null) => void;
}

/** What a store sells in one category, as one list to sort and to narrow. */
export function FlagshipStoreSecondaryProductList(props: StoreListProps) {
  const { storeCode, storeMode, categoryCode, titleName, itemListData, numColumns, onScrolled, onListRef } = props;
  const list = useStoreProducts(props);
  const { choice, products, response, whole, all } = list;
  const grid = useRef<GridHandle>(null);
  const goToTop = () => grid.current?.scrollToOffset({ offset: 0, animated: false });

  const [findCategories] = useLazyGetFlagShipStoreCategoriesByFacetsQuery();
  // Built once, from what the list began with.
  const tags =
    useAnswer({
      key: all && storeCode,
      isPublic: true,
      ask: () => findCategories({ facetValues: all && categoryValuesOf(all), categoryCode }, true).unwrap(),
    }).answer ?? [];
  const total = response?.pagination?.totalResults ?? 0;
  const isAll = choice.categoryCode === categoryCode;
  const counted = tags.map((tag) =>
    choice.filterQuery && products && tag.code === choice.categoryCode ? { ...tag, count: total } : tag,
  );
  const show = (code?: string) => {
    goToTop();
    list.choose(code);
  };
  const bar = tags.length > 0 && (
    <FlagshipCategoryTagBar
      categoryFilter={counted}
      currentCategoryCode={choice.categoryCode ?? ''}
      onCategoryFilterTagPress={({ code }) => show(code)}
      ListHeaderComponent={
        <CategoryTag
          category={{
            name: I18n.t('flagshipStore.allItems'),
            count: isAll && choice.filterQuery && products ? total : (all?.pagination?.totalResults ?? 0),
          }}
          isSelected={isAll}
          onPress={() => show(categoryCode)}
        />
      }
    />
  );
  return (
    <SorterFilterGoodsList
      currentStoreCode={storeCode}
      goodsList={products}
      goodsListResponse={response}
      orgGoodsListResponse={whole}
      filterType={TypeOfItemFilter.Category}
      filterValue={choice.categoryCode}
      filterData={{ sortType: choice.sort }}
      showSortModal
      initialQuery={getFlagshipstoreProductListQuery(storeCode, choice.categoryCode, storeMode)}
      itemListData={itemListData}
      hasMore={products && list.hasMore}
      hasLoadMoreFailed={list.hasFailed}
      onLoadMore={list.loadMore}
      preloadPages={1}
      onScroll={({ nativeEvent }) => onScrolled(nativeEvent.contentOffset.y)}
      onListRef={(handle) => {
        grid.current = handle;
        onListRef(handle);
      }}
      onChangeSorterFilter={({ sort }) => {
        goToTop();
        if (sort) list.sortBy(sort);
      }}
      onApply={(result) => {
        goToTop();
        list.filter(result);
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
        ) : (
          !list.hasFailed && <ProductGridSkeleton paddingTop={10} columnCount={numColumns} />
        )
      }
    />
  );
}

const styles = StyleSheet.create({ title: { ...textStyles.title, paddingHorizontal: 10, paddingTop: 12 } });
