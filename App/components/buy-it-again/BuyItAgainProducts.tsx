/*
 * Loads the products that a member has bought and lists them with a category bar, a sort menu and
 * wishlist hearts. A change of sort order goes through the request, whereas a category only
 * filters the products that are already loaded. Screen and list views are reported by effects that
 * read the latest props, and the early returns for loading, failure and an empty answer come after
 * all hooks.
 */
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { FlatList, StyleSheet, Text, View } from 'react-native';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import type { ItemListRef } from '@/analytics/events/records';
import EmptyList from '@/components/kit/EmptyList';
import HomeLoading from '@/components/kit/HomeLoading';
import { NetErrorButton } from '@/components/kit/NetErrorButton';
import { useAnswer } from '@/components/kit/useAnswer';
import { useWishlistSheet } from '@/components/listing/grid/useWishlistSheet';
import { SorterFilterBar } from '@/components/listing/sorting/SorterFilterBar';
import { ListedProduct, type ListedProductTestIds } from '@/components/product/ListedProduct';
import { textStyles } from '@/components/theme';
import { centeredColumn } from '@/components/theme/windowLayout';
import { I18n } from '@/i18n';
import type { Product } from '@/services/product/records';
import { WishlistApi } from '@/services/wishlist/WishlistApi';
import { getBuyItAgainCategoryBar } from '@/utils/listing/categoryFacet';
import { productCountText } from '@/utils/listing/productCountText';
import { TestIds, testID } from '@/utils/testIds';
import { BuyItAgainCategoryTagBar } from './CategoryTags';

/**
 * Asks for a single page of 100; nothing here requests a second one.
 */
const ALL_PRODUCTS = { maxNoOfProducts: 100, currentPage: 0, pageSize: 100 };

/** The products that the member has bought, in the latest sort order. */
function useBoughtProducts() {
  // Undefined until the shopper picks an order, so the first request names none.
  const [sort, setSort] = useState<string>();
  const purchases = useAnswer({
    key: 'bought',
    refreshKey: sort,
    // An answer without data becomes an empty object, which leads to the empty list instead of
    // endless loading.
    request: async () => (await WishlistApi.getBuyItAgainList({ ...ALL_PRODUCTS, sort })).data ?? {},
  });
  return { ...purchases, setSort };
}

const SCREEN = { screen_class: 'my list', screen_name: 'my list_buy it again', content_group: 'my list' };

/**
 * Matches the code or name at any category level, so a product is found under its parent
 * categories too. A product without levels appears only under `all`.
 */
const isInCategory = (category: string) => (product: Product) =>
  category === 'all' || product.categoryNameLevels?.some(({ code, name }) => [code, name].includes(category));

interface Props {
  /** The name of the list in analytics, and that of the list from which it was opened. */
  list: ItemListRef;
  /**
   * Defaults to `list`, for a list that wasn't opened from another one.
   */
  itemListData?: ItemListRef;
  /** The name of the list in messages and in the cart. */
  comeFrom?: string;
  /** False while another tab covers the list, and on a page whose analytics count only the chosen products. */
  countsViews?: boolean;
  /** Test IDs, for screens that have their own. */
  countID?: string;
  ids?: ListedProductTestIds;
}

/** The products that the member has bought before, with a button to buy each of them again. */
export default function BuyItAgainProducts({
  list,
  itemListData = list,
  comeFrom = 'buyItAgain',
  countsViews = true,
  ...named
}: Props) {
  const { answer, state, refresh, setSort } = useBoughtProducts();
  const [category, setCategory] = useState('all');
  const [sortIndex, setSortIndex] = useState(0);
  // Null while the loading, error or empty view is shown, hence the optional call in
  // `scrollToTop`.
  const rows = useRef<FlatList<Product>>(null);
  // Hearts are reported under this list, even when the products carry the name of the list that
  // led here.
  const { heartProps, sheet } = useWishlistSheet(true, { itemListData: list });
  // An effect event sees the current `countsViews` without making it a dependency, so the effect
  // below runs only on mount.
  const reportOpening = useEffectEvent(() => {
    if (countsViews) FAEventLogger.sendScreenViewEvent(SCREEN, false);
  });
  useEffect(() => reportOpening(), []);
  const products = answer?.products;
  // `useIsFocused` must stay first in this condition: after an `&&` it could be skipped, and React
  // needs the same hooks in every render.
  const isSeen = useIsFocused() && countsViews && Boolean(products?.length);
  // Reported once per visit, even if the products are sorted again.
  const report = useEffectEvent(() => FAEventLogger.sendGeneralViewItemListEventLog({ ...itemListData, products }));
  // Sorting leaves `isSeen` true while products remain, so nothing is sent again. Leaving the
  // screen and coming back makes it false and then true, which counts as a new visit.
  useEffect(() => {
    if (isSeen) report();
  }, [isSeen]);

  const scrollToTop = () => rows.current?.scrollToOffset({ offset: 0 });
  // The full-page error is only for a failure without any answer. If a later request fails while
  // an answer is held, the products stay and a smaller button appears above them.
  if (!answer) return state === 'failed' ? <NetErrorButton isPage onPress={refresh} /> : <HomeLoading />;
  // Concerns the whole answer, not the category: a category without matches still shows the bars,
  // so the shopper can pick another.
  if (!products?.length)
    return (
      <View {...testID(TestIds.txtYourCartEmpty)}>
        <EmptyList showImage emptyWord={I18n.t('emptyList.noItems')} />
      </View>
    );
  // The place passed to each product counts within this filtered list, so the same product can
  // have another place in another category.
  const visibleProducts = products.filter(isInCategory(category));
  // Built from the whole answer, not from the visible products, so the bar doesn't depend on what
  // the filter has left.
  const categories = getBuyItAgainCategoryBar(answer, category);
  return (
    <>
      {!!categories?.length && (
        <BuyItAgainCategoryTagBar
          items={categories}
          itemOnPress={(code) => {
            // The list keeps its scroll offset when its data changes, so it is moved back to the
            // top for the new selection.
            setCategory(code);
            scrollToTop();
          }}
        />
      )}
      <View style={styles.head}>
        <Text {...testID(named.countID ?? TestIds.txtTotalItems)} style={styles.count}>
          {productCountText(visibleProducts.length)}
        </Text>
        <SorterFilterBar
          cameFrom="buyItAgain"
          sortIndex={sortIndex}
          showSortModal
          hideFilter
          onChangeSort={([sort], index) => {
            // The index marks the choice in the bar, while the sort value goes to the request.
            setSortIndex(index);
            setSort(sort ?? '');
            scrollToTop();
          }}
        />
      </View>
      {state === 'failed' && <NetErrorButton onPress={refresh} isBelow />}
      <FlatList
        ref={rows}
        data={visibleProducts}
        keyExtractor={({ code = '' }) => code}
        renderItem={({ item, index }) => (
          <ListedProduct
            product={item}
            place={index + 1}
            itemListData={itemListData}
            comeFrom={comeFrom}
            logFrom="buyitagain"
            heartProps={heartProps}
            ids={named.ids}
          />
        )}
        initialNumToRender={6}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={styles.rows}
        ListFooterComponent={<Text style={styles.note}>{I18n.t('wishlist.theRestNotSale')}</Text>}
      />
      {sheet}
    </>
  );
}

/**
 * The head and the rows share `centeredColumn`, so they stay aligned on wide windows.
 */
const styles = StyleSheet.create({
  head: {
    ...centeredColumn,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: 16,
  },
  count: textStyles.caption,
  rows: { ...centeredColumn, gap: 10, padding: 10 },
  note: { ...textStyles.caption, paddingVertical: 16, textAlign: 'center' },
});
