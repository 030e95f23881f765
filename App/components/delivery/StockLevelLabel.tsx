import { StyleSheet, Text } from 'react-native';
import { palette, featureColors, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';

const isLow = { text: 'goodsDetail.lowstock', color: featureColors.urgent } as const;
const isOut = { text: 'goodsDetail.outofstock', color: palette.quietText, borderColor: palette.faded } as const;

const levels: Readonly<Record<string, { text: string; color: string; borderColor?: string } | undefined>> = {
  inStock: { text: 'goodsDetail.instock', color: palette.brand },
  lowStock: isLow,
  lowInStock: { ...isLow, borderColor: palette.faded },
};

/** The stock level of a product at a store. */
export function StockLevelLabel({ stockLevel = '' }: { stockLevel?: string }) {
  const { text, color, borderColor = color } = levels[stockLevel] ?? isOut;
  return <Text style={[styles.label, { color, borderColor }]}>{I18n.textOf(text)}</Text>;
}

const styles = StyleSheet.create({
  label: {
    ...textStyles.tag,
    paddingHorizontal: 8,
    paddingVertical: 2,
    borderWidth: 1,
    borderRadius: 4,
    textAlign: 'center',
  },
});
