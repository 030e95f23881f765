import { StyleSheet, View } from 'react-native';
import { ProductGridSkeleton } from '@/components/listing/grid/ProductGridSkeleton';
import { SkeletonBlocks } from '@/components/loading/SkeletonBlocks';
import { usePlpPdpSplitPane } from '@/components/split/pane';
import { palette } from '@/components/theme';
import { TestIds, testID } from '@/utils/testIds';

const CHIPS = 7;

/** The placeholder for an express list, with or without its category bar, until the first products have loaded. */
export const ExpressProductListLoading = (hasCategoryBar: boolean) => <Loading hasCategoryBar={hasCategoryBar} />;

function Loading({ hasCategoryBar }: { hasCategoryBar: boolean }) {
  const { numColumns } = usePlpPdpSplitPane();
  return (
    <View {...testID(TestIds.deliveryExpressModeViewPLPLoading)} style={styles.page}>
      {hasCategoryBar ? (
        <>
          <SkeletonBlocks count={1} containerStyle={styles.title} itemsStyles={[styles.titleBar]} />
          <SkeletonBlocks count={CHIPS} containerStyle={styles.chips} itemsStyles={[styles.chip]} />
          <SkeletonBlocks count={1} containerStyle={styles.section} itemsStyles={[styles.sectionBar]} />
        </>
      ) : (
        <View style={styles.space} />
      )}
      <ProductGridSkeleton paddingTop={0} columnCount={numColumns} />
    </View>
  );
}

const bar = { borderRadius: 8 };
const styles = StyleSheet.create({
  page: { flex: 1, overflow: 'hidden', backgroundColor: palette.page },
  title: { paddingVertical: 16, paddingHorizontal: 10 },
  titleBar: { ...bar, width: 120, height: 30 },
  chips: { flexDirection: 'row', gap: 8, paddingLeft: 10 },
  chip: { width: 102, height: 32, borderRadius: 16 },
  section: { paddingTop: 16, paddingBottom: 24, paddingHorizontal: 10 },
  sectionBar: { ...bar, width: 80, height: 30 },
  space: { height: 160 },
});
