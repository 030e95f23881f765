/*
 * Shows the products of one wishlist, with tabs to change to another. The route's parameters
 * decide which list is current; its code then drives the hook that loads, sorts, filters and pages
 * the products. Tapping a tab only changes the parameters, and everything else follows from that.
 * Products can be removed one by one, or selected and added to the cart together, and the
 * selection mode changes the head, the rows and the button at the bottom.
 */
import { useRoute, type RouteProp } from '@react-navigation/native';
import { useCallback, useEffect, useMemo, useState } from 'react';
import { FlatList, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { BuyItAgainCategoryTagBar } from '@/components/buy-it-again/CategoryTags';
import { HeaderBlueBg } from '@/components/header/HeaderBlueBg';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import EmptyList from '@/components/kit/EmptyList';
import { HalfRoundButton } from '@/components/kit/HalfRoundButton';
import HomeLoading from '@/components/kit/HomeLoading';
import { NetErrorButton } from '@/components/kit/NetErrorButton';
import { Touchable } from '@/components/kit/Touchable';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { CategoryModal } from '@/components/listing/sorting/CategoryModal';
import { palette, textStyles } from '@/components/theme';
import { centeredColumn } from '@/components/theme/windowLayout';
import { I18n } from '@/i18n';
import type { RouteParams } from '@/navigation/params';
import type { Product } from '@/services/product/records';
import AppStore from '@/store/AppStore';
import { productCountText } from '@/utils/listing/productCountText';
import { TestIds, testID } from '@/utils/testIds';
import { removeFromListWithUndo } from './removeFromListWithUndo';
import { useDoubleTaps } from './useDoubleTaps';
import { useSelection } from './useSelection';
import { useWishlistProducts } from './useWishlistProducts';
import { useWishlists } from './useWishlists';
import { WishlistButtons } from './WishlistButtons';
import { WishlistCheckbox } from './WishlistCheckbox';
import { WishlistRow } from './WishlistRow';
import { WISHLIST_TABS_HEIGHT, WishlistTabs } from './WishlistTabs';

/** The member's lists, the default one first, and the list that the page shows. */
function useCurrentList() {
  // The default covers a page that was opened without parameters.
  const { params = {} } = useRoute<RouteProp<RouteParams, 'WishlistDetail'>>();
  const { lists: all, load, hasFailed } = useWishlists();
  // Usually the previous screen has filled the store, and then nothing is requested. The store is
  // read directly, so a list that is emptied later doesn't trigger a load here.
  useEffect(() => {
    if (!AppStore.getState().wishList.wishList.length) load();
  }, [load]);
  // Two filters keep the order within each group. The default list comes first and is thereby also
  // the fallback below.
  const lists = [...all.filter(({ isDefault }) => isDefault), ...all.filter(({ isDefault }) => !isDefault)];
  // `listCode` is set by the tabs, so it takes precedence over the list that the page was opened
  // with. If no list has that code, for example after a deletion, the first one is shown. Without
  // lists, the result is undefined.
  const list = lists.find(({ code }) => code === (params.listCode ?? params.wishlist?.code)) ?? lists[0];
  // The products handed over belong to the list that the page was opened with. If it was opened
  // with list A and the tab of B is tapped, the codes differ and they are not used. Entries
  // without a product are dropped.
  const knownList =
    params.wishlist?.code === list?.code ? params.entry?.flatMap(({ product }) => product ?? []) : undefined;
  return { lists, list, knownList, load, hasFailed };
}

/**
 * The sort orders accepted from the shop; others that it offers are left out of the menu.
 */
const SORTS = ['bestOffer', 'price-asc', 'price-desc'];
/**
 * Returns a function that picks the test ID for a category: `all` for the entry that shows
 * everything, `one` for the rest.
 */
const idOfCategory = (one: string, all: string) => (code?: string | number) => (code === 'all' ? all : one);

/** The products of one of the member's wishlists. */
export default function WishlistDetail() {
  const { lists, list, knownList: known, load, hasFailed } = useCurrentList();
  const code = list?.code ?? '';
  const wishlistProducts = useWishlistProducts(code, known);
  const { items: products, overview, update, state } = wishlistProducts;
  // `selected` has two kinds of "nothing": undefined when the page is not in selection mode, and
  // an empty array when it is but no product is ticked. The array is truthy, so `selected` alone
  // tells the modes apart.
  const { selected, setSelected, isSelected, tick, isAdding, addAll } = useSelection();
  // How far the list has scrolled beneath the tabs, from 0 to 1. It stays 0 until the offset
  // exceeds the height of the tabs, is 0.5 after 4 more points and 1 after 8. Because it is
  // clamped, further scrolling sets the same value and causes no more renders.
  const [depth, setDepth] = useState(0);
  const navigation = useAppNavigation();
  const { bottom } = useSafeAreaInsets();
  const isSecondTap = useDoubleTaps();
  // Ignores the second of two quick taps. The callback keeps the code of the list from which the
  // product was removed, so the right list is updated even if another tab is open by then.
  // `useCallback` gives all rows the same function between renders.
  const remove = useCallback(
    (product: Product) => {
      if (!isSecondTap()) void removeFromListWithUndo(code, product, () => update(code));
    },
    [code, update, isSecondTap],
  );

  const isDefault = list?.isDefault === true;
  const name = isDefault ? I18n.t('wishlist.wishList') : (list?.name ?? '');
  // Keeps its identity until another list is shown or the list is renamed, so the rows get the
  // same object on each render.
  const itemListData = useMemo(
    () =>
      FAEventLogger.getGeneralItemListData(isDefault ? 'myListDefaultWishlist' : 'myListCustomWishlist', {
        wishlistName: name,
      }),
    [isDefault, name],
  );

  // The menu shows texts and reports a position, so this array must have the same order for both.
  // If the shop offers price-asc and an unlisted order, the result is recentAdded and price-asc,
  // and position 1 means price-asc. A current order that is not in it is shown as position 0.
  const sorts = ['recentAdded', ...(overview?.sorts.filter((sort) => SORTS.includes(sort)) ?? [])];
  const categories =
    overview?.categories.map((value) => ({ ...value, selected: value.code === wishlistProducts.category })) ?? [];
  // An entry that the shop doesn't supply. Choosing it clears the category, so it counts as
  // selected when none is set. Until the overview arrives, its count is the number of products
  // loaded so far.
  const all = {
    code: 'all',
    name: I18n.t('wishlist.All'),
    count: overview?.total ?? products?.length,
    selected: !wishlistProducts.category,
  };

  // Products stay visible if a later request fails; the retry button then appears above them
  // instead of filling the page. Outside selection mode, a row gets undefined for `isChecked`, not
  // false, so it can tell the two apart.
  return (
    <View style={styles.page}>
      <PrimaryHeader
        title={name}
        asideWidth={96}
        right={list && <WishlistButtons list={list} lists={lists} />}
        extraComponent={<HeaderBlueBg style={StyleSheet.absoluteFill} />}
      />
      {lists.length > 0 && (
        <WishlistTabs
          lists={lists}
          shown={code}
          depth={depth}
          show={(listCode) => {
            // Ends the selection mode first, as the ticked products belong to the list that is
            // being left.
            setSelected(undefined);
            navigation.setParams({ listCode });
          }}
        />
      )}
      <View style={styles.body}>
        {/* Until the categories have loaded, "All" keeps their place, or the products already shown would move down. */}
        {(overview ? categories.length > 0 : !!products?.length) && (
          <BuyItAgainCategoryTagBar
            items={[all, ...categories]}
            countsAll
            tagID={idOfCategory(TestIds.btnWishlistDetailPressable2, TestIds.btnWishlistDetailPressable1)}
            rowID={idOfCategory(TestIds.btnWishlistDetailPressable12, TestIds.btnWishlistDetailPressable11)}
            itemOnPress={(category) => wishlistProducts.choose(category === 'all' ? undefined : category)}
          />
        )}
        {!!products?.length && (
          <View style={styles.head}>
            {selected ? (
              <WishlistCheckbox
                label={I18n.t('wishlist.selectAll')}
                checked={products.every(isSelected)}
                onChange={(isChecked) => setSelected(isChecked ? products : [])}
              />
            ) : (
              <Text style={styles.count}>{productCountText(wishlistProducts.total ?? products.length)}</Text>
            )}
            <View style={styles.tools}>
              {!selected && (
                <CategoryModal
                  data={sorts.map((sort) => I18n.textOf(`sorterFilterBar.${sort}`))}
                  activityIndex={Math.max(0, sorts.indexOf(wishlistProducts.sort))}
                  handler={(_, chosen) => wishlistProducts.setSort(sorts[chosen] ?? '')}
                  bgColor={palette.card}
                  activityTintColor={palette.text}
                />
              )}
              <Touchable
                {...testID(TestIds.btnWishlistDetailSelect)}
                onPress={() => setSelected(selected ? undefined : [])}
                style={styles.select}
              >
                <Text style={styles.link}>{I18n.t(selected ? 'wishlist.cancel' : 'wishlist.select')}</Text>
              </Touchable>
            </View>
          </View>
        )}
        {(state === 'failed' || hasFailed) && (
          <NetErrorButton
            {...(products ? { isBelow: true } : { isPage: true })}
            onPress={() => {
              // If the list was deleted on another phone, only the reloaded lists lead on.
              load();
              // If the lists themselves failed to load, reloading them is enough for this tap.
              // Otherwise the products are requested again as well.
              if (!hasFailed) wishlistProducts.refresh();
            }}
          />
        )}
        {/* While products load, a loading overlay covers the app. */}
        {!list && state === 'loading' && !hasFailed && <HomeLoading />}
        {products && (
          <FlatList
            data={products}
            keyExtractor={(product) => product.code ?? ''}
            renderItem={({ item, index }) => (
              <WishlistRow
                product={item}
                place={index + 1}
                itemListData={itemListData}
                remove={remove}
                isChecked={selected && isSelected(item)}
                tick={tick}
              />
            )}
            initialNumToRender={6}
            onEndReached={wishlistProducts.loadMore}
            onScroll={({ nativeEvent: { contentOffset } }) =>
              setDepth(Math.min(1, Math.max(0, (contentOffset.y - WISHLIST_TABS_HEIGHT) / 8)))
            }
            scrollEventThrottle={16}
            contentContainerStyle={[styles.rows, { paddingBottom: bottom + (selected ? 90 : 16) }]}
            ListEmptyComponent={
              state === 'loaded' ? <EmptyList showImage emptyWord={I18n.t('wishlist.nothingHere')} /> : undefined
            }
            ListFooterComponent={
              products.length ? <Text style={styles.note}>{I18n.t('wishlist.theRestNotSale')}</Text> : undefined
            }
          />
        )}
      </View>
      {selected && (
        <HalfRoundButton
          title={`${I18n.t('accessibility_add_to_cart')} (${selected.length})`}
          disabled={isAdding || !selected.length}
          onPress={addAll}
        />
      )}
    </View>
  );
}

/**
 * The bottom padding of the rows is not set here because it depends on the inset and the mode:
 * with an inset of 34 it is 50, or 124 in selection mode, when the button is shown.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.page },
  body: { flex: 1, overflow: 'hidden' },
  head: {
    ...centeredColumn,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: 16,
  },
  count: textStyles.caption,
  tools: { flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: 12 },
  select: { minHeight: 44, justifyContent: 'center' },
  link: textStyles.link,
  rows: { ...centeredColumn, gap: 10, paddingHorizontal: 10 },
  note: { ...textStyles.caption, paddingVertical: 16, textAlign: 'center' },
});
