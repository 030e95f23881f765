/*
 * Draws one product of the substitutes sheet as a horizontal `GoodsCard`. For a sold-out product
 * the card gets a copy with the stock status overwritten, so the record that came in, which may
 * belong to the store, stays as it was.
 */
import { StyleSheet, View } from 'react-native';
import type { ItemListRef } from '@/analytics/events/records';
import { GoodsCard } from '@/components/product/GoodsCard';
import { palette } from '@/components/theme';
import { FeatureFlags } from '@/config/FeatureFlags';
import type { Product } from '@/services/product/records';
import { TestIds, testID } from '@/utils/testIds';

interface Props {
  /**
   * Without a product the card is built from an empty record.
   */
  product?: Product;
  /** Shows the product as sold out, even if its record says otherwise. */
  outOfStock?: boolean;
  /**
   * Goes on to `GoodsCard` under the same name, through `place`.
   */
  toastBottom?: boolean;
  /**
   * Taken out of `place` because `GoodsCard` receives it as `itemIndex`.
   */
  index?: number;
  itemListData?: ItemListRef;
}

/** A product that is sold out, or one that can take its place. */
export const SubstitutionProductCard = ({ product = {}, outOfStock = false, index, ...place }: Props) => (
  <View {...testID(TestIds.btnProductdetailProductsubstitutioncardPressable1)}>
    <GoodsCard
      {...place}
      data={outOfStock ? { ...product, stock: { ...product.stock, stockLevelStatus: 'outOfStock' } } : product}
      itemIndex={index}
      comparedPrice={product.strikeThroughPrice}
      horizontal
      isHideMark
      hideNotifyMe
      hideDeliveryMethodTag={!FeatureFlags.enableSupportedDeliveryMethodTag()}
      imageStyle={styles.picture}
      containerStyle={outOfStock ? styles.gone : styles.card}
    />
  </View>
);

const styles = StyleSheet.create({
  card: { borderRadius: 0, paddingVertical: 4 },
  gone: { paddingVertical: 4, backgroundColor: palette.fill },
  picture: { width: 96, height: 96 },
});
