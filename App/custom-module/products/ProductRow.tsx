import { useMemo } from 'react';
import { StyleSheet } from 'react-native';
import type { ListPair } from '@/analytics/events/records';
import { PromotionGoodsCard } from '@/components/product/PromotionGoodsCard';
import { sortProductsForOutOfStock } from '@/utils/product/stock';
import { HorizontalGoodsList } from './HorizontalGoodsList';
import { ProductPlaceholder } from './ProductPlaceholder';
import type { ShownProducts } from './useNewestProducts';

export interface ProductsProps {
  shown: ShownProducts;
  hasRanks?: boolean;
  componentId: string;
  itemListData: ListPair;
  isFromHomePage?: boolean;
}
export interface CardSize {
  width: number;
  minHeight: number;
  picture: number;
}

/** On the home page, what can be bought comes first. Nothing at all while the products are on their way. */
export const useInOrder = ({ shown: { products }, isFromHomePage }: ProductsProps) =>
  useMemo(() => {
    if (products === null) return [];
    return isFromHomePage ? sortProductsForOutOfStock(products) : products;
  }, [products, isFromHomePage]);

/** Products in one row, which scrolls sideways. */
export function ProductRow(props: ProductsProps & { card: CardSize }) {
  const { shown, hasRanks, componentId, itemListData, card } = props;
  const { width, minHeight, picture } = card;
  const products = useInOrder(props);
  if (!products) return <ProductPlaceholder key={shown.load} card={card} />;
  if (products.length === 0) return null;
  return (
    <HorizontalGoodsList
      data={products}
      contentContainerStyle={styles.row}
      renderItem={({ item, index }) => (
        <PromotionGoodsCard
          data={item}
          index={index}
          rank={hasRanks}
          componentId={componentId}
          itemListData={itemListData}
          showHeart={false}
          stretchHeight
          imageStyle={{ width: picture, height: picture }}
          containerStyle={{ width, minHeight }}
        />
      )}
    />
  );
}

const styles = StyleSheet.create({ row: { paddingHorizontal: 4 } });
