import { StyleSheet } from 'react-native';
import { GoodsCard } from '@/components/product/GoodsCard';
import type { Product } from '@/services/product/records';

interface Props {
  data: Product;
  positionIndex: number;
}

/** The product card of a brand's promotion. */
export const BrandPromotionGoodsCard = ({ data, positionIndex }: Props) => (
  <GoodsCard
    data={data}
    positionIndex={positionIndex}
    isHomepagePLP
    containerStyle={styles.card}
    contentStyle={styles.fill}
    detailsStyle={styles.spread}
    imageStyle={styles.picture}
  />
);

const styles = StyleSheet.create({
  card: { width: 149, minHeight: 312, flexGrow: 1 },
  fill: { flexGrow: 1 },
  // The price is at the bottom, beside the button that adds the product.
  spread: { flexGrow: 1, justifyContent: 'space-between' },
  picture: { width: 133, height: 133 },
});
