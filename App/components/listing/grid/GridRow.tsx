import { memo } from 'react';
import { StyleSheet, View, type ImageStyle } from 'react-native';
import type { GoodsCardProps } from '@/components/product/cardProps';
import { GoodsCard } from '@/components/product/GoodsCard';
import { PLP_CARD_GAP } from '@/components/theme/ResponsiveLayout';
import type { Product } from '@/services/product/records';
import type { ProductRow } from '@/utils/listing/rows';
import { NonProductCell, type ChangeCategory, type NonProductCellData } from './NonProductCell';

/** The props that all cards of a list have in common. */
export type SharedCardProps = Pick<
  GoodsCardProps,
  | 'itemListData'
  | 'uxcamEventLabel'
  | 'nexo'
  | 'nexoClickSearchResultDetail'
  | 'cameFrom'
  | 'showHeart'
  | 'setShowModal'
  | 'setItemCode'
  | 'setCurrentItem'
>;
export type Cell = Product | NonProductCellData;

export const isHeading = (cell?: Cell) => cell !== undefined && '_type' in cell && cell._type === 'heading';

interface Props {
  row: ProductRow<Cell>;
  columns: number;
  imageStyle: ImageStyle;
  place?: SharedCardProps;
  /** How many cells there are before the first product. */
  cellsBefore?: number;
  onChangeCategory?: ChangeCategory;
}

export const GridRow = memo(
  ({ row: { products, start }, columns, imageStyle, place, cellsBefore = 0, onChangeCategory }: Props) => (
    <View style={styles.line}>
      {Array.from({ length: isHeading(products[0]) ? 1 : columns }, (_, column) => {
        const product = products[column];
        if (product && '_type' in product)
          return (
            <View key={column} style={styles.cell}>
              <NonProductCell cell={product} onChangeCategory={onChangeCategory} />
            </View>
          );
        // Cards are recycled for other products, so the key is the position.
        return product ? (
          <GoodsCard
            key={column}
            {...place}
            toastBottom
            data={product}
            itemIndex={start + column - cellsBefore}
            imageStyle={imageStyle}
            containerStyle={styles.cell}
          />
        ) : (
          <View key={column} style={styles.cell} />
        );
      })}
    </View>
  ),
);

const styles = StyleSheet.create({
  line: { flexDirection: 'row', gap: PLP_CARD_GAP, paddingHorizontal: PLP_CARD_GAP, paddingBottom: PLP_CARD_GAP },
  cell: { flex: 1, minWidth: 0 },
});
