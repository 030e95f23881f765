/*
 * Fixes the size and picture size of a product card, so that the cards in a promotion row line up
 * beside its banner.
 */
import { StyleSheet } from 'react-native';
import { GoodsCard } from '@/components/product/GoodsCard';
import type { Product } from '@/services/product/records';

interface Props {
  data: Product;
  /**
   * Position in the row, not among the products: the banner takes index 0, so the first product
   * gets 1.
   */
  positionIndex: number;
}

/** The product card of a brand's promotion. */
export const BrandPromotionGoodsCard = ({ data, positionIndex }: Props) => (
  <GoodsCard
    data={data}
    positionIndex={positionIndex}
    isHomepagePLP
    containerStyle={styles.card}
    imageStyle={styles.picture}
  />
);

const styles = StyleSheet.create({
  card: { width: 149, minHeight: 312 },
  picture: { width: 133, height: 133 },
});
