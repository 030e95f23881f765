import { ScrollView, StyleSheet, View } from 'react-native';
import { GoodsCard } from '@/components/product/GoodsCard';
import type { Product } from '@/services/product/records';
import { TestIds, testID } from '@/utils/testIds';

interface Props {
  data: readonly Product[];
  /** Arranges the cards side by side instead of in a column. */
  isFlexDirectionRow?: boolean;
}

const MAX_PRODUCTS = 3;

/** The first few products that are offered together with another one. */
const AddOnOfferCards = ({ data, isFlexDirectionRow = false }: Props) => (
  <ScrollView
    horizontal={isFlexDirectionRow}
    showsHorizontalScrollIndicator={false}
    contentContainerStyle={styles.list}
  >
    {data.slice(0, MAX_PRODUCTS).map((product, index) => (
      <View key={product.code ?? index} {...testID(TestIds.btnProductdetailAddonofferitemTouchableOpacity1)}>
        <GoodsCard data={product} itemIndex={index} horizontal hideRatingSalesPerPeriod />
      </View>
    ))}
  </ScrollView>
);
export default AddOnOfferCards;

const styles = StyleSheet.create({ list: { gap: 10, padding: 12 } });
