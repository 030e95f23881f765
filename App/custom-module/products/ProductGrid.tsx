import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { PromotionGoodsCard } from '@/components/product/PromotionGoodsCard';
import { ProductPlaceholder } from '@/components/product/row/ProductPlaceholder';
import { useSortedProducts, type ProductsProps } from '@/components/product/row/ProductRow';

const CARD = { width: 118, minHeight: 201, imageSize: 102 };
const MAX_PICTURE = 150;
/** The usual height of a card. */
const DEFAULT_CARD_HEIGHT = 250;
/** From this width on, two rows of three become one. */
const WIDE = 6 * CARD.width + 80;

/** Products in a grid of three columns, or six in a wide window. */
export function ProductGrid(props: ProductsProps) {
  const { shown, hasRanks, componentId, itemListData } = props;
  const { width } = useWindowDimensions();
  const products = useSortedProducts(props);
  const columns = width >= WIDE ? 6 : 3;
  if (!products)
    return <ProductPlaceholder key={shown.load} card={{ ...CARD, minHeight: DEFAULT_CARD_HEIGHT }} columns={columns} />;
  // Wide cards have space for larger images.
  const picture = Math.max(CARD.imageSize, Math.min(MAX_PICTURE, width / columns - 60));
  return (
    <View key={width} style={styles.grid}>
      {products.map((product, index) => (
        <View key={`${index}-${product.code}`} style={{ width: `${100 / columns}%` }}>
          <PromotionGoodsCard
            data={product}
            index={index}
            rank={hasRanks}
            componentId={componentId}
            itemListData={itemListData}
            stretchHeight
            imageStyle={{ width: picture, height: picture }}
            containerStyle={{ minHeight: CARD.minHeight }}
          />
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', rowGap: 10, paddingHorizontal: 2 },
});
