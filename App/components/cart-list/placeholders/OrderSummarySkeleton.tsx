/*
 * Draws a card with a heading bar, four rows of sums between two lines, another pair of bars and a
 * last bar at the right.
 */
import { StyleSheet, View, type ViewProps } from 'react-native';
import { palette } from '@/components/theme';
import { Bar, SkeletonBars, SkeletonCard } from './SkeletonCard';

/** A placeholder for the order summary. */
export default function OrderSummarySkeleton(props: ViewProps) {
  return (
    <SkeletonCard {...props}>
      <Bar width={76} />
      <View style={styles.sums}>
        <SkeletonBars widths={['60%', '15%']} />
        <SkeletonBars widths={['45%', '15%']} />
        <SkeletonBars widths={['60%', '15%']} />
        <SkeletonBars widths={['45%', '15%']} />
      </View>
      <SkeletonBars widths={[82, 79]} />
      <View style={styles.last}>
        <Bar width={55} />
      </View>
    </SkeletonCard>
  );
}

/**
 * The card's gap does not reach into a nested view, so the sums set their own, smaller one.
 */
const styles = StyleSheet.create({
  sums: { gap: 6, paddingVertical: 10, borderTopWidth: 1, borderBottomWidth: 1, borderColor: palette.line },
  last: { alignItems: 'flex-end' },
});
