import { useMemo } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { PromotionGoodsCard } from '@/components/product/PromotionGoodsCard';
import { font } from '@/components/theme';
import { HorizontalGoodsList } from '@/custom-module/products/HorizontalGoodsList';
import type { Product } from '@/services/product/records';

interface Props {
  title: string;
  products: readonly Product[];
  /** What reports call the list. */
  list: string;
  brandCode?: string;
  brandName?: string;
}

/** Products that go with the one of the page, side by side. */
export default function ProductStrip({ title, products, list, brandCode, brandName }: Props) {
  const itemListData = useMemo(
    () => FAEventLogger.getGeneralItemListData(list, { brandCode, brandName }),
    [list, brandCode, brandName],
  );
  return (
    <View style={styles.section}>
      <Text role="heading" style={styles.title}>
        {title}
      </Text>
      <HorizontalGoodsList
        data={products}
        contentContainerStyle={styles.row}
        renderItem={({ item, index }) => (
          <PromotionGoodsCard
            data={item}
            index={index}
            itemListData={itemListData}
            showHeart={false}
            stretchHeight
            imageStyle={styles.picture}
            containerStyle={styles.card}
          />
        )}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  section: { gap: 10, paddingVertical: 15 },
  title: { ...font('Roboto-Bold'), paddingHorizontal: 15, fontSize: 17, lineHeight: 24, color: '#3E3E3E' },
  row: { paddingHorizontal: 15 },
  card: { width: 138, minHeight: 298 },
  picture: { width: 122, height: 122 },
});
