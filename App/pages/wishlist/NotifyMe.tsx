/*
 * Lists the products with a stock alert in up to two sections, those back in stock and those still
 * out. `useStockAlertProducts` supplies the products, both groups, the loading state and the
 * actions; the page turns them into sections and passes the actions on to the layout, the rows and
 * the retry button. Until `products` is there, only the layout is drawn, with the state to go by.
 * The analytics data in `list` is shared by the view event, the rows and the wishlist sheet.
 */
import { useEffect, useState } from 'react';
import { SectionList, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { HeaderBlueBg } from '@/components/header/HeaderBlueBg';
import EmptyList from '@/components/kit/EmptyList';
import { NetErrorButton } from '@/components/kit/NetErrorButton';
import { useWishlistSheet } from '@/components/listing/grid/useWishlistSheet';
import { ListedProduct } from '@/components/product/ListedProduct';
import { palette, textStyles } from '@/components/theme';
import { centeredColumn } from '@/components/theme/windowLayout';
import { I18n } from '@/i18n';
import { MessageCatalog } from '@/services/base/MessageCatalog';
import { productCountText } from '@/utils/listing/productCountText';
import { TestIds, testID } from '@/utils/testIds';
import { useStockAlertProducts } from './useStockAlertProducts';
import { WishlistPageLayout } from './WishlistPageLayout';

const SCREEN = { screen_class: 'my list', screen_name: 'my list_notify me', content_group: 'my list' };
const IDS = {
  link: TestIds.btnNotifyProduct,
  name: TestIds.txtNotifyProductName,
  remove: TestIds.btnNotifyRemove,
};

/**
 * One header serves both sections, and `isBack` chooses its texts, test ids and colours.
 */
interface HeadProps {
  isBack: boolean;
  total: number;
}

function SectionHeader({ isBack, total }: HeadProps) {
  // False adds no style, so the section of products still out keeps the default text colours.
  const onDark = isBack && styles.onDark;
  return (
    <View style={styles.head}>
      {isBack && <HeaderBlueBg style={StyleSheet.absoluteFill} />}
      <Text
        {...testID(isBack ? TestIds.txtNotifyMeTotalItems : TestIds.txtNotifyDes)}
        role="heading"
        style={[styles.title, onDark]}
      >
        {I18n.t(isBack ? 'myAccount.backInStockTitle' : 'wishlist.notifyMeListName')}
      </Text>
      <Text {...testID(isBack ? TestIds.txtNotifyDes : TestIds.txtNotifyMeTotalItems)} style={[styles.count, onDark]}>
        {productCountText(total)}
      </Text>
    </View>
  );
}

/** Products that the member gets a notification about when they are back in stock. Those that are back come first. */
export default function NotifyMe() {
  const { products, back, out, total, state, refresh, loadMore, remove } = useStockAlertProducts();
  // Made once and kept in state, because it is a dependency of the effect below. A new object at
  // each render would send the view event each time.
  const [list] = useState(() => FAEventLogger.getGeneralItemListData('myListNotifyMe'));
  // The rows get `heartProps` and the sheet is drawn once beside the list, so one sheet serves
  // every heart.
  const { heartProps, sheet } = useWishlistSheet(true, { itemListData: list });
  const { bottom } = useSafeAreaInsets();
  useEffect(() => FAEventLogger.sendScreenViewEvent(SCREEN, false), []);
  // Runs again when `products` is replaced, and sends the whole list each time. An empty list is
  // not reported.
  useEffect(() => {
    if (products?.length) FAEventLogger.sendGeneralViewItemListEventLog({ ...list, products });
  }, [products, list]);

  // A group without products is left out with its header and note. If both are empty, the list has
  // no sections and shows its text for an empty list instead.
  const sections = [
    { isBack: true, data: back },
    { isBack: false, data: out },
  ].filter(({ data }) => data.length > 0);
  // After a failure, reaching the end of the list loads nothing, since that requires the state
  // `loaded`. This button is then the way to ask for more. In other states the value is false,
  // which the list's footer turns into undefined.
  const retryButton = state === 'failed' && <NetErrorButton onPress={loadMore} isBelow />;
  return (
    <WishlistPageLayout title={I18n.t('wishlist.notifyMeListName')} state={state} refresh={refresh}>
      {products && (
        <>
          <SectionList
            sections={sections}
            keyExtractor={({ code = '' }) => code}
            stickySectionHeadersEnabled={false}
            renderSectionHeader={({ section: { isBack, data } }) => (
              <SectionHeader isBack={isBack} total={total ?? data.length} />
            )}
            renderItem={({ item, index, section: { isBack } }) => (
              <ListedProduct
                product={item}
                place={index + 1}
                itemListData={list}
                comeFrom="notifyme"
                logFrom="notifyme"
                heartProps={heartProps}
                remove={remove}
                hasStockAlert={!isBack}
                ids={IDS}
              />
            )}
            renderSectionFooter={({ section: { isBack } }) => (
              <Text {...testID(isBack ? undefined : TestIds.txtNotifyDes)} style={styles.note}>
                {isBack ? MessageCatalog.getMessage('removeBackInStockMsg') : I18n.t('wishlist.notifyMeDescription')}
              </Text>
            )}
            initialNumToRender={6}
            maxToRenderPerBatch={4}
            onEndReached={() => state === 'loaded' && loadMore()}
            contentContainerStyle={[styles.rows, { paddingBottom: bottom + 16 }]}
            ListEmptyComponent={<EmptyList showImage emptyWord={I18n.t('wishlist.noneAwaited')} />}
            ListFooterComponent={retryButton || undefined}
          />
          {sheet}
        </>
      )}
    </WishlistPageLayout>
  );
}

/**
 * The page adds its own bottom padding after `rows`, so that one wins: an inset of 34 gives 50
 * instead of 10. `head` clips what overflows, which keeps the blue background inside the rounded
 * corners.
 */
const styles = StyleSheet.create({
  rows: { ...centeredColumn, gap: 10, padding: 10 },
  head: {
    gap: 2,
    paddingVertical: 10,
    paddingHorizontal: 16,
    borderRadius: 12,
    overflow: 'hidden',
    backgroundColor: palette.card,
  },
  title: textStyles.subheading,
  count: textStyles.caption,
  onDark: { color: palette.onDark },
  note: { ...textStyles.caption, paddingHorizontal: 16, paddingBottom: 8 },
});
