import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import type { ListPair } from '@/analytics/events/records';
import { LineTitleLine } from '@/components/kit/Lines';
import { ProductLine } from '@/components/listing/grid/ProductLine';
import { useGridLayout } from '@/components/listing/grid/useGridLayout';
import { palette } from '@/components/theme';
import { useGoodsListDuoLayout } from '@/components/theme/DuoLayoutHooks';
import { I18n } from '@/i18n';
import type { ProductSearchResult } from '@/services/product/records';
import { productRows } from '@/utils/listing/rows';

interface Props {
  data?: ProductSearchResult;
  itemListData?: ListPair;
  style?: StyleProp<ViewStyle>;
}

/** Other products that may please, as cards like those of a listing. */
export default function DetailRecommendation({ data: { products = [] } = {}, itemListData, style }: Props) {
  const { columns, imageStyle, onLayout } = useGridLayout(useGoodsListDuoLayout());
  if (!products.length) return <View />;
  return (
    <View onLayout={onLayout} style={[styles.section, style]}>
      <LineTitleLine title={I18n.t('goodsDetail.recommendationSectionTitle')} />
      {productRows(products, columns).map((row) => (
        <ProductLine key={row.start} row={row} columns={columns} imageStyle={imageStyle} place={{ itemListData }} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({ section: { backgroundColor: palette.page } });
