/*
 * Shows the products that the shopper has viewed as one paged list. The codes of those products
 * are fetched first, and each further page is then searched with the same codes, so that the pages
 * fit together even if more products are viewed meanwhile. The pages pass through the paged list
 * hook to the FlatList, which asks for more near its end. A new delivery destination starts the
 * list again, because the search depends on the cart's delivery mode and location.
 */
import { useRoute, type RouteProp } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { FlatList, StyleSheet, Text } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useSelector } from 'react-redux';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import EmptyList from '@/components/kit/EmptyList';
import { NetErrorButton } from '@/components/kit/NetErrorButton';
import { usePagedList } from '@/components/kit/usePagedList';
import { useWishlistSheet } from '@/components/listing/grid/useWishlistSheet';
import { useDestination } from '@/components/listing/useDestination';
import { getViewedProductList } from '@/components/product/getViewedProductList';
import { ListedProduct } from '@/components/product/ListedProduct';
import { fetchRecentlyViewedCodes } from '@/components/product/useRecentlyViewed';
import { textStyles } from '@/components/theme';
import { centeredColumn } from '@/components/theme/windowLayout';
import { useReportListView } from '@/custom-module/products/useReportListView';
import { I18n } from '@/i18n';
import type { RouteParams } from '@/navigation/params';
import type { ApiError } from '@/services/http/options';
import { ProductApi } from '@/services/product/ProductApi';
import type { Product } from '@/services/product/records';
import AppStore from '@/store/AppStore';
import type { RootState } from '@/store/reducers';
import { isCC, isHD } from '@/utils/cart/modes';
import { searchLocationParams } from '@/utils/listing/stockLocationParams';
import { TestIds } from '@/utils/testIds';
import { WishlistPageLayout } from './WishlistPageLayout';

const SCREEN = { screen_class: 'my list', screen_name: 'my list_recently view', content_group: 'my list' };
const IDS = { link: TestIds.btnWishlistRecentlyviewedTouchableOpacity1 };
/**
 * Upper limit for paging. With 25 products a page, the list ends after 150 products at the latest,
 * however many the search finds.
 */
const PAGES = 6;
/**
 * Shared by all pages of the list. Page numbers only fit together if the page size and sort order
 * stay the same from one request to the next.
 */
const REQUEST = { pageSize: 25, fields: 'PRODUCT_CAROUSEL', sort: 'productCode', ignoreSort: true };

/**
 * What it takes to request a page. Pages count from 0, and the codes travel along from page to
 * page.
 */
interface Next {
  page: number;
  /** The products that had been viewed when the list was opened. */
  codes: readonly string[];
}

/**
 * Without codes there is nothing to search for, so it answers with an empty page and a total of 0,
 * which makes the list show its empty message. An answer without `next` ends the paging.
 */
async function loadPage({ page, codes }: Next) {
  if (!codes.length) return { items: [], total: 0 };
  // Read from the store at the time of each request, so a page that is loaded later uses the cart
  // as it is then.
  const { currentCart } = AppStore.getState().cart;
  const result = await ProductApi.searchProductList({
    ...REQUEST,
    currentPage: page,
    query: codes.join(' '),
    stockDeliveryMode: isCC(currentCart) ? 'ClickAndCollect' : isHD(currentCart) ? 'HomeDelivery' : undefined,
    ...searchLocationParams(currentCart),
  });
  // `page` counts from 0, but `totalPages` is a count. With 3 pages in total, page 1 leads to page
  // 2 (2 < 3), and page 2 is the last (3 < 3 fails). With 9, the limit of 6 ends the list after
  // page 5. Missing pagination counts as 0 pages, so nothing follows.
  const hasMore = page + 1 < Math.min(PAGES, result.pagination?.totalPages ?? 0);
  return {
    items: getViewedProductList(result, codes),
    total: codes.length,
    next: hasMore ? { page: page + 1, codes } : undefined,
  };
}

function useViewed() {
  const lang = useSelector(({ base }: RootState) => base.session?.lang);
  const viewedProducts = usePagedList<Product, Next>({
    key: lang,
    idOf: ({ code }) => code,
    // The first request has no `next` and must fetch the codes; later ones already carry them.
    // Both cases become a promise of the same shape, so one chain serves them. The result is
    // handed over through `resolve` and not returned, hence the `void`.
    load: (next, resolve) =>
      void (next ? Promise.resolve(next) : fetchRecentlyViewedCodes().then((codes) => ({ page: 0, codes })))
        .then(loadPage)
        .then(resolve, ({ message, code }: ApiError) => {
          // Handles a failure of the codes as well as of the search. `resolve` must be called here
          // too, without a page, or the hook would never learn that the request has ended.
          FAEventLogger.sendErrorMessageEventLog({ message, error_code: code });
          resolve();
        }),
  });
  const { refresh } = viewedProducts;
  const destination = useDestination();
  // Runs on mount and whenever the destination changes. As long as the destination is undefined,
  // there is nothing to react to. `refresh` is a dependency, so it has to keep its identity
  // between renders, or each render would start the list again.
  useEffect(() => {
    if (destination !== undefined) refresh();
  }, [destination, refresh]);
  return viewedProducts;
}

/** The products that the shopper has viewed most recently. */
export default function RecentlyViewed() {
  // The page can be opened without any parameters, as the overview of all lists does.
  const { itemListData, previous_page } = useRoute<RouteProp<RouteParams, 'RecentlyViewed'>>().params ?? {};
  // `loadMore` has two callers: scrolling, but only in the state "loaded", and the button below
  // the list after a failure. Scrolling therefore doesn't repeat a failed request by itself.
  const { items: products, total, state, refresh, loadMore } = useViewed();
  // Kept in state so that the rows, the sheet and the reports share one object for as long as the
  // page is mounted.
  const [list] = useState(() => FAEventLogger.getGeneralItemListData('myListRecentlyViewed'));
  const { heartProps, sheet } = useWishlistSheet(true, { itemListData: list });
  const { bottom } = useSafeAreaInsets();
  useEffect(() => FAEventLogger.sendScreenViewEvent(SCREEN, false), []);
  // List data handed over by the previous page takes precedence in this report, while the rows use
  // the page's own.
  useReportListView(products, { ...(itemListData ?? list), previousRouteName: previous_page });

  // Until there are products, the layout gets undefined as its child and shows its loading
  // indicator or retry button instead. An empty array is truthy, so it does reach the FlatList and
  // its empty message.
  return (
    <WishlistPageLayout title={I18n.t('wishlist.recentlyViewed')} state={state} refresh={refresh}>
      {products && (
        <>
          <FlatList
            data={products}
            keyExtractor={({ code = '' }) => code}
            renderItem={({ item, index }) => (
              <ListedProduct
                product={item}
                place={index + 1}
                itemListData={list}
                comeFrom="recentlyview"
                logFrom="recentlyview"
                heartProps={heartProps}
                ids={IDS}
              />
            )}
            initialNumToRender={6}
            maxToRenderPerBatch={4}
            onEndReached={() => state === 'loaded' && loadMore()}
            onEndReachedThreshold={1}
            contentContainerStyle={[styles.rows, { paddingBottom: bottom + 16 }]}
            ListEmptyComponent={
              total === 0 ? <EmptyList showImage emptyWord={I18n.t('wishlist.noneViewed')} /> : undefined
            }
            ListFooterComponent={
              state === 'failed' ? (
                <NetErrorButton onPress={loadMore} isBelow />
              ) : (
                <Text style={styles.note}>{I18n.t('wishlist.msg')}</Text>
              )
            }
          />
          {sheet}
        </>
      )}
    </WishlistPageLayout>
  );
}

/**
 * The list overrides the bottom padding of `rows`: with an inset of 34, it becomes 50 instead of
 * 10.
 */
const styles = StyleSheet.create({
  rows: { ...centeredColumn, gap: 10, padding: 10 },
  note: { ...textStyles.caption, paddingVertical: 16, textAlign: 'center' },
});
