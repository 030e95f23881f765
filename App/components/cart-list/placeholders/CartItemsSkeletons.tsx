/*
 * Draws four placeholder lines, each with a picture and two bars of text. The usual cart gets them
 * in a card under a short heading; the express cart gets them in a rounded box below a row of two
 * bars.
 */
import { StyleSheet, View, type ViewProps } from 'react-native';
import { Shimmer } from '@/components/loading/Shimmer';
import { palette } from '@/components/theme';
import { Bar, SkeletonBars, SkeletonCard } from './SkeletonCard';

const CartItemSkeleton = () => (
  <View style={styles.item}>
    <Shimmer width={100} height={100} />
    <View style={styles.texts}>
      <Bar />
      <Bar width="65%" />
    </View>
  </View>
);

const Items = ({ style }: ViewProps) => (
  <View style={[styles.items, style]}>
    <CartItemSkeleton />
    <CartItemSkeleton />
    <CartItemSkeleton />
    <CartItemSkeleton />
  </View>
);

/** A placeholder for lines that are delivered together. */
export const CartItemsSkeleton = ({ style, ...props }: ViewProps) => (
  <SkeletonCard {...props} style={[styles.card, style]}>
    <View style={styles.head}>
      <Bar width={76} />
    </View>
    <Items />
  </SkeletonCard>
);

/** A placeholder for the lines of an express cart, which are not grouped by who delivers them. */
export const ExpressCartItemsSkeleton = ({ style, ...props }: ViewProps) => (
  <View aria-hidden {...props} style={[styles.express, style]}>
    <SkeletonBars widths={['35%', '15%']} />
    <Items style={styles.round} />
  </View>
);

/**
 * The card's own gap and padding are set to 0 so that the lines reach its edges, and the head adds
 * its padding back. The gap of 1 between items lets their background show through as a dividing
 * line.
 */
const styles = StyleSheet.create({
  card: { gap: 0, padding: 0, overflow: 'hidden' },
  head: { padding: 14 },
  items: { gap: 1, backgroundColor: palette.line },
  round: { overflow: 'hidden', borderRadius: 12 },
  item: { flexDirection: 'row', gap: 12, padding: 12, backgroundColor: palette.card },
  texts: { flex: 1, gap: 10 },
  express: { gap: 16 },
});
