import { StyleSheet, View, type ViewProps } from 'react-native';
import { Shimmer } from '@/components/loading/Shimmer';
import { palette } from '@/components/theme';

type Width = number | `${number}%`;

export const Bar = ({ width = '100%' }: { width?: Width }) => <Shimmer width={width} height={15} />;

/** Two bars, one at each end of the row. */
export const SkeletonBars = ({
  widths: [left, right],
  style,
  ...props
}: ViewProps & { widths: readonly [Width, Width] }) => (
  <View {...props} style={[styles.row, style]}>
    <Bar width={left} />
    <Bar width={right} />
  </View>
);

/** A placeholder for a card of the cart that is still loading. */
export const SkeletonCard = ({ style, ...props }: ViewProps) => (
  <View aria-hidden {...props} style={[styles.card, style]} />
);

const styles = StyleSheet.create({
  card: { gap: 10, padding: 12, borderRadius: 12, backgroundColor: palette.card },
  row: { minHeight: 24, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
});
