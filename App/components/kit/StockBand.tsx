import { StyleSheet, Text } from 'react-native';
import { palette, textStyles } from '@/components/theme';

/** Says across the foot of a product's picture that nothing is left of it, or little. */
export const StockBand = ({ text, isLow = false }: { text: string; isLow?: boolean }) => (
  <Text style={[styles.band, isLow && styles.low]}>{text}</Text>
);

const styles = StyleSheet.create({
  band: {
    ...textStyles.tag,
    position: 'absolute',
    right: 0,
    bottom: 0,
    left: 0,
    textAlign: 'center',
    backgroundColor: palette.line,
  },
  low: { color: palette.warning, backgroundColor: palette.accentTint },
});
