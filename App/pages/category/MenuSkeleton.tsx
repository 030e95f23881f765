import { StyleSheet, View } from 'react-native';
import { SkeletonBlocks } from '@/components/loading/SkeletonBlocks';
import { palette, blackAlpha } from '@/components/theme';
import { useIsExpress } from '@/components/theme/useIsExpress';

export const TabsSkeleton = () => (
  <View style={[styles.tabs, !useIsExpress() && styles.shadow]}>
    <SkeletonBlocks count={10} containerStyle={styles.row} itemsStyles={[styles.tab]} />
  </View>
);

const Group = () => (
  <>
    <SkeletonBlocks count={1} itemsStyles={[styles.heading]} />
    <SkeletonBlocks
      count={6}
      containerStyle={styles.tiles}
      blockStyle={styles.cell}
      itemsStyles={[styles.picture, styles.name]}
    />
  </>
);
export const MenuSkeleton = () => (
  <View style={styles.body}>
    <SkeletonBlocks count={10} containerStyle={styles.rail} blockStyle={styles.item} itemsStyles={[styles.label]} />
    <View style={styles.groups}>
      <Group />
      <Group />
    </View>
  </View>
);

const bar = { borderRadius: 8 };
const styles = StyleSheet.create({
  tabs: { height: 48, overflow: 'hidden', backgroundColor: palette.card },
  shadow: { boxShadow: `0 2px 6px ${blackAlpha(0.06)}` },
  row: { flexDirection: 'row', gap: 12, padding: 8 },
  tab: { width: 88, height: 32, borderRadius: 16 },
  body: { flex: 1, flexDirection: 'row', overflow: 'hidden', backgroundColor: palette.card },
  rail: { width: 119, paddingTop: 8 },
  item: { height: 56, justifyContent: 'center', paddingHorizontal: 12 },
  label: { ...bar, height: 16 },
  groups: { flex: 1, padding: 12 },
  heading: { ...bar, width: 140, height: 22, marginVertical: 11 },
  tiles: { flexDirection: 'row', flexWrap: 'wrap', rowGap: 8 },
  cell: { width: `${100 / 3}%`, height: 126, alignItems: 'center' },
  picture: { ...bar, width: 72, height: 72 },
  name: { ...bar, width: 64, height: 14, marginTop: 8 },
});
