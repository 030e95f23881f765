import { useMemo } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { font } from '@/components/theme';
import { CardRow } from '@/custom-module/products/ProductRow';
import type { Product } from '@/services/product/records';

interface Props {
  title: string;
  products: readonly Product[];
  /** What reports call the list. */
  list: string;
  brandCode?: string;
  brandName?: string;
}

const CARD = { width: 138, minHeight: 298, picture: 122 };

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
      <CardRow products={products} card={CARD} itemListData={itemListData} inset={15} />
    </View>
  );
}

const styles = StyleSheet.create({
  section: { gap: 10, paddingVertical: 15 },
  title: { ...font('Roboto-Bold'), paddingHorizontal: 15, fontSize: 17, lineHeight: 24, color: '#3E3E3E' },
});
