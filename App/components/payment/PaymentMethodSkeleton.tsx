/*
 * Draws a title bar and rows of a disc and a bar, roughly in the shape of the real list. It is
 * hidden from screen readers unless the caller passes another aria-hidden, since the other props
 * are spread after it; the caller's style is added to the panel's own.
 */
import type { StyleProp, ViewProps, ViewStyle } from 'react-native';
import { StyleSheet, View } from 'react-native';
import { palette } from '@/components/theme';

/**
 * The length sets how many rows are drawn, and the numbers serve as React keys.
 */
const ROWS = [0, 1, 2, 3, 4, 5];

/** A placeholder for the payment methods until they have loaded. */
export const PaymentMethodSkeleton = ({ style, ...props }: ViewProps & { style?: StyleProp<ViewStyle> }) => (
  <View aria-hidden {...props} style={[styles.panel, style]}>
    <View style={styles.title} />
    {ROWS.map((row) => (
      <View key={row} style={styles.row}>
        <View style={styles.disc} />
        <View style={styles.bar} />
      </View>
    ))}
  </View>
);

const styles = StyleSheet.create({
  panel: { gap: 8, margin: 12, backgroundColor: palette.card },
  title: { width: '45%', height: 15, backgroundColor: palette.fill },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  disc: { width: 20, height: 20, margin: 6, borderRadius: 10, backgroundColor: palette.fill },
  bar: { flex: 1, height: 56, backgroundColor: palette.fill },
});
