/*
 * Shows a preview of each kind of list that a member has, with product suggestions in between.
 * Each time the screen gains focus, it requests the wishlists, the earlier purchases and the
 * awaited products anew, and sets a timestamp. The answers come back through the store and hooks,
 * while the timestamp goes down to the wishlist previews, which load their own products whenever
 * it changes. Adding a suggested product renews only the timestamp, so the previews reload without
 * the lists being requested again.
 */
import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffect, useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useSelector } from 'react-redux';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { HeaderBlueBg } from '@/components/header/HeaderBlueBg';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import EmptyList from '@/components/kit/EmptyList';
import { HalfRoundButton } from '@/components/kit/HalfRoundButton';
import { NetErrorButton } from '@/components/kit/NetErrorButton';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { useWishlistSheet } from '@/components/listing/grid/useWishlistSheet';
import { Shimmer } from '@/components/loading/Shimmer';
import { ListedProduct } from '@/components/product/ListedProduct';
import { useRecentlyViewed } from '@/components/product/useRecentlyViewed';
import { palette, textStyles } from '@/components/theme';
import { centeredColumn } from '@/components/theme/windowLayout';
import { canCreateWishlist } from '@/components/wishlist/askForWishlistName';
import { I18n } from '@/i18n';
import AppStore from '@/store/AppStore';
import type { RootState } from '@/store/reducers';
import WishListActions from '@/store/wishlist/slice';
import { TestIds } from '@/utils/testIds';
import { promptNewWishlist } from './changeLists';
import { ListPreview } from './ListPreview';
import { useWishlists } from './useWishlists';
import { SUGGESTION_COUNT, useWishlistSuggestions } from './useWishlistSuggestions';
import { WishlistPreview } from './WishlistPreview';

/**
 * Can be detached from the store because Redux's `dispatch` doesn't use `this`.
 */
const { dispatch } = AppStore;
const SCREEN = { screen_class: 'my list', screen_name: 'my list', content_group: 'my list' };

/** Loads all lists whenever the screen gains focus, and returns when that last happened. */
function useVisits(loadLists: () => void) {
  // 0 means that the screen has not had focus yet; the previews request nothing until the value is
  // set.
  const [shouldUpdate, setShouldUpdate] = useState(0);
  // The time serves as a value that differs from the one before. Two calls within the same
  // millisecond give the same number and cause only one reload.
  const update = useCallback(() => setShouldUpdate(Date.now()), []);
  const loadAll = useCallback(() => {
    // Read from the store when needed, not with `useSelector`. Otherwise the answers, which change
    // this page information, would give `loadAll` a new identity, and the focus effect below would
    // load everything again.
    const { pageInfo, notifyMePageInfo } = AppStore.getState().wishList;
    loadLists();
    dispatch(WishListActions.getBuyItAgainList({ ...pageInfo }, true));
    dispatch(WishListActions.getNotifyMe({ ...notifyMePageInfo }, true));
    update();
  }, [loadLists, update]);
  // Runs on each focus, and also when its callback changes while the screen has focus. So
  // `loadLists` must keep its identity between renders, or the lists would be requested over and
  // over.
  useFocusEffect(
    useCallback(() => {
      loadAll();
      // Without a delay, the timer fires right after the current work. If the screen loses focus
      // before that, the cleanup cancels it and no screen view is reported.
      const timer = setTimeout(() => FAEventLogger.sendScreenViewEvent(SCREEN, false));
      return () => clearTimeout(timer);
    }, [loadAll]),
  );
  // `loadAll` is for a retry, which needs everything again; `update` is for a change that affects
  // only the contents of the wishlists.
  return { shouldUpdate, update, loadAll };
}

/** Products that the member may like. */
function Suggestions({ onAdded }: { onAdded: () => void }) {
  // One object for as long as the component is mounted. The effect below depends on it, and a new
  // one in each render would report the same products repeatedly.
  const [list] = useState(() => FAEventLogger.getGeneralItemListData('myList'));
  const products = useWishlistSuggestions();
  const { heartProps, sheet } = useWishlistSheet(true, { itemListData: list, onOk: onAdded });
  // Reports the products when they arrive, in two kinds of event. Nothing is reported while they
  // are loading or if there are none.
  useEffect(() => {
    if (!products?.length) return;
    FAEventLogger.sendViewItemListEventLog(products, list.item_list_id);
    FAEventLogger.sendGeneralViewItemListEventLog({ ...list, products });
  }, [products, list]);
  // Placeholder of the same height, so that the member's own lists below don't move when the products arrive.
  if (!products) return <Shimmer width="100%" height={SUGGESTION_COUNT * ROW + GAP} />;
  // The fragment adds no view of its own, so each product is a direct child of the ScrollView's
  // content and gets the same gap as the previews around it.
  return (
    <>
      {products.map((product, index) => (
        <ListedProduct
          key={product.code}
          product={product}
          place={index + 1}
          itemListData={list}
          comeFrom="mylist"
          logFrom="mylist"
          heartProps={heartProps}
          reason={I18n.t('goodsCard.suggested')}
        />
      ))}
      {sheet}
    </>
  );
}

/** All lists of a member: earlier purchases, back-in-stock alerts, wishlists and recently viewed products. */
export default function Wishlist() {
  // `state` matters only while the member has no lists of their own: it decides between the retry
  // button and the empty message.
  const { lists, load, state } = useWishlists();
  // One selector for each value, so that the screen renders again only if one of them changes. A
  // selector that returned them together in a new object would cause a render on every change in
  // the store.
  const buyItAgainList = useSelector(({ wishList }: RootState) => wishList.buyItAgainList);
  const boughtCount = useSelector(({ wishList }: RootState) => wishList.pageInfo.totalCount);
  const awaited = useSelector(({ wishList }: RootState) => wishList.notifyMeList);
  const awaitedCount = useSelector(({ wishList }: RootState) => wishList.notifyMePageInfo.totalCount);
  // Its section is left out as long as this has no value.
  const viewedProducts = useRecentlyViewed('MYLIST');
  const navigation = useAppNavigation();
  const { bottom } = useSafeAreaInsets();
  // Passes on the `load` of the hook above, so the same function serves the focus effect and the
  // retry button.
  const { shouldUpdate, update, loadAll } = useVisits(load);
  // Undefined until the lists have loaded, in which case the preview is left out.
  const main = lists.find(({ isDefault }) => isDefault);
  // The default list doesn't count here. A member who has only that one still sees the empty
  // message under the heading for custom lists.
  const ownLists = lists.filter(({ isDefault }) => !isDefault);
  // The retry button replaces nothing that is already shown: if reloading fails while custom lists
  // are present, they stay. Whether another list can be created is decided with all lists,
  // including the default one.
  return (
    <View style={styles.page}>
      <PrimaryHeader
        title={I18n.t('myAccount.myList')}
        extraComponent={<HeaderBlueBg style={StyleSheet.absoluteFill} />}
      />
      <ScrollView contentContainerStyle={[styles.content, { paddingBottom: bottom + 90 }]}>
        <Text role="heading" style={styles.heading}>
          {I18n.t('wishlist.default')}
        </Text>
        <ListPreview
          isSmall
          id={TestIds.viewWishlistPreviewSmall}
          title={I18n.t('wishlist.buyItAgain')}
          total={boughtCount}
          products={buyItAgainList}
          onPress={() => navigation.singlePush('BuyItAgain', { comeFrom: 'wishList' })}
        />
        <ListPreview
          isSmall
          id={TestIds.viewWishlistPreviewSmall}
          title={I18n.t('wishlist.notifyMeListName')}
          total={awaitedCount}
          products={awaited.map(({ product }) => product)}
          onPress={() => navigation.singlePush('NotifyMe')}
        />
        {main && <WishlistPreview entry={main} allWishList={lists} shouldUpdate={shouldUpdate} />}
        {viewedProducts && (
          <ListPreview
            isSmall
            id={TestIds.viewWishlistPreviewSmall}
            title={I18n.t('wishlist.recentlyViewed')}
            {...viewedProducts}
            onPress={() => navigation.singlePush('RecentlyViewed')}
          />
        )}
        <Suggestions onAdded={update} />
        <Text role="heading" style={styles.heading}>
          {I18n.t('wishlist.custom')}
        </Text>
        <Text style={styles.note}>{I18n.t('wishlist.saveLimitation')}</Text>
        {ownLists.map((list) => (
          <WishlistPreview key={list.code} entry={list} allWishList={ownLists} shouldUpdate={shouldUpdate} />
        ))}
        {state === 'failed' && !ownLists.length && <NetErrorButton isPage onPress={loadAll} />}
        {state === 'loaded' && !ownLists.length && (
          <EmptyList showImage emptyWord={I18n.t('wishlist.emptyMsg')} emptyStyle={styles.none} />
        )}
      </ScrollView>
      {canCreateWishlist(lists) && (
        <HalfRoundButton
          testID={TestIds.btnNewWishlist}
          title={I18n.t('wishlist.newWishlist')}
          onPress={promptNewWishlist}
        />
      )}
    </View>
  );
}

/** Height of a suggested product. */
const ROW = 161;
/**
 * Space between the sections and around them; it is also part of the placeholder's height.
 * `Suggestions` can use it although it is declared further up, because it runs only after the
 * whole module has been evaluated.
 */
const GAP = 10;
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.page },
  content: { ...centeredColumn, gap: GAP, padding: GAP },
  heading: { ...textStyles.heading, marginTop: 8 },
  note: { ...textStyles.caption, marginTop: -6 },
  none: { marginBottom: 0, paddingTop: 16 },
});
