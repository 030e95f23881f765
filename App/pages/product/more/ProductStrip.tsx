/*
 * Holds what the strips of recommended products share: the analytics reference of a list, a filter
 * for stock, the size of a card, and the layout with a head above a row. `topInStock` filters
 * before it cuts the list to five, so sold-out products take up no places. `ProductStrip` itself
 * neither filters nor shortens, which is left to its caller.
 */
import { useMemo, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import type { ItemListRef } from '@/analytics/events/records';
import type { Recommendation } from '@/analytics/recommendation/records';
import { ProductCardRow } from '@/components/product/row/ProductRow';
import type { Product } from '@/services/product/records';
import { checkIsOutOfStock } from '@/utils/product/stock';

/**
 * Taken from the logger's signature, so the two can't drift apart. The hook below depends on the
 * single fields, so a caller may pass a new object in each render and still get the memoized
 * result.
 */
type ListFields = Parameters<typeof FAEventLogger.getGeneralItemListData>[1];

/** The name of the list in analytics, memoized. */
export const useListAnalytics = (list: string, { brandCode, brandName, categoryCode, categoryName }: ListFields = {}) =>
  useMemo(
    () => FAEventLogger.getGeneralItemListData(list, { brandCode, brandName, categoryCode, categoryName }),
    [list, brandCode, brandName, categoryCode, categoryName],
  );

/** The first products in stock. The app's own back end sends `stockStatus` as a number. */
export const topInStock = (products: readonly Product[] = []) =>
  products.filter((product) => product.stockStatus !== 0 && !checkIsOutOfStock(product)).slice(0, 5);

interface Props {
  /**
   * Shown even when there are no products.
   */
  head: ReactNode;
  products: readonly Product[];
  itemListData: ItemListRef;
  nexoReferrerData?: Recommendation;
}

/**
 * `DetailLevelThreeProductRecommendation` also sizes its card of the current product by this, so a
 * change here affects both.
 */
export const STRIP_CARD_SIZE = { width: 138, minHeight: 298, imageSize: 122 };

/** A row of products that are recommended with the page's product. */
export const ProductStrip = ({ head, products, itemListData, nexoReferrerData }: Props) => (
  <View style={styles.section}>
    {head}
    {products.length > 0 && (
      <ProductCardRow
        products={products}
        card={STRIP_CARD_SIZE}
        itemListData={itemListData}
        nexoReferrerData={nexoReferrerData}
        inset={15}
      />
    )}
  </View>
);

const styles = StyleSheet.create({ section: { gap: 10, paddingVertical: 15 } });
