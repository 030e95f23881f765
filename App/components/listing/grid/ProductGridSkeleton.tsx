import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { SkeletonBlocks } from '@/components/loading/SkeletonBlocks';
import { palette } from '@/components/theme';
import { centeredPage } from '@/components/theme/windowLayout';
import { TestIds } from '@/utils/testIds';

interface Props {
  paddingTop?: number;
  rowCount?: number;
  columnCount?: number;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

/** A placeholder for a grid that is still loading. */
export const ProductGridSkeleton = ({
  paddingTop = 75,
  rowCount = 3,
  columnCount = 2,
  style,
  testID = TestIds.productGridSkeleton,
}: Props) => (
  <View testID={testID} style={[styles.grid, { paddingTop }, style]}>
    {Array.from({ length: rowCount }, (_, row) => (
      <SkeletonBlocks
        key={row}
        count={columnCount}
        containerStyle={styles.row}
        blockStyle={styles.card}
        itemsStyles={[styles.picture, styles.title, styles.price]}
      />
    ))}
  </View>
);

const bar = { borderRadius: 8 };
const styles = StyleSheet.create({
  grid: { ...centeredPage, paddingHorizontal: 5 },
  row: { flexDirection: 'row', justifyContent: 'center' },
  card: {
    flex: 1,
    height: 290,
    marginHorizontal: 5,
    marginBottom: 10,
    padding: 12,
    borderRadius: 12,
    backgroundColor: palette.card,
  },
  picture: { ...bar, height: 150, marginBottom: 10 },
  title: { ...bar, height: 30 },
  price: { ...bar, width: 100, height: 20, marginTop: 'auto' },
});
