import { StyleSheet } from 'react-native';
import type { ListPair } from '@/analytics/events/records';
import { GoodsCard } from '@/components/product/GoodsCard';
import type { Product } from '@/services/product/records';

interface Props {
  data: Product;
  isMainScreen?: boolean;
  positionIndex: number;
  isFromHomePage?: boolean;
  itemListData?: ListPair;
}

/** The product card of a brand's promotion. */
export const BrandPromotionGoodsCard = ({ data, isMainScreen, positionIndex, itemListData }: Props) => (
  <GoodsCard
    data={data}
    isMainScreen={isMainScreen}
    positionIndex={positionIndex}
    itemListData={itemListData}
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
  // The price stands at the bottom, beside the button that adds the product.
  spread: { flexGrow: 1, justifyContent: 'space-between' },
  picture: { width: 133, height: 133 },
});
