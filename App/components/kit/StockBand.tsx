import { StyleSheet, Text } from 'react-native';
import { palette, textStyles } from '@/components/theme';

/** The label across the bottom of a product's image if it is sold out or low in stock. */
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
