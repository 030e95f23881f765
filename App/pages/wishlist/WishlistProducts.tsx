/*
 * Shows one of the member's lists under a row of tabs and lets a single tap put its products into
 * the cart. The lists come from useWishlists, and the picked or first one supplies the code under
 * which useAnswer requests the products. That request walks through the pages one after another,
 * so the count, the rows and the button work on the same complete array. Until an answer arrives,
 * the page shows a loading view, or a retry button if the lists or the products failed to load.
 */
import { useEffect, useState } from 'react';
import { FlatList, StyleSheet, Text, View } from 'react-native';
import { addProductsToCart } from '@/components/cart/addProductsToCart';
import EmptyList from '@/components/kit/EmptyList';
import HomeLoading from '@/components/kit/HomeLoading';
import { NetErrorButton } from '@/components/kit/NetErrorButton';
import { RoundButton } from '@/components/kit/RoundButton';
import { useAnswer } from '@/components/kit/useAnswer';
import { useSingleFlight } from '@/components/kit/useSingleFlight';
import { ListedProduct } from '@/components/product/ListedProduct';
import { palette, textStyles } from '@/components/theme';
import { centeredColumn } from '@/components/theme/windowLayout';
import { I18n } from '@/i18n';
import type { Product } from '@/services/product/records';
import type { WishlistPage } from '@/services/wishlist/records';
import { WishlistApi } from '@/services/wishlist/WishlistApi';
import { productCountText } from '@/utils/listing/productCountText';
import { TestIds, testID } from '@/utils/testIds';
import { useWishlists } from './useWishlists';
import { WishlistTabs } from './WishlistTabs';

/** The list's name in analytics. */
export const WISHLIST_NAME = 'checkout_wishlist';
/**
 * Shared by the rows and the button, so that both pass on the same list when a product is added
 * from here.
 */
const itemListData = { item_list_id: WISHLIST_NAME, item_list_name: WISHLIST_NAME };
const IDS = { link: TestIds.btnCartlistMylistTouchableOpacity4, name: TestIds.txtCartBWishlistProductName };

/** Loads all pages at once, because one tap adds the whole list to the cart. */
async function fetchProducts(wishlistCode: string, page = 0): Promise<WishlistPage & { products: readonly Product[] }> {
  // Pages are counted from 0, so the first call, without a page, asks for the start of the list.
  const { data } = await WishlistApi.getSelectedWishListItems({ wishlistCode, page, pageSize: 50 });
  // An entry without a product yields an empty array, which flatMap drops, and missing data gives
  // an empty list instead of an error.
  const products = data?.entries?.flatMap(({ product }) => product ?? []) ?? [];
  // With totalPages 3, pages 0 and 1 have a successor (1 < 3, 2 < 3) and page 2 does not (3 < 3 is
  // false). Without pagination data the total counts as 0, which ends the recursion after this
  // page.
  const hasMore = page + 1 < (data?.pagination?.totalPages ?? 0);
  // Each page waits for the one before it, and a failure on a later page rejects the whole call. A
  // partly loaded list therefore never passes for a complete one.
  const followingProducts = hasMore ? (await fetchProducts(wishlistCode, page + 1)).products : [];
  // This page's products come before those of the later pages, which keeps the order of the list.
  // The spread comes first so that the merged products win over a field of the same name.
  return { ...data, products: [...products, ...followingProducts] };
}

/** One of the member's lists, with a button that adds all of it to the cart. */
export function WishlistProducts() {
  const { lists, load, hasFailed } = useWishlists();
  useEffect(load, [load]);
  const [pickedCode, setPickedCode] = useState<string>();
  // The picked code is looked up again at each render instead of being trusted. If the picked list
  // is gone after a reload, or nothing has been picked yet, the first list is shown; with no lists
  // at all, the code is undefined.
  const code = (lists.find((list) => list.code === pickedCode) ?? lists[0])?.code;
  const { answer, state, refresh } = useAnswer({ key: code, request: () => fetchProducts(code ?? '') });
  const products = answer?.products ?? [];
  // The closure takes the products of the current render, so a tap adds what the list shows at
  // that moment, one entry for each product.
  const add = useSingleFlight(() =>
    addProductsToCart(
      products.map((product) => ({ product })),
      'cartWishList',
      itemListData,
    ),
  );

  // An answer that is already there stays on screen even if a later request fails. The retry
  // repeats the step that failed: without lists there is no code to ask with, so load takes
  // precedence over refresh.
  if (!answer && (hasFailed || state === 'failed'))
    return <NetErrorButton isPage onPress={hasFailed ? load : refresh} />;
  return (
    <>
      <WishlistTabs
        barID={TestIds.btnCartBWishlistSelection}
        listID={TestIds.btnCartlistMylistTouchableOpacity1}
        lists={lists}
        shown={code}
        depth={0}
        show={setPickedCode}
      />
      {answer ? (
        <FlatList
          data={products}
          keyExtractor={(product) => product.code ?? ''}
          renderItem={({ item, index }) => (
            <ListedProduct
              product={item}
              place={index + 1}
              itemListData={itemListData}
              comeFrom="cartWishList"
              ids={IDS}
            />
          )}
          initialNumToRender={6}
          contentContainerStyle={styles.rows}
          ListHeaderComponent={
            <View style={styles.head}>
              <Text {...testID(TestIds.txtCartBWishlistTotalItems)} style={styles.count}>
                {productCountText(products.length)}
              </Text>
              {products.length > 0 && (
                <RoundButton
                  id={TestIds.btnCartlistMylistTouchableOpacity3}
                  onPress={() => void add()}
                  style={styles.button}
                >
                  <Text style={styles.add}>{I18n.t('wishlist.addAllToCart')}</Text>
                </RoundButton>
              )}
            </View>
          }
          ListEmptyComponent={<EmptyList showImage emptyWord={I18n.t('wishlist.nothingHere')} />}
          ListFooterComponent={
            answer.hasOfflineProduct ? <Text style={styles.note}>{I18n.t('wishlist.theRestNotSale')}</Text> : undefined
          }
        />
      ) : (
        <HomeLoading />
      )}
    </>
  );
}

const styles = StyleSheet.create({
  rows: { ...centeredColumn, gap: 10, padding: 10 },
  head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', paddingHorizontal: 6 },
  count: textStyles.caption,
  button: { minHeight: 36, paddingHorizontal: 16 },
  add: { ...textStyles.bright, color: palette.onDark },
  note: { ...textStyles.caption, paddingVertical: 16, textAlign: 'center' },
});
