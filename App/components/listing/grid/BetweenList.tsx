import type { ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { productRows } from '@/utils/listing/rows';

interface Props<Item> {
  data?: readonly Item[];
  renderItem: (item: { item: Item; key: number }) => ReactNode;
  numColumns?: number;
  colGap?: number;
  rowGap?: number;
  style?: StyleProp<ViewStyle>;
}

/** A short list in columns of equal width. */
export const BetweenList = <Item extends object>({
  data = [],
  renderItem,
  numColumns = 2,
  colGap = 10,
  rowGap = 10,
  style,
}: Props<Item>) => (
  <View style={[{ gap: rowGap }, style]}>
    {productRows(data, numColumns).map(({ products: line, start }) => (
      <View key={start} style={[styles.line, { gap: colGap }]}>
        {Array.from({ length: numColumns }, (_, column) => {
          const item = line[column];
          return (
            <View key={column} style={styles.cell}>
              {item !== undefined && renderItem({ item, key: start + column })}
            </View>
          );
        })}
      </View>
    ))}
  </View>
);

const styles = StyleSheet.create({ line: { flexDirection: 'row' }, cell: { flex: 1, minWidth: 0 } });
